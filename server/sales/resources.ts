/*
 * Gathers the separately defined resources of sales into one typed list, which other code can
 * import whole.
 */
import type { Resource } from '../frame/resource.ts';
import { caixaResource } from './resources/caixa.ts';
import { fiscalResource } from './resources/fiscal.ts';
import { fiscalAvulsaResource } from './resources/fiscal-avulsa.ts';
import { vendasResource } from './resources/vendas.ts';
import { vendasDividasResource } from './resources/vendas-dividas.ts';
import { vendasEstornosResource } from './resources/vendas-estornos.ts';

/**
 * A further resource must be imported above and entered here to be part of the list.
 */
export const salesResources: Resource[] = [
  caixaResource,
  fiscalAvulsaResource,
  fiscalResource,
  vendasDividasResource,
  vendasEstornosResource,
  vendasResource,
];
