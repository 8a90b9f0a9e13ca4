import type { Channels } from '../frame/channels.ts';
import type { PedidoDelivery } from './records/pedidos-delivery.ts';

/** To the shop, once nothing is left to pay on the site. */
export function tellNewOrder(channels: Channels, { id, status, empresa_id }: PedidoDelivery): void {
  if (status === 'aguardando_pagamento') return;
  channels.send(String(empresa_id), 'delivery', { type: 'novo_pedido', dados: { id, status } });
}

/** To the shop and to the customer who follows the order. */
export function tellStatus(channels: Channels, pedido: PedidoDelivery): void {
  const { id, status, empresa_id } = pedido;
  channels.send(String(empresa_id), 'delivery', { type: 'status_mudou', dados: { id, status } });
  tellCustomer(channels, pedido);
}

export function tellCustomer(channels: Channels, { id, tracking_token }: PedidoDelivery): void {
  channels.sendPublic('delivery', { pedidoId: id, token: tracking_token }, { type: 'pedido_publico_atualizado' });
}
