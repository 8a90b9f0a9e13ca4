import { keepText, readKeptRecord, readKeptText } from '../../../data/browser-memory.ts';
import { newId } from '../../../data/new-id.ts';
import type { DeliveryCheckoutPayload } from '../api/public-order-record.ts';

/** What comes later than this is meant as another order. */
const SAME_ORDER_MS = 15 * 60 * 1000;

const storageKey = (slug: string) => `tolvarin_delivery_sem_resposta:${slug}`;
const changedKey = (pedidoId: string) => `tolvarin_delivery_mudado_sem_resposta:${pedidoId}`;

/**
 * Names an order, so that the server knows it when it comes again because the answer was lost, also after a reload. Changed
 * meanwhile, it keeps its name: the server has one of the versions, never two. Only an order that waits for its Pix may be made
 * anew, as nobody prepares it. What is kept of it here has no card.
 */
export function withOrderId(
  slug: string,
  payload: DeliveryCheckoutPayload,
  isOnlinePix: boolean,
): DeliveryCheckoutPayload & { offline_id: string } {
  const values = JSON.stringify({ ...payload, cartao: undefined });
  const kept = readKeptRecord('sessionStorage', storageKey(slug)) as KeptOrder | undefined;
  const isChanged = kept?.values !== values;
  const isSame = kept && Date.now() - kept.em < SAME_ORDER_MS && !(isChanged && kept.isOnlinePix);
  const order: KeptOrder = isSame
    ? { ...kept, values, isChanged: kept.isChanged || isChanged }
    : { id: newId(), values, em: Date.now(), isOnlinePix, isChanged: false };
  keepText('sessionStorage', storageKey(slug), JSON.stringify(order));
  return { ...payload, offline_id: order.id };
}

/** The server has refused the order, or has made it as `pedidoId`. */
export function forgetOrderId(slug: string, pedidoId = ''): void {
  const kept = readKeptRecord('sessionStorage', storageKey(slug)) as KeptOrder | undefined;
  if (pedidoId && kept?.isChanged) keepText('sessionStorage', changedKey(pedidoId), 'sim');
  keepText('sessionStorage', storageKey(slug), '');
}

/** The order may be the one that was sent before its customer's last change. */
export function mayLackLastChange(pedidoId: string): boolean {
  return readKeptText('sessionStorage', changedKey(pedidoId)) !== '';
}

interface KeptOrder {
  id: string;
  /** As they were sent last. */
  values: string;
  /** In milliseconds. */
  em: number;
  isOnlinePix: boolean;
  isChanged: boolean;
}
