/*
 * Makes, edits, moves on and deletes preparation items on the device, and tells the server of each
 * change. Each handler checks its input before it builds the new row, and ends in saveChange,
 * which hands over the row together with the message for the server; a refused request therefore
 * saves nothing. A new status can also change the comanda's line that the unit belongs to, and
 * that line goes into the same save. The helpers for a comanda's units only return changed rows,
 * which the caller has to save.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import {
  comandaItemStatusOfUnits,
  isPreparationActive,
  isPreparationOpen,
  PREPARATION_STATUSES,
  type PreparationItem,
  type PreparationStatus,
  preparationStatusTimestamps,
} from '../../../comandas/preparo-record.ts';
import { finiteNumber } from '../../numbers.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { idText, isDeleted, isSet, readTableSafe, sameId } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { readRow } from '../vendas/sales-rows.ts';
import { readPreparationItems } from './preparation-list.ts';

export const criarItemPreparoOffline: OfflineHandler<Partial<PreparationItem> & OfflineBody> = async (
  bridge,
  companyId,
  body,
) => {
  const record = newRecord(companyId, body);
  if (!record.usuario_id) throw new Error('Usuario offline nao encontrado.');
  const descricao = idText(body.descricao).trim();
  if (!descricao) throw new Error('Descricao e obrigatoria.');
  await checkStation(bridge, companyId, body.destino);
  // An item may start in any known status; without one it is pending.
  const status_preparo = body.status_preparo ?? 'pendente';
  checkStatus(status_preparo);

  // References that weren't sent are kept as null. A quantity of 0.5 is raised to 1, while 1.5
  // stays as it is. The times of the starting status are spread after solicitado_em, so they would
  // win if both set the same field, and they share the creation time.
  const row = {
    ...record,
    origem: body.origem ?? null,
    destino: body.destino,
    comanda_id: body.comanda_id ?? null,
    comanda_item_id: body.comanda_item_id ?? null,
    delivery_pedido_id: body.delivery_pedido_id ?? null,
    delivery_item_id: body.delivery_item_id ?? null,
    produto_id: body.produto_id ?? null,
    descricao,
    quantidade: Math.max(1, finiteNumber(body.quantidade, 1)),
    observacoes: body.observacoes ?? null,
    status_preparo,
    canal_snapshot: body.canal_snapshot ?? null,
    agrupador_origem: body.agrupador_origem ?? null,
    cliente_nome_snapshot: body.cliente_nome_snapshot ?? null,
    mesa_numero_snapshot: body.mesa_numero_snapshot ?? null,
    solicitado_em: record.criado_em,
    ...preparationStatusTimestamps(status_preparo, {}, record.criado_em),
    excluido: false,
  };
  // The server is sent the very row that is kept here, with its id and times.
  await saveChange(bridge, companyId, 'preparo_item_criar', { row, payload: row });
  return row;
};

type ItemEdit = Partial<Pick<PreparationItem, 'destino' | 'quantidade' | 'observacoes'>>;

export const editarItemPreparoOffline: OfflineHandler<ItemEdit, PreparationItem> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const item = await findPreparationItem(bridge, companyId, path);
  // Tested by key, not by value: a destino sent as null is refused, while one left out keeps the
  // item's station without a read.
  if ('destino' in body) await checkStation(bridge, companyId, body.destino);

  // With ?? only null and missing fields fall back to the stored ones, so an empty text does
  // replace the old observacoes.
  const row = {
    ...item,
    destino: body.destino ?? item.destino,
    quantidade: body.quantidade ?? item.quantidade,
    observacoes: body.observacoes ?? item.observacoes,
    atualizado_em: new Date().toISOString(),
  };
  // The item's id comes last, so an id in the body can't redirect the change.
  await saveChange(bridge, companyId, 'preparo_item_editar', { row, payload: { ...body, id: item.id } });
  return row;
};

/** Any status may follow any other, but what is cancelled stays so. The comanda's line follows its units. */
export const atualizarStatusItemPreparoOffline: OfflineHandler<
  { status_preparo?: PreparationStatus },
  PreparationItem
> = async (bridge, companyId, { status_preparo }, path) => {
  checkStatus(status_preparo);
  const item = await findPreparationItem(bridge, companyId, path);
  // Returns before anything is saved, so a late status for a cancelled unit reaches neither the
  // queue nor the line.
  if (item.status_preparo === 'cancelado') return item;

  // Built before the line is worked out, because the table still holds the unit's old status at
  // that point.
  const row = unitInStatus(item, status_preparo);
  const itens_comanda = await rollUpComandaItemStatus(bridge, companyId, row);
  const { id, comanda_item_id = null, origem = null } = item;
  const payload = { id, status_preparo, comanda_item_id, origem };
  // The unit and its line go in one save, with a single message that names the unit.
  await saveChange(bridge, companyId, 'preparo_status_atualizar', { row, payload, itens_comanda });
  return row;
};

/** The units of these lines that were still to be made: cancelled, as they leave the board. */
export async function stoppedUnits(
  bridge: TolvarinBridge,
  companyId: string,
  of: { comanda_id: readonly unknown[] } | { comanda_item_id: readonly unknown[] },
): Promise<PreparationItem[]> {
  const units = await readPreparationItems(bridge, companyId, { where: of });
  // Narrower than being open: a unit that is 'pronto' is still on the board but is already made,
  // so it isn't cancelled here.
  const active = units.filter(({ status_preparo }) => isPreparationActive(status_preparo));
  return active.map((unit) => unitInStatus(unit, 'cancelado'));
}

/** The units of a comanda that aren't handed over yet, for the table that it moves to. */
export async function redirectedUnits(
  bridge: TolvarinBridge,
  companyId: string,
  { comanda_id, mesa_numero_snapshot }: { comanda_id: string; mesa_numero_snapshot: string | null },
): Promise<PreparationItem[]> {
  const units = await readPreparationItems(bridge, companyId, { where: { comanda_id: [comanda_id] } });
  const open = units.filter(({ status_preparo }) => isPreparationOpen(status_preparo));
  // These are copies with the new table's number; the caller saves them.
  return open.map((unit) => ({ ...unit, mesa_numero_snapshot, atualizado_em: new Date().toISOString() }));
}

/**
 * Gives a copy of the unit in the new status. The status's own times and atualizado_em come from
 * one instant, so they can't differ by a few milliseconds, and the unit's earlier times are passed
 * along for working out the new ones.
 */
export function unitInStatus(unit: PreparationItem, status_preparo: PreparationStatus): PreparationItem {
  const atualizado_em = new Date().toISOString();
  const times = preparationStatusTimestamps(status_preparo, unit, atualizado_em);
  return { ...unit, status_preparo, ...times, atualizado_em };
}

export const excluirItemPreparoOffline: OfflineHandler<unknown, { ok: true }> = async (
  bridge,
  companyId,
  _body,
  path,
) => {
  // Deleted items aren't found, so deleting the same item twice fails the second time.
  const { id } = await findPreparationItem(bridge, companyId, path);
  // The row is marked as deleted, not removed; the reads of items leave it out from then on.
  const row = { id, excluido: true, atualizado_em: new Date().toISOString() };
  await saveChange(bridge, companyId, 'preparo_item_excluir', { row, payload: { id } });
  return { ok: true };
};

/** The comanda's line to save, now that one of its units has changed; none when it stays as it is. */
async function rollUpComandaItemStatus(
  bridge: TolvarinBridge,
  companyId: string,
  changed: PreparationItem,
): Promise<OfflineRow[]> {
  // Only units that came from a comanda have a line to follow them.
  if (changed.origem !== 'comanda' || !changed.comanda_item_id) return [];
  const [line, items] = await Promise.all([
    readRow(bridge, 'itens_comanda', changed.comanda_item_id, companyId),
    readPreparationItems(bridge, companyId, {
      where: { comanda_item_id: [changed.comanda_item_id], origem: ['comanda'] },
    }),
  ]);
  if (!line) return [];
  // The table still has the unit as it was, so the changed one takes its place. With u1 just made
  // 'pronto' and u2 'pendente', this gives 'pronto' and 'pendente', not 'pendente' twice.
  const units = items.map((unit) => (sameId(unit.id, changed.id) ? changed : unit).status_preparo);
  const status = comandaItemStatusOfUnits(line.status as PreparationStatus, units);
  // An unchanged line is left out, so its atualizado_em doesn't move. A changed one gets the same
  // time as its unit.
  return status === line.status ? [] : [{ id: line.id, status, atualizado_em: changed.atualizado_em }];
}

async function findPreparationItem(bridge: TolvarinBridge, companyId: string, path: string): Promise<PreparationItem> {
  // The id is the second part of the path, so '/itens-preparo/i1/status' gives 'i1'.
  const id = pathId(path).trim();
  if (!id) throw new Error('Item de preparo invalido.');
  const [item] = await readPreparationItems(bridge, companyId, { where: { id: [id] } });
  if (!item) throw new Error('Item de preparo nao encontrado no cache local.');
  return item;
}

/**
 * A destino is the codigo of a station that is active and not deleted; otherwise this throws.
 */
async function checkStation(bridge: TolvarinBridge, companyId: string, codigo: unknown): Promise<void> {
  const stations = await readTableSafe(bridge, 'estacoes_preparo', companyId);
  if (!stations.some((station) => sameId(station.codigo, codigo) && isSet(station.ativo) && !isDeleted(station))) {
    throw new Error('Destino invalido.');
  }
}

/**
 * Throws for an unknown or missing status. After it returns, TypeScript treats the value as a
 * PreparationStatus in the caller.
 */
function checkStatus(status: unknown): asserts status is PreparationStatus {
  if (!PREPARATION_STATUSES.some((known) => known === status)) throw new Error('Status de preparo invalido.');
}

interface ItemChange {
  /**
   * Only the id is required, which lets a deletion pass just the fields it changes.
   */
  row: { id: string };
  /** What the server is told. */
  payload: object;
  /** The comanda's line, when it changes with its unit. */
  itens_comanda?: OfflineRow[];
}

async function saveChange(
  bridge: TolvarinBridge,
  companyId: string,
  tipo: ChangeKind,
  { row, payload, itens_comanda = [] }: ItemChange,
): Promise<void> {
  // The change refers to the item even when its line is saved along with it.
  const change = { tipo, referenciaTabela: 'itens_preparo', referenciaId: row.id, payload };
  await saveOfflineChange(bridge, companyId, { itens_preparo: [row], itens_comanda }, change);
}
