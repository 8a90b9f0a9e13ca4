import { orderAtTable } from '../comandas/demo/order-at-table.ts';
import { receiveDeliveryOrder } from '../delivery/demo/delivery-order.ts';
import type { Resource } from '../frame/resource.ts';
import { bar, mercado } from './empresas.ts';

const PAUSE_MS = 20 * 1000;

/** While the server runs, customers go on ordering: now for delivery, now at a table of the bar. */
export const arrivingOrders: Resource = (shop) => {
  const arrivals = [
    () => receiveDeliveryOrder(shop, bar),
    () => orderAtTable(shop),
    () => receiveDeliveryOrder(shop, mercado),
    () => orderAtTable(shop),
  ];
  let next = 0;
  setInterval(() => shop.store.transaction(() => arrivals[next++ % arrivals.length]?.()), PAUSE_MS).unref();
};
