import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A WhatsApp message about a contract. The stand-in sends none. */
export interface AvisoContrato extends StoredRecord {
  contrato_id: string;
  tipo: 'contrato_vencimento' | 'contrato_vencido' | 'contrato_manual';
  /** One that waits leaves when the company's WhatsApp is connected again. */
  status: 'enviado' | 'pendente';
  agendado_em: string;
  enviado_em: string | null;
}

export const avisosContrato = recordKind<AvisoContrato>('avisos_contrato', { indexes: ['contrato_id', 'agendado_em'] });
