import type { Resource } from '../frame/resource.ts';
import { deliveryPedidosResource } from './resources/delivery-pedidos.ts';
import { deliveryPublicoResource } from './resources/delivery-publico.ts';
import { deliveryPublicoAuthResource } from './resources/delivery-publico-auth.ts';

export const deliveryResources: Resource[] = [
  deliveryPedidosResource,
  deliveryPublicoResource,
  deliveryPublicoAuthResource,
];
