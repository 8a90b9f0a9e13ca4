import type { PreparationItem } from '../../../src/renderer/comandas/preparo-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** Work for a preparation station. Numbers of comanda and order are read from these. */
export interface ItemPreparo
  extends StoredRecord,
    Omit<Required<PreparationItem>, keyof StoredRecord | 'comanda_numero' | 'numero_pedido'> {}

export const itensPreparo = recordKind<ItemPreparo>('itens_preparo', {
  indexes: ['status_preparo', 'comanda_item_id', 'comanda_id', 'delivery_pedido_id'],
});
