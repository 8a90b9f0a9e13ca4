/*
 * Lists preparation items, or finds one, with the choosing done as far as possible in the read
 * itself through conditions on columns. Board and history read a span of days, while the plain
 * list has no time limit. An item's time may stand in one of several fields, so a span takes one
 * read for each field, and the results are joined, cut to the exact instant and sorted. The items
 * found are then completed from just the related rows that they name.
 */
import type { BridgeRequest, TolvarinBridge } from '../../../../ipc/bridge.ts';
import { isPreparationOpen, PREPARATION_STATUSES, type PreparationItem } from '../../../comandas/preparo-record.ts';
import { finiteNumber } from '../../numbers.ts';
import { instantOf, oldestFirst } from '../../time-order.ts';
import { idText, isDeleted, rowsById } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { aroundDays, readRowsNaming } from '../vendas/sales-rows.ts';

export const listarItensPreparoOffline: OfflineHandler<OfflineParams, PreparationItem[]> = async (
  bridge,
  companyId,
  params,
) => {
  return enrichPreparationItems(bridge, companyId, await readListedItems(bridge, companyId, params));
};

export const buscarItemPreparoOffline: OfflineHandler<OfflineParams, PreparationItem | null> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  // An unknown or deleted id gives an empty list, which becomes null below.
  const items = await readPreparationItems(bridge, companyId, { where: { id: [pathId(path)] } });
  const [enriched = null] = await enrichPreparationItems(bridge, companyId, items);
  return enriched;
};

/**
 * The part of a read request that callers choose; the table and the company are set by the reader.
 */
type RowFilter = Pick<BridgeRequest<'readOfflineTables'>, 'where' | 'between'>;

/** Without the deleted ones. */
export async function readPreparationItems(
  bridge: TolvarinBridge,
  companyId: string,
  filter: RowFilter,
): Promise<PreparationItem[]> {
  const rows = await bridge.readOfflineTables({ table: 'itens_preparo', companyId, ...filter });
  return rows.filter((row) => !isDeleted(row)) as unknown[] as PreparationItem[];
}

const DAY_MS = 24 * 60 * 60 * 1000;

/** An item's time is the first of these that it has. */
type TimeFields = readonly (keyof PreparationItem)[];
/**
 * The order matters: a later field counts only when the earlier ones are empty, both in the reads
 * and in the sorting.
 */
const requestTime: TimeFields = ['solicitado_em', 'criado_em'];
const endTime: TimeFields = ['entregue_em', 'cancelado_em', 'atualizado_em'];

async function readListedItems(
  bridge: TolvarinBridge,
  companyId: string,
  params: OfflineParams,
): Promise<PreparationItem[]> {
  const given = ['destino', 'origem', 'comanda_id', 'delivery_pedido_id', 'status_preparo'].filter(
    (field) => params[field],
  );
  // A destino of 'bar' becomes { destino: ['bar'] }; filters that are absent or empty set no
  // condition.
  const where = Object.fromEntries(given.map((field) => [field, [params[field]]]));

  if (String(params.board) === 'true') {
    const status_preparo = PREPARATION_STATUSES.filter(isPreparationOpen);
    // The open statuses come after the request's filters and replace a status_preparo among them,
    // so the board shows all open items.
    return readItemsOfLastDays(bridge, companyId, { days: 1, time: requestTime, where: { ...where, status_preparo } });
  }
  if (String(params.historico) === 'true') {
    // 0 days becomes 7, and 200 is held at 90.
    const days = Math.min(Math.max(finiteNumber(params.dias) || 7, 1), 90);
    const status_preparo = PREPARATION_STATUSES.filter((status) => !isPreparationOpen(status));
    const items = await readItemsOfLastDays(bridge, companyId, {
      days,
      time: endTime,
      where: { ...where, status_preparo },
    });
    // The read gives oldest first, but the history starts with what ended last.
    return items.toReversed();
  }
  return oldestFirst(await readPreparationItems(bridge, companyId, { where }), (item) => timeOf(item, requestTime));
}

/** Oldest first. A kitchen that works by its tickets alone leaves all its items open, so the status can't narrow the read. */
async function readItemsOfLastDays(
  bridge: TolvarinBridge,
  companyId: string,
  { days, time, where }: { days: number; time: TimeFields } & RowFilter,
): Promise<PreparationItem[]> {
  const start = new Date(Date.now() - days * DAY_MS);
  // Only the day is passed on, so this is a rough cut. At 15:00 UTC on 10 May with 1 day, the
  // start is 15:00 on 9 May and the read gets '2024-05-09'; the hour is checked after the reads.
  const since = aroundDays(start.toISOString().slice(0, 10), '');
  // Each read asks for one time field within the span and for the earlier ones to be empty. For
  // the history these are: delivered; not delivered but cancelled; neither, but updated. An item
  // thus comes from one read only, where an item both delivered and updated in the span would
  // otherwise be listed twice.
  const reads = time.map((field, index) => {
    const lacking = Object.fromEntries(time.slice(0, index).map((earlier) => [earlier, ['']]));
    return readPreparationItems(bridge, companyId, { where: { ...where, ...lacking }, between: { [field]: since } });
  });
  // Drops what the reads by day brought in from before the exact start.
  const items = (await Promise.all(reads)).flat().filter((item) => instantOf(timeOf(item, time)) >= start.getTime());
  return oldestFirst(items, (item) => timeOf(item, time));
}

/**
 * Gives undefined when none of the fields is filled; an empty text counts as not filled.
 */
function timeOf(item: PreparationItem, fields: TimeFields): unknown {
  return fields.map((field) => item[field]).find(Boolean);
}

/** Adds what the items' products, comandas and delivery orders say today. */
async function enrichPreparationItems(
  bridge: TolvarinBridge,
  companyId: string,
  items: readonly PreparationItem[],
): Promise<PreparationItem[]> {
  // Reads only the rows whose ids the items name, and keys them by id for the lookups below.
  const read = (table: string, field: keyof PreparationItem) =>
    readRowsNaming(bridge, { table, companyId, column: 'id', ids: items.map((item) => item[field]) }).then(rowsById);
  // The reads run side by side, and their order must match the names on the left.
  const [produtos, comandas, itensComanda, pedidos] = await Promise.all([
    read('produtos', 'produto_id'),
    read('comandas', 'comanda_id'),
    read('itens_comanda', 'comanda_item_id'),
    read('delivery_pedidos', 'delivery_pedido_id'),
  ]);
  return items.map((item) => {
    const produto = produtos.get(idText(item.produto_id));
    const comanda = comandas.get(idText(item.comanda_id));
    const itemComanda = itensComanda.get(idText(item.comanda_item_id));
    const pedido = pedidos.get(idText(item.delivery_pedido_id));
    // Current values win over the item's own copies, which remain for when the related row isn't
    // on the device.
    return {
      ...item,
      quantidade: finiteNumber(item.quantidade, 1),
      tempo_preparo_minutos: numberOrNull(produto?.tempo_preparo_minutos ?? item.tempo_preparo_minutos),
      quantidade_original: numberOrNull(itemComanda?.quantidade ?? item.quantidade_original),
      comanda_numero: (comanda?.numero ?? item.comanda_numero ?? null) as PreparationItem['comanda_numero'],
      numero_pedido: (pedido?.numero_pedido ?? item.numero_pedido ?? null) as PreparationItem['numero_pedido'],
    };
  });
}

/**
 * Null and undefined stay null, so an unknown preparation time isn't turned into a number.
 */
function numberOrNull(value: unknown): number | null {
  return value == null ? null : finiteNumber(value);
}
