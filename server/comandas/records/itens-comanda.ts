import type { ComandaItemComponente, ComandaItemStatus } from '../../../src/renderer/comandas/comanda-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface ItemComanda extends StoredRecord {
  comanda_id: string;
  produto_id: string | null;
  descricao: string;
  quantidade: number;
  /** Options included; 0 for a gift. */
  valor_unitario_centavos: number;
  total_centavos: number;
  /** What one unit of it weighs, if it was weighed. */
  peso_kg?: number | null;
  status: ComandaItemStatus;
  observacoes: string | null;
  brinde: boolean;
  componentes: ComandaItemComponente[];
  /** The same on all lines of one order. */
  lote_pedido_id: string | null;
  usuario_id: string;
  lancado_por_nome: string | null;
  cancelado_por_nome: string | null;
  motivo_cancelamento: string | null;
}

export const itensComanda = recordKind<ItemComanda>('itens_comanda', { indexes: ['comanda_id'] });
