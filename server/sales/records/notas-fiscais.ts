import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A note as it was issued; its XML and its printed form are made from this. */
export interface NotaFiscal extends StoredRecord {
  tipo: TipoNota;
  venda_id: string;
  numero_venda: number;
  status: 'autorizada' | 'cancelada';
  numero: number;
  serie: string;
  /** The access key. */
  chave: string;
  protocolo: string;
  emitente: { nome: string; cnpj: string };
  /** Without a document: a consumer who didn't name himself. */
  destinatario: { nome: string | null; documento: string | null };
  itens: ItemNota[];
  total_centavos: number;
  motivo_cancelamento: string | null;
}

export type TipoNota = 'nfce' | 'nfe' | 'nfse';

export interface ItemNota {
  descricao: string;
  quantidade: number;
  total_centavos: number;
}

export const notasFiscais = recordKind<NotaFiscal>('notas_fiscais', { indexes: ['venda_id'] });
