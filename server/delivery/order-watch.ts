import type { Resource } from '../frame/resource.ts';
import { linkedIfoodStore } from '../settings/ifood.ts';
import { empresas } from '../settings/records/empresas.ts';
import { importIfoodOrders } from './ifood-orders.ts';
import { beginScheduledOrders } from './scheduled-orders.ts';

const PAUSE_MS = 30 * 1000;

/** While the server runs, orders come in from the marketplace and go to the kitchen also where no screen asks for them. */
export const orderWatch: Resource = ({ store, channels }) => {
  function look(companyId: string) {
    if (linkedIfoodStore(store.company(companyId))) importIfoodOrders(store, channels, companyId);
    beginScheduledOrders(store, channels, companyId);
  }
  setInterval(() => {
    for (const { id } of store.everything.list(empresas)) store.transaction(() => look(id));
  }, PAUSE_MS).unref();
};
