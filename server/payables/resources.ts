/*
 * Gathers the route groups for bills and for their recurring rules into one list.
 */
import type { Resource } from '../frame/resource.ts';
import { contasPagarResource } from './resources/contas-pagar.ts';
import { contasRecorrentesResource } from './resources/contas-recorrentes.ts';

export const payablesResources: Resource[] = [contasPagarResource, contasRecorrentesResource];
