/*
 * Gathers the health check and the station sync into one list.
 */
import type { Resource } from '../frame/resource.ts';
import { healthResource } from './resources/health.ts';
import { syncResource } from './resources/sync.ts';

export const dataResources: Resource[] = [healthResource, syncResource];
