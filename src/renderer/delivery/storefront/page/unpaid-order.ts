import type { DeliveryOrderCreated } from '../api/public-order-record.ts';

const storageKey = (slug: string) => `tolvarin_delivery_pix:${slug}`;

/** A phone may drop the page while its customer is in the bank's app: this tab finds the order and its Pix again. */
export function keepUnpaidOrder(slug: string, order: DeliveryOrderCreated | null): void {
  try {
    if (order) sessionStorage.setItem(storageKey(slug), JSON.stringify(order));
    else sessionStorage.removeItem(storageKey(slug));
  } catch {
    // A private window may keep nothing; the page has the order until it is closed.
  }
}

export function readUnpaidOrder(slug: string): DeliveryOrderCreated | null {
  try {
    return JSON.parse(sessionStorage.getItem(storageKey(slug)) ?? 'null');
  } catch {
    return null;
  }
}
