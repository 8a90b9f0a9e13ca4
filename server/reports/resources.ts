/*
 * Collects the resources of the reports in one list; a new one has to be added here to belong to
 * it.
 */
import type { Resource } from '../frame/resource.ts';
import { analiseOperacionalResource } from './resources/analise-operacional.ts';
import { dashboardResource } from './resources/dashboard.ts';
import { fiscalNotasResource } from './resources/fiscal-notas.ts';

export const reportsResources: Resource[] = [analiseOperacionalResource, dashboardResource, fiscalNotasResource];
