/*
 * Lists the delivery resources so that they can be taken up together. A new one is not part of the
 * list until it is added here; orderWatch is a Resource too but does not stand in it.
 */
import type { Resource } from '../frame/resource.ts';
import { deliveryConfiguracoesResource } from './resources/delivery-configuracoes.ts';
import { deliveryCuponsResource } from './resources/delivery-cupons.ts';
import { deliveryPedidoManualResource } from './resources/delivery-pedido-manual.ts';
import { deliveryPedidosResource } from './resources/delivery-pedidos.ts';
import { deliveryPublicoResource } from './resources/delivery-publico.ts';
import { deliveryPublicoAuthResource } from './resources/delivery-publico-auth.ts';
import { ifoodPedidosResource } from './resources/ifood-pedidos.ts';

export const deliveryResources: Resource[] = [
  deliveryConfiguracoesResource,
  deliveryCuponsResource,
  deliveryPedidoManualResource,
  deliveryPedidosResource,
  deliveryPublicoResource,
  deliveryPublicoAuthResource,
  ifoodPedidosResource,
];
