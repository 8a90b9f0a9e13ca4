import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import type { DeliveryOrderCreated, PublicDeliveryOrder } from '../api/public-order-record.ts';

const storageKey = (slug: string) => `tolvarin_delivery_pix:${slug}`;

/** A phone may drop the page while its customer is in the bank's app: this tab finds the order and its Pix again. */
export function keepUnpaidOrder(slug: string, order: DeliveryOrderCreated | null): void {
  keepText('sessionStorage', storageKey(slug), order ? JSON.stringify(order) : '');
}

export function readUnpaidOrder(slug: string): DeliveryOrderCreated | null {
  return (readKeptRecord('sessionStorage', storageKey(slug)) as DeliveryOrderCreated | undefined) ?? null;
}

export function isPixUnpaid({ status, pix_qr_code, pix_copia_cola }: PublicDeliveryOrder): boolean {
  return status === 'aguardando_pagamento' && Boolean(pix_qr_code || pix_copia_cola);
}

/** From the order's own page to the store's, which shows the Pix. */
export function keepForPayment(slug: string, order: PublicDeliveryOrder): void {
  const { id, numero_pedido, status, valor_total_centavos = 0 } = order;
  // This tab has made the order, and knows more of its payment.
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

/** There is nothing left to pay. */
export function forgetUnpaidOrder(slug: string, { id }: PublicDeliveryOrder): void {
  if (readUnpaidOrder(slug)?.id === id) keepUnpaidOrder(slug, null);
}
