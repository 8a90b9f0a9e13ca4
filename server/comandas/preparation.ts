/*
 * Turns the lines of a comanda into units of work for the stations and keeps the two in step.
 * Lines enter through unitsOf, which stores a unit for each piece; later calls edit, split,
 * redirect or cancel those units, and batchesOf folds units back into messages for the stations.
 * State also flows the other way: once units are inserted, split or given another status,
 * followUnits reads them again and works out the line's status, so it has to run after they are
 * written.
 */
import { editedUnits, unitCount } from '../../src/renderer/comandas/edited-line-rules.ts';
import { preparationNotes } from '../../src/renderer/comandas/preparation-notes-rules.ts';
import { derivePreparationItemId } from '../../src/renderer/comandas/preparation-unit-id-rules.ts';
import {
  comandaItemStatusOfUnits,
  isPreparationActive,
  isPreparationOpen,
  type PreparationBatch,
  type PreparationStatus,
  preparationStatusTimestamps,
} from '../../src/renderer/comandas/preparo-record.ts';
import { groupById } from '../../src/renderer/data/group-by-id.ts';
import { oldestFirst } from '../../src/renderer/data/time-order.ts';
import type { Records } from '../frame/records.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { categorias } from '../products/records/categorias.ts';
import { type Produto, produtos } from '../products/records/produtos.ts';
import type { Comanda } from './records/comandas.ts';
import { comandaSettings } from './records/comandas-configuracoes.ts';
import { type ItemComanda, itensComanda } from './records/itens-comanda.ts';
import { type ItemPreparo, itensPreparo } from './records/itens-preparo.ts';
import { mesas } from './records/mesas.ts';
import { preparationSettings } from './records/preparo-configuracoes.ts';

type CompanyNow = Pick<LoggedInCall, 'company' | 'now'>;

/** Gives the stations their work: one unit for each piece of a line. Units that exist already stay as they are. */
export function prepareItems(call: CompanyNow, comanda: Comanda, itens: readonly ItemComanda[]): ItemPreparo[] {
  // With the line's own id as origin, a second call for the same line derives the same unit ids
  // and adds only those that are missing.
  return itens.flatMap((item) => unitsOf(call, comanda, item, item.id));
}

/** Brings the stations up to date with an edited line. What it adds is an order of its own. */
export function prepareEdit(
  call: CompanyNow,
  comanda: Comanda,
  { before, after, lote_pedido_id }: { before: ItemComanda; after: ItemComanda; lote_pedido_id: string },
) {
  const { company } = call;
  // A line that is cancelled by now gets no new units here, and its existing ones aren't touched;
  // stopPreparation cancels those.
  if (after.status === 'cancelado') return { changed: [], ordered: [] };
  const known = company.list(itensPreparo, { where: { comanda_item_id: after.id, excluido: false } });
  const { leaving, changed, added } = editedUnits(known, {
    before: before.quantidade,
    after: after.quantidade,
    observacoes: preparationNotes(after),
  });
  const units = changed.map(({ id, observacoes, quantidade_original }) =>
    company.update(itensPreparo, id, { observacoes, quantidade_original }),
  );
  const stopped = leaving.map(({ id }) => movePreparation(call, id, 'cancelado'));
  // The copy carries only what was added, so the new units are numbered from 1 under
  // `lote_pedido_id`. With the line's id as origin, their ids would meet those of the first units
  // and be filtered out.
  const order = { ...after, quantidade: added, lote_pedido_id };
  const ordered = added > 0 ? unitsOf(call, comanda, order, lote_pedido_id) : [];
  return { changed: [...units, ...stopped], ordered };
}

/** Their ids follow from `origin`: the line, or the order that added to it. */
function unitsOf(call: CompanyNow, comanda: Comanda, item: ItemComanda, origin: string): ItemPreparo[] {
  const { company } = call;
  const produto = item.produto_id ? company.find(produtos, item.produto_id) : undefined;
  // Nothing is made for a line without a known product, for a product that needs no preparation,
  // or while the company keeps its orders from the kitchen.
  if (!produto?.gera_preparo || !comandaSettings(company).enviar_para_cozinha) return [];
  const unit = {
    ...stationWork(call, produto),
    origem: 'comanda',
    canal_snapshot: 'comanda',
    usuario_id: item.usuario_id,
    comanda_item_id: item.id,
    delivery_pedido_id: null,
    delivery_item_id: null,
    lote_pedido_id: item.lote_pedido_id,
    descricao: item.descricao,
    quantidade: 1,
    quantidade_original: item.quantidade,
    observacoes: preparationNotes(item),
    lancado_por_nome: item.lancado_por_nome,
    ...originOf(comanda),
    ...placeOf(company, comanda),
  } as const;

  // Ids are derived, not random: if unitCount gives 3, they stand for 1, 2 and 3 of `origin`.
  // Those already stored are dropped before inserting, so a repeated call returns only the units
  // that it really added.
  const units = Array.from({ length: unitCount(item.quantidade) }, (_, i) => derivePreparationItemId(origin, i + 1))
    .filter((id) => !company.find(itensPreparo, id))
    .map((id) => company.insert(itensPreparo, { ...unit, id }));
  if (units.length > 0) followUnits(company, item.id);
  return units;
}

/**
 * The comanda's id and its label are written together, so a unit that moves to another comanda
 * can't keep the old number.
 */
function originOf({ id, numero }: Comanda) {
  return { comanda_id: id, agrupador_origem: `Comanda #${numero}` };
}

/** The units of a line that stands on another comanda from here on. */
export function movePreparationTo(company: Records, comanda: Comanda, comanda_item_id: string): void {
  // There is no filter on `excluido` here, unlike in the other lists: removed units move along
  // with the line.
  for (const { id } of company.list(itensPreparo, { where: { comanda_item_id } })) {
    company.update(itensPreparo, id, originOf(comanda));
  }
}

/** What was added to a line stands on one of its own from here on, and so do the latest units. */
export function splitPreparation(company: Records, line: ItemComanda, added: ItemComanda): void {
  const units = company.list(itensPreparo, { where: { comanda_item_id: line.id, excluido: false } });
  const wanted = units.filter(({ status_preparo }) => status_preparo !== 'cancelado');
  // `line` must already have its reduced quantity. If unitCount gives 2 for it and four units
  // aren't cancelled, the two oldest stay and the two latest go to `added`.
  const latest = oldestFirst(wanted, ({ solicitado_em }) => solicitado_em).slice(unitCount(line.quantidade));
  for (const { id } of latest) company.update(itensPreparo, id, { comanda_item_id: added.id });
  // Both lines have other units than before, so the status of each is worked out again.
  for (const { id } of [line, added]) followUnits(company, id);
}

/** Whom and where the stations read that a dish goes to. */
function placeOf(company: Records, { mesa_id, cliente_nome }: Comanda) {
  // A comanda without a table, or with one that isn't found, gives null.
  const mesa_numero_snapshot = (mesa_id && company.find(mesas, mesa_id)?.numero) || null;
  return { mesa_numero_snapshot, cliente_nome_snapshot: cliente_nome };
}

/** What isn't handed over yet goes to where the comanda is by now. */
export function redirectPreparation(company: Records, comanda: Comanda): ItemPreparo[] {
  const place = placeOf(company, comanda);
  return company
    .list(itensPreparo, { where: { comanda_id: comanda.id, excluido: false } })
    .filter(({ status_preparo }) => isPreparationOpen(status_preparo))
    .map(({ id }) => company.update(itensPreparo, id, place));
}

/** Where a product is made, and how its station begins with it. */
export function stationWork({ company, now }: CompanyNow, produto: Produto) {
  // An empty destination falls back to the kitchen. The small letters matter, because the next
  // line looks the station up by this key; one without an entry starts as 'pendente'.
  const destino = produto.destino_preparo.toLowerCase() || 'cozinha';
  const starts = preparationSettings(company).iniciar_preparo_automatico[destino];
  const status_preparo: PreparationStatus = starts ? 'preparando' : 'pendente';
  const categoria = produto.categoria_id ? company.find(categorias, produto.categoria_id) : undefined;
  return {
    destino,
    produto_id: produto.id,
    categoria_id: produto.categoria_id,
    categoria_nome_snapshot: categoria?.descricao || null,
    tempo_preparo_minutos: produto.tempo_preparo_minutos,
    status_preparo,
    solicitado_em: now,
    ...preparationStatusTimestamps(status_preparo, {}, now),
  };
}

/** What the stations are told of an order: one message each. */
export function batchesOf(
  company: Records,
  order: Pick<PreparationBatch, 'comanda_id' | 'comanda_numero' | 'origem' | 'numero_pedido'>,
  units: readonly ItemPreparo[],
): PreparationBatch[] {
  const { modo_impressao_pedido } = preparationSettings(company);
  return [...groupById(units, ({ destino }) => destino)].flatMap(([destino, ofStation]) => {
    // Order id, table, guest and waiter are read from the first unit, so `units` should come from
    // a single order.
    const first = ofStation[0];
    if (!first) return [];
    // Units with the same product, description and notes become one line with their quantities
    // added: three equal units of 1 are shown as 3. A different note makes a line of its own,
    // while null and empty notes count as the same, since join writes both as nothing.
    const lines = groupById(ofStation, (unit) => [unit.produto_id, unit.descricao, unit.observacoes].join('|'));
    return {
      lote_pedido_id: String(first.lote_pedido_id),
      destino,
      ...order,
      mesa_numero_snapshot: first.mesa_numero_snapshot,
      cliente_nome_snapshot: first.cliente_nome_snapshot,
      lancado_por_nome: first.lancado_por_nome,
      modo_impressao_pedido,
      itens: [...lines.values()].flatMap((same) =>
        same.slice(0, 1).map((unit) => ({
          id: unit.id,
          produto_id: unit.produto_id,
          categoria_id: unit.categoria_id,
          categoria_nome_snapshot: unit.categoria_nome_snapshot,
          descricao: unit.descricao,
          quantidade: same.reduce((sum, { quantidade }) => sum + quantidade, 0),
          observacoes: unit.observacoes,
          lancado_por_nome: unit.lancado_por_nome,
        })),
      ),
    };
  });
}

/** Moves one unit on, and with it the comanda's line. What is cancelled stays so: a cook's board may be older than that. */
export function movePreparation({ company, now }: CompanyNow, id: string, status: PreparationStatus): ItemPreparo {
  const known = company.get(itensPreparo, id);
  // Returns the stored unit without writing, so the line's status isn't worked out again either.
  if (known.status_preparo === 'cancelado') return known;
  const times = preparationStatusTimestamps(status, known, now);
  const moved = company.update(itensPreparo, id, { status_preparo: status, ...times });
  // Comes after the update, because followUnits reads the units from the records.
  followUnits(company, moved.comanda_item_id);
  return moved;
}

/**
 * Works out a line's status from its current one and those of its units that aren't removed. Units
 * without a comanda line, or whose line is gone, are skipped.
 */
function followUnits(company: Records, comanda_item_id: string | null): void {
  const item = comanda_item_id ? company.find(itensComanda, comanda_item_id) : undefined;
  if (!item) return;
  const units = company.list(itensPreparo, { where: { comanda_item_id: item.id, excluido: false } });
  const statuses = units.map(({ status_preparo }) => status_preparo);
  company.update(itensComanda, item.id, { status: comandaItemStatusOfUnits(item.status, statuses) });
}

/** Nobody has to make what was cancelled. */
export function stopPreparation(call: LoggedInCall, comanda_item_id: string): ItemPreparo[] {
  return call.company
    .list(itensPreparo, { where: { comanda_item_id, excluido: false } })
    .filter(({ status_preparo }) => isPreparationActive(status_preparo))
    .map(({ id }) => movePreparation(call, id, 'cancelado'));
}
