import type { SaleInProgress } from '../sale-in-progress.ts';
import { listPreVendas } from './pre-vendas.ts';

/** Whether the sale's lines could be loaded again just as they are, from the pre-sale, quote or service order that they came from. */
export function isKeptElsewhere({ items, preVendaId, billed }: SaleInProgress): boolean {
  const kept = preVendaId ? listPreVendas().find(({ id }) => id === preVendaId) : billed;
  return items.length === 0 || JSON.stringify(items) === JSON.stringify(kept?.items);
}
