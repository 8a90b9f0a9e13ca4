/*
 * Binds the criarVendaOffline operation to its controller through the given handle function.
 */
import { criarVendaOffline } from '../controllers/vendas/criar-venda-offline.ts';
import type { HandleBridge } from './bridge-handler.ts';

export function registerVendasRoutes(handle: HandleBridge): void {
  handle('criarVendaOffline', criarVendaOffline);
}
