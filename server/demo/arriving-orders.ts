import { orderAtTable } from '../comandas/demo/order-at-table.ts';
import { receiveDeliveryOrder } from '../delivery/demo/delivery-order.ts';
import type { Resource } from '../frame/resource.ts';

const PAUSE_MS = 20 * 1000;

/** While the server runs, the bar's customers go on ordering: now for delivery, now at a table. */
export const arrivingOrders: Resource = (shop) => {
  const arrivals = [() => receiveDeliveryOrder(shop), () => orderAtTable(shop)];
  let next = 0;
  setInterval(() => shop.store.transaction(() => arrivals[next++ % arrivals.length]?.()), PAUSE_MS).unref();
};
