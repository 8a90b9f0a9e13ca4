import type { Resource } from '../frame/resource.ts';
import { deliveryPedidosResource } from './resources/delivery-pedidos.ts';

export const deliveryResources: Resource[] = [deliveryPedidosResource];
