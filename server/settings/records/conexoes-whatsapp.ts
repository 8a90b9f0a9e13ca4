import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** The phone through which a company writes to its customers. */
export interface ConexaoWhatsapp extends StoredRecord {
  nome_conexao: string;
  status: 'AGUARDANDO' | 'CONECTADO' | 'DESCONECTADO';
}

export const conexoesWhatsapp = recordKind<ConexaoWhatsapp>('conexoes_whatsapp');
