import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import type { DeliveryOrderCreated, PublicDeliveryOrder } from '../api/public-order-record.ts';

const storageKey = (slug: string) => `tolvarin_delivery_pix:${slug}`;

/** Who comes later than this means another order. */
export const KEPT_FOR_MS = 3 * 60 * 60 * 1000;

/**
 * A phone may drop the page while its customer is in the bank's app, and the store's link in a chat opens a new tab: this device
 * finds the order and its Pix again.
 */
export function keepUnpaidOrder(slug: string, order: DeliveryOrderCreated): void {
  keepText('localStorage', storageKey(slug), JSON.stringify({ order, em: Date.now() }));
}

export function readUnpaidOrder(slug: string): DeliveryOrderCreated | null {
  const kept = readKeptRecord('localStorage', storageKey(slug)) as KeptOrder | undefined;
  if (kept && Date.now() - kept.em < KEPT_FOR_MS) return kept.order;
  keepText('localStorage', storageKey(slug), '');
  return null;
}

interface KeptOrder {
  order: DeliveryOrderCreated;
  /** In milliseconds. */
  em: number;
}

export function isPixUnpaid({ status, pix_qr_code, pix_copia_cola }: PublicDeliveryOrder): boolean {
  return status === 'aguardando_pagamento' && Boolean(pix_qr_code || pix_copia_cola);
}

/** From the order's own page to the store's, which shows the Pix. */
export function keepForPayment(slug: string, order: PublicDeliveryOrder): void {
  const { id, numero_pedido, status, valor_total_centavos = 0 } = order;
  // This device has made the order, and knows more of its payment.
  if (readUnpaidOrder(slug)?.id === id) return;
  keepUnpaidOrder(slug, {
    id,
    numero_pedido,
    status,
    valor_total_centavos,
    tracking_code: order.tracking_code ?? '',
    tracking_token: order.tracking_token ?? '',
    pagamento_online: {
      tipo_pagamento: 'pix',
      pix_qr_code: order.pix_qr_code ?? '',
      pix_copia_cola: order.pix_copia_cola ?? '',
    },
  });
}

/**
 * Nothing is left to pay of this order. A page that lies behind waits until it is seen: its customer may come from the bank's app to
 * the store's link instead. Another tab may have kept another order by then, which stays.
 */
export function forgetUnpaidOrder(slug: string, order: Pick<PublicDeliveryOrder, 'id'>): void {
  if (document.hidden) {
    document.addEventListener('visibilitychange', () => forgetUnpaidOrder(slug, order), { once: true });
  } else if (readUnpaidOrder(slug)?.id === order.id) {
    keepText('localStorage', storageKey(slug), '');
  }
}
