import { pathSegment } from '../../../data/path-segment.ts';

export interface TrackedOrder {
  id: string;
  tracking_code?: string | null;
  tracking_token?: string | null;
}

/** Where the customer follows the order. Without a code the address carries what lets them read it. */
export function trackingAddress(servedFolder: string, slug: string, order: TrackedOrder): string {
  const tracking = `${servedFolder}/delivery/rastreamento`;
  if (order.tracking_code) return `${tracking}/${pathSegment(order.tracking_code)}`;
  const token = order.tracking_token ? `?token=${encodeURIComponent(order.tracking_token)}` : '';
  return `${tracking}/${pathSegment(order.id)}/${pathSegment(slug)}${token}`;
}
