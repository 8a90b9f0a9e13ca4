/*
 * Gathers the resources of the customers area into one list, so that they can be registered
 * together. A new resource has to be added here to be part of it.
 */
import type { Resource } from '../frame/resource.ts';
import { clientesResource } from './resources/clientes.ts';
import { clientesCobrancaResource } from './resources/clientes-cobranca.ts';
import { clientesCreditoResource } from './resources/clientes-credito.ts';
import { clientesListasResource } from './resources/clientes-listas.ts';
import { servicosPublicosResource } from './resources/servicos-publicos.ts';

export const customersResources: Resource[] = [
  clientesCobrancaResource,
  clientesCreditoResource,
  clientesListasResource,
  clientesResource,
  servicosPublicosResource,
];
