import type { Resource } from './frame/resource.ts';
import { authResource } from './resources/auth.ts';
import { healthResource } from './resources/health.ts';

/** One line per REST resource, in alphabetical order. */
export const resources: Resource[] = [authResource, healthResource];
