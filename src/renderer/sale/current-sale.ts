import { createStore, useStore } from '../shell/store.ts';
import { withBillingResumed, withPartTaken } from './billing/billed-part.ts';
import type { CartItem } from './cart/cart-item-record.ts';
import { emptySale, type LoadedSale, type SaleInProgress, withItems, withLoaded } from './sale-in-progress.ts';
import { endMultiplier } from './search/search-box.ts';

/**
 * The sale in progress lives outside the screen: a key reads what the key before it
 * changed, and a saved sale is cleared wherever the cashier went meanwhile.
 */
export const currentSale = createStore<SaleInProgress>(emptySale);

/** While its post runs the counter rests: what was rung up meanwhile would be cleared with the sale. */
export const isSavingSale = createStore(false);

/** The total of a sale that was given up although the server may hold it, as a try to save it got no answer. */
export const doubtfulCentavos = createStore<number | null>(null);

export function useCurrentSale(): SaleInProgress {
  return useStore(currentSale);
}

export function changeSale(changes: Partial<Omit<SaleInProgress, 'items'>>): void {
  currentSale.set({ ...currentSale.get(), ...changes });
}

export function changeItems(change: (items: readonly CartItem[]) => CartItem[]): void {
  const before = currentSale.get();
  const changed = change(before.items);
  const sale = withBillingResumed(before, changed);
  const { items, desconto } = withPartTaken(sale, changed);
  if (items.length === 0) noteDoubt();
  currentSale.set(withItems({ ...sale, desconto }, items));
  if (items.length === 0) endMultiplier();
}

export function loadSale(loaded: LoadedSale): void {
  noteDoubt();
  currentSale.set(withLoaded(currentSale.get(), loaded));
  endMultiplier();
}

/** The cashier gives the sale up. */
export function cancelSale(): void {
  noteDoubt();
  resetSale();
}

/** For a sale that was saved or parked. */
export function resetSale(): void {
  currentSale.set(emptySale);
  endMultiplier();
}

function noteDoubt(): void {
  const { unansweredCentavos } = currentSale.get();
  if (unansweredCentavos !== null) doubtfulCentavos.set(unansweredCentavos);
}
