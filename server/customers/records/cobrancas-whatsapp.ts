import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A message that reminded a customer of their debts. */
interface CobrancaEnviada extends StoredRecord {
  cliente_id: string;
}

export const cobrancasWhatsapp = recordKind<CobrancaEnviada>('cobrancas_whatsapp', { indexes: ['cliente_id'] });
