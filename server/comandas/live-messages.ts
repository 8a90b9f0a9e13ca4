import type { Channels } from '../frame/channels.ts';
import type { Records } from '../frame/records.ts';
import { batchesOf } from './preparation.ts';
import { type Comanda, comandas } from './records/comandas.ts';
import type { ItemPreparo } from './records/itens-preparo.ts';
import { mesas } from './records/mesas.ts';

/** To the company's screens and to the guests at the table. */
export function tellComanda(channels: Channels, { companyId }: Records, { id, mesa_id }: Comanda): void {
  const message = { type: 'comanda.changed', comanda_id: id };
  channels.send(String(companyId), 'comandas', message);
  if (mesa_id) channels.sendPublic('comandas', { mesaId: mesa_id }, message);
}

/** To the guests at all tables: a product or its options have changed. */
export function tellMenu(channels: Channels, company: Records): void {
  for (const { id } of company.list(mesas))
    channels.sendPublic('comandas', { mesaId: id }, { type: 'cardapio.changed' });
}

/** New work of an order, one message for each station. */
export function tellOrder(channels: Channels, company: Records, comanda: Comanda, units: readonly ItemPreparo[]): void {
  const order = {
    comanda_id: comanda.id,
    comanda_numero: comanda.numero,
    origem: 'comanda',
    numero_pedido: null,
  } as const;
  for (const dados of batchesOf(company, order, units)) {
    channels.send(String(company.companyId), 'preparo', { type: 'novo_lote_preparo', dados });
  }
}

/** Units that came one by one or have changed, and with them their comanda. */
export function tellUnits(
  channels: Channels,
  company: Records,
  type: 'novo_item_preparo' | 'item_atualizado',
  units: readonly ItemPreparo[],
): void {
  for (const dados of units) channels.send(String(company.companyId), 'preparo', { type, dados });
  for (const id of new Set(units.map(({ comanda_id }) => comanda_id))) {
    const comanda = id && company.find(comandas, id);
    if (comanda) tellComanda(channels, company, comanda);
  }
}
