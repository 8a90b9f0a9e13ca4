/*
 * Gathers the resources for quotes, service orders and pedidos into one list for other code to
 * import.
 */
import type { Resource } from '../frame/resource.ts';
import { orcamentosResource } from './resources/orcamentos.ts';
import { ordensServicoResource } from './resources/ordens-servico.ts';
import { pedidosResource } from './resources/pedidos.ts';

export const quotesResources: Resource[] = [orcamentosResource, ordensServicoResource, pedidosResource];
