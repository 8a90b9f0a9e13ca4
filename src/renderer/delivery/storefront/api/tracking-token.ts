import { keepText, readKeptText } from '../../../data/browser-memory.ts';

export const trackingTokenKey = (pedidoId: string) => `tolvarin_delivery_tracking_token:${pedidoId}`;

/** Lets this tab read the order; other tabs need the order's link, or the order as it is kept until its Pix is paid. */
export function saveTrackingToken(pedidoId: string | undefined, token: string | null | undefined): void {
  if (pedidoId && token) keepText('sessionStorage', trackingTokenKey(pedidoId), token);
}

export function readTrackingToken(pedidoId: string | undefined): string {
  return pedidoId ? readKeptText('sessionStorage', trackingTokenKey(pedidoId)) : '';
}
