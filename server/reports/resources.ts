import type { Resource } from '../frame/resource.ts';
import { dashboardResource } from './resources/dashboard.ts';

export const reportsResources: Resource[] = [dashboardResource];
