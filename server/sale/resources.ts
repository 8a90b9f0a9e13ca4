/*
 * Gathers the resources of this area, at present the PIX payments.
 */
import type { Resource } from '../frame/resource.ts';
import { pagamentosPixResource } from './resources/pagamentos-pix.ts';

export const saleResources: Resource[] = [pagamentosPixResource];
