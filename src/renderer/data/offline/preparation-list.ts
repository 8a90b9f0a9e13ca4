/*
 * Lists the kitchen's preparation items, or finds one, from the tables kept on the device. The
 * items' table is read for the company, and the choosing, by board, history or plain filters, is
 * done here in memory. What is left is then completed with current data from four related tables,
 * so filtering sees the stored item and not the completed one.
 */
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { isPreparationOpen, type PreparationItem } from '../../comandas/preparo-record.ts';
import { finiteNumber } from '../numbers.ts';
import { instantOf, oldestFirst } from '../time-order.ts';
import { findById, idText, isDeleted, readTableSafe, rowsById, sameId } from './local-rows.ts';
import type { OfflineHandler, OfflineParams } from './offline-handler.ts';
import { pathId } from './path-id.ts';

export const listarItensPreparoOffline: OfflineHandler<OfflineParams, PreparationItem[]> = async (
  bridge,
  companyId,
  params,
) => {
  const items = filterPreparationItems(await readPreparationItems(bridge, companyId), params);
  return enrichPreparationItems(bridge, companyId, items);
};

export const buscarItemPreparoOffline: OfflineHandler<OfflineParams, PreparationItem | null> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  const item = findById(await readPreparationItems(bridge, companyId), pathId(path));
  // An unknown id gives an empty list, so the default turns it into null.
  const [enriched = null] = await enrichPreparationItems(bridge, companyId, item ? [item] : []);
  return enriched;
};

/** Without the deleted ones. */
export async function readPreparationItems(bridge: TolvarinBridge, companyId: string): Promise<PreparationItem[]> {
  const rows = await readTableSafe(bridge, 'itens_preparo', companyId);
  return rows.filter((row) => !isDeleted(row)) as unknown[] as PreparationItem[];
}

const DAY_MS = 24 * 60 * 60 * 1000;

function filterPreparationItems(items: readonly PreparationItem[], params: OfflineParams): PreparationItem[] {
  // String() lets both true and 'true' count.
  const isBoard = String(params.board) === 'true';
  const isHistory = String(params.historico) === 'true';
  const boardStart = Date.now() - DAY_MS;
  // A dias of 0 falls to 7, 200 is held at 90 and -3 is raised to 1.
  const historyStart = Date.now() - Math.min(Math.max(finiteNumber(params.dias) || 7, 1), 90) * DAY_MS;
  // Board goes before history, and both leave status_preparo out of account; it counts only in the
  // plain list.
  const isListed = (item: PreparationItem) => {
    if (isBoard) return isPreparationOpen(item.status_preparo) && instantOf(requestTime(item)) > boardStart;
    if (isHistory) return !isPreparationOpen(item.status_preparo) && instantOf(endTime(item)) >= historyStart;
    return !params.status_preparo || item.status_preparo === params.status_preparo;
  };

  // Only filters that were given narrow the list; an absent or empty one matches every item.
  const wanted = (['destino', 'origem', 'comanda_id', 'delivery_pedido_id'] as const).filter((field) => params[field]);
  const listed = items.filter((item) => wanted.every((field) => sameId(item[field], params[field])) && isListed(item));
  return isHistory ? oldestFirst(listed, endTime).toReversed() : oldestFirst(listed, requestTime);
}

/**
 * With || an empty text also falls through to the creation time.
 */
function requestTime({ solicitado_em, criado_em }: PreparationItem): string {
  return solicitado_em || criado_em;
}

/**
 * An item that is finished but has neither a delivery nor a cancellation time is dated by its last
 * update.
 */
function endTime({ entregue_em, cancelado_em, atualizado_em }: PreparationItem): string {
  return entregue_em || cancelado_em || atualizado_em;
}

/** Adds what the items' products, comandas and delivery orders say today. */
async function enrichPreparationItems(
  bridge: TolvarinBridge,
  companyId: string,
  items: readonly PreparationItem[],
): Promise<PreparationItem[]> {
  // Spares four table reads when nothing was found.
  if (items.length === 0) return [];
  const read = async (table: string) => rowsById(await readTableSafe(bridge, table, companyId));
  // The tables' order here must match the names on the left.
  const [produtos, comandas, itensComanda, pedidos] = await Promise.all(
    ['produtos', 'comandas', 'itens_comanda', 'delivery_pedidos'].map(read),
  );
  return items.map((item) => {
    const produto = produtos?.get(idText(item.produto_id));
    const comanda = comandas?.get(idText(item.comanda_id));
    const itemComanda = itensComanda?.get(idText(item.comanda_item_id));
    const pedido = pedidos?.get(idText(item.delivery_pedido_id));
    // The related row's value wins over the item's own copy, which serves when that row is absent.
    // As ?? is used, a 0 in the related row stands.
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
 * Keeps an unknown value null, so that it can't be taken for a number.
 */
function numberOrNull(value: unknown): number | null {
  return value == null ? null : finiteNumber(value);
}
