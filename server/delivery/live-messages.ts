import { tellUnits } from '../comandas/live-messages.ts';
import { batchesOf } from '../comandas/preparation.ts';
import { type ItemPreparo, itensPreparo } from '../comandas/records/itens-preparo.ts';
import type { Channels } from '../frame/channels.ts';
import type { Records } from '../frame/records.ts';
import type { Loja } from './loja.ts';
import { type PedidoDelivery, pedidosDelivery } from './records/pedidos-delivery.ts';

/** To the shop, once nothing is left to pay on the site. */
export function tellNewOrder(channels: Channels, loja: Loja, pedido: PedidoDelivery): void {
  const { id, status, empresa_id } = pedido;
  if (status === 'aguardando_pagamento') return;
  channels.send(String(empresa_id), 'delivery', { type: 'novo_pedido', dados: { id, status } });
  tellStations(channels, loja, pedido);
}

/** To the shop, its stations and the customer who follows the order. */
export function tellStatus(channels: Channels, loja: Loja, pedido: PedidoDelivery): void {
  const { id, status, empresa_id } = pedido;
  channels.send(String(empresa_id), 'delivery', { type: 'status_mudou', dados: { id, status } });
  tellCustomer(channels, pedido);
  tellStations(channels, loja, pedido);
  const arrived = { visto: false, status: ['novo', 'aceito'] } as const;
  if (loja.company.count(pedidosDelivery, { where: arrived }) === 0) tellAllSeen(channels, loja.company);
}

/** To all screens of the shop, which ring for new orders until then. */
export function tellAllSeen(channels: Channels, { companyId }: Records): void {
  channels.send(String(companyId), 'delivery', { type: 'notificacoes_atualizadas', dados: { quantidade: 0 } });
}

/** To the shop's other screens: something else than the status is different. */
export function tellChange(channels: Channels, { id, empresa_id }: PedidoDelivery): void {
  channels.send(String(empresa_id), 'delivery', { type: 'pedido_atualizado', dados: { id } });
}

export function tellCustomer(channels: Channels, { id, tracking_token }: PedidoDelivery): void {
  channels.sendPublic('delivery', { pedidoId: id, token: tracking_token }, { type: 'pedido_publico_atualizado' });
}

function tellStations(channels: Channels, { company }: Loja, pedido: PedidoDelivery): void {
  const units = company.list(itensPreparo, { where: { delivery_pedido_id: pedido.id } });
  // What came with the present status is new to them.
  const since = pedido.historico_status.at(-1)?.em;
  if (units.some(({ solicitado_em }) => solicitado_em === since)) tellDishes(channels, company, pedido, units);
  else tellUnits(channels, company, 'item_atualizado', units);
}

/** An order's dishes have come to the stations, which print their tickets. */
export function tellDishes(
  channels: Channels,
  company: Records,
  { numero_pedido }: PedidoDelivery,
  units: readonly ItemPreparo[],
): void {
  const order = { comanda_id: null, comanda_numero: null, origem: 'delivery', numero_pedido } as const;
  for (const dados of batchesOf(company, order, units)) {
    channels.send(String(company.companyId), 'preparo', { type: 'novo_lote_preparo', dados });
  }
}
