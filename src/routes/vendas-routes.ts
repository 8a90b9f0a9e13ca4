import type { HandleBridge } from './bridge-handler.ts';
import { notAvailableYet } from './not-available-yet.ts';

export function registerVendasRoutes(handle: HandleBridge): void {
  handle('criarVendaOffline', notAvailableYet);
}
