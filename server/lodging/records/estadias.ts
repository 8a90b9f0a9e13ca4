import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { SpentDeposit } from './reservas.ts';

/** Its planned times are wall-clock texts without a zone. */
export interface Estadia extends StoredRecord {
  quarto_id: string;
  tipo: 'periodo' | 'mensal';
  status: 'aberta' | 'fechada' | 'cancelada';
  cliente_id: string | null;
  /** As it was given last; the customer's own name wins. */
  cliente_nome: string | null;
  checkin_previsto: string | null;
  checkout_previsto: string | null;
  observacoes: string | null;
  /** What the reservation's customer paid ahead, as store credit. */
  sinal_centavos: number;
  sinal_cliente_id: string | null;
  /** What sales took of the deposit. */
  sinal_gasto?: readonly SpentDeposit[];
  /** In place of it in older records: the sale that took the whole deposit. */
  sinal_venda_id?: string;
  mensalidade_centavos: number;
  /** The month (yyyy-mm) whose rent was posted last. */
  mensalidade_mes: string | null;
  venda_id: string | null;
  /** Also of a stay that was cancelled. */
  data_fechamento: string | null;
}

export interface ItemEstadia extends StoredRecord {
  estadia_id: string;
  produto_id: string | null;
  descricao: string;
  quantidade: number;
  valor_unitario_centavos: number;
  /** Of a weighed portion, which is one unit. */
  peso_kg?: number;
  /** The sale that charged it; null while it is still to be paid. */
  venda_id: string | null;
}

export const estadias = recordKind<Estadia>('estadias', { indexes: ['quarto_id', 'status', 'data_fechamento'] });
export const itensEstadia = recordKind<ItemEstadia>('itens_estadia', { indexes: ['estadia_id', 'venda_id'] });
