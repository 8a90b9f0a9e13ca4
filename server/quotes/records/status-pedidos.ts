import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A column of the orders board. */
export interface StatusPedido extends StoredRecord {
  descricao: string;
  /** #rrggbb. */
  cor_hexa: string;
  /** Every company has the same of the system, and may add its own. */
  tipo: 'sistema' | 'custom';
  codigo: CodigoStatusPedido | null;
  /** From the left, counted from 1. */
  ordem: number;
  ativo: boolean;
}

export type CodigoStatusPedido = 'novo' | 'orcamento' | 'aprovado' | 'producao' | 'finalizado' | 'cancelado';

export const statusPedidos = recordKind<StatusPedido>('status_pedidos');
