import type { Channels } from '../frame/channels.ts';
import type { Store } from '../frame/store.ts';
import { tellDishes } from './live-messages.ts';
import { lojaOf } from './loja.ts';
import { followInKitchen } from './order-preparation.ts';
import { pedidosDelivery } from './records/pedidos-delivery.ts';

const DAY = 24 * 60 * 60 * 1000;

/** Gives a company's stations the dishes of the scheduled orders that have to be begun by now. Each order goes once. */
export function beginScheduledOrders(store: Store, channels: Channels, companyId: string): void {
  const company = store.company(companyId);
  const now = new Date();
  // An order of an earlier day that nobody has moved on is past cooking.
  const agendado_para = { from: new Date(now.getTime() - DAY).toISOString() };
  for (const pedido of company.list(pedidosDelivery, { where: { status: 'aceito', agendado_para } })) {
    const dishes = followInKitchen(lojaOf(store, companyId), pedido, now.toISOString());
    tellDishes(channels, company, pedido, dishes);
  }
}
