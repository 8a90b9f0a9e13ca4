import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import { newId } from '../../../data/new-id.ts';
import type { DeliveryCheckoutPayload } from '../api/public-order-record.ts';

/** The same order that comes later than this is meant as another one. */
const SAME_ORDER_MS = 15 * 60 * 1000;

const storageKey = (slug: string) => `tolvarin_delivery_sem_resposta:${slug}`;

/**
 * Names an order, so that the server knows it when it comes again because the answer was lost, also after a reload. What is
 * kept of it here has no card.
 */
export function withOrderId(
  slug: string,
  payload: DeliveryCheckoutPayload,
): DeliveryCheckoutPayload & { offline_id: string } {
  const values = JSON.stringify({ ...payload, cartao: undefined });
  const kept = readKeptRecord('sessionStorage', storageKey(slug)) as KeptOrder | undefined;
  const isSame = kept?.values === values && Date.now() - kept.em < SAME_ORDER_MS;
  const order = isSame ? kept : { id: newId(), values, em: Date.now() };
  keepText('sessionStorage', storageKey(slug), JSON.stringify(order));
  return { ...payload, offline_id: order.id };
}

export function forgetOrderId(slug: string): void {
  keepText('sessionStorage', storageKey(slug), '');
}

interface KeptOrder {
  id: string;
  values: string;
  /** In milliseconds. */
  em: number;
}
