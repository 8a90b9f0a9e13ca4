import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A job on the orders board, from the first contact to its end. */
export interface Pedido extends StoredRecord {
  cliente_id: string;
  /** Kept for the search. */
  cliente_nome: string;
  cliente_telefone: string | null;
  colaborador_id: string | null;
  status_id: string;
  orcamento_id: string | null;
  /** The service order made from its quote. */
  os_id: string | null;
  origem: string | null;
  /** yyyy-mm-dd. */
  data_prevista: string | null;
  descricao: string | null;
  valor_previsto_centavos: number | null;
}

export const pedidos = recordKind<Pedido>('pedidos', {
  indexes: ['criado_em', 'status_id', 'orcamento_id', 'os_id'],
  search: ['cliente_nome', 'cliente_telefone', 'descricao'],
});
