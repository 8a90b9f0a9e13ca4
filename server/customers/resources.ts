import type { Resource } from '../frame/resource.ts';
import { clientesResource } from './resources/clientes.ts';
import { clientesCreditoResource } from './resources/clientes-credito.ts';
import { clientesListasResource } from './resources/clientes-listas.ts';
import { servicosPublicosResource } from './resources/servicos-publicos.ts';

export const customersResources: Resource[] = [
  clientesCreditoResource,
  clientesListasResource,
  clientesResource,
  servicosPublicosResource,
];
