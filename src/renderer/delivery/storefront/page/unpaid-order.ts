import { keepText, readKeptRecord } from '../api/browser-memory.ts';
import type { DeliveryOrderCreated } from '../api/public-order-record.ts';

const storageKey = (slug: string) => `tolvarin_delivery_pix:${slug}`;

/** A phone may drop the page while its customer is in the bank's app: this tab finds the order and its Pix again. */
export function keepUnpaidOrder(slug: string, order: DeliveryOrderCreated | null): void {
  keepText('sessionStorage', storageKey(slug), order ? JSON.stringify(order) : '');
}

export function readUnpaidOrder(slug: string): DeliveryOrderCreated | null {
  return (readKeptRecord('sessionStorage', storageKey(slug)) as DeliveryOrderCreated | undefined) ?? null;
}
