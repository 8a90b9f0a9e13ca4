import type { DeliveryOrder } from '../../../src/renderer/delivery/pedido-delivery-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface PedidoDelivery extends StoredRecord, Omit<DeliveryOrder, keyof StoredRecord> {
  /** Someone at the shop has looked at the orders since it came. */
  visto: boolean;
}

export const pedidosDelivery = recordKind<PedidoDelivery>('pedidos_delivery', { indexes: ['visto'] });
