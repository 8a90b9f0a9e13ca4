import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { editedUnits, unitCount } from '../../../comandas/edited-line-rules.ts';
import { derivePreparationItemId } from '../../../comandas/preparation-unit-id-rules.ts';
import {
  type PreparationBatchLine,
  type PreparationItem,
  type PreparationSettings,
  preparationStatusTimestamps,
} from '../../../comandas/preparo-record.ts';
import { groupById } from '../../group-by-id.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { findById, idText, isDeleted, isOff, isSet, readTableSafe, rowsById, sameId } from '../local-rows.ts';
import { unitInStatus } from './preparation-items.ts';
import { printNewBatch, printNewUnits } from './preparation-printing.ts';
import { readPreparationSettings } from './preparation-settings.ts';

/** A line of a comanda, as it is stored or as the server answers it. Its `observacoes` name the chosen options too. */
export type OrderedLine = Fields<
  'id' | 'comanda_id' | 'produto_id' | 'descricao' | 'quantidade' | 'observacoes' | 'usuario_id' | 'lancado_por_nome'
>;
export type OrderingComanda = Fields<'numero' | 'cliente_nome' | 'mesa_id'>;
type Fields<Name extends string> = { readonly [Field in Name]?: unknown };

/** The units of ordered lines that the kitchen doesn't have yet. */
export interface KitchenOrder {
  units: PreparationItem[];
  /** Has their tickets printed, once the units are saved. */
  print(): void;
}

/**
 * The lines of one order (`lote_pedido_id`) make one print job for each station, other lines one each.
 * Units are never queued: the server makes the same ones when it hears of the line.
 */
export async function planKitchenOrder(
  bridge: TolvarinBridge,
  companyId: string,
  lines: readonly OrderedLine[],
  { comanda, lote_pedido_id }: { comanda?: OrderingComanda | null; lote_pedido_id?: string },
): Promise<KitchenOrder> {
  const kitchen = await readKitchen(bridge, companyId, lines, comanda);
  if (!kitchen) return { units: [], print: () => undefined };

  const ordered = lines.map((line) => ({
    line,
    units: newUnits(kitchen, line, { ids: unitIds(line), lote_pedido_id }),
  }));
  const units = ordered.flatMap((ofLine) => ofLine.units);
  const print = () => {
    if (lote_pedido_id) printBatch(kitchen, lote_pedido_id, units);
    else for (const ofLine of ordered) printLine(kitchen, ofLine.line, ofLine.units);
  };
  return { units, print };
}

/** What an edited line changes in the kitchen. The units that a higher quantity adds are an order of their own. */
export async function planKitchenEdit(
  bridge: TolvarinBridge,
  companyId: string,
  line: OrderedLine,
  { before, comanda, lote_pedido_id }: { before: unknown; comanda?: OrderingComanda | null; lote_pedido_id: string },
): Promise<KitchenOrder> {
  const kitchen = await readKitchen(bridge, companyId, [line], comanda);
  if (!kitchen) return { units: [], print: () => undefined };

  const known = kitchen.itensPreparo.filter((item) => isUnitOf(item, line)) as unknown[] as PreparationItem[];
  const edit = { before, after: line.quantidade, observacoes: textOrNull(line.observacoes) };
  const { leaving, changed, added } = editedUnits(known, edit);
  const ids = Array.from({ length: added }, (_, i) => derivePreparationItemId(lote_pedido_id, i + 1));
  const ordered = newUnits(kitchen, line, { ids, lote_pedido_id });
  return {
    units: [...changed, ...leaving.map((unit) => unitInStatus(unit, 'cancelado')), ...ordered],
    print: () => printBatch(kitchen, lote_pedido_id, ordered),
  };
}

/** Gives the kitchen the units of a line that it doesn't have yet, and has their ticket printed; null when there are none. */
export async function createPreparationItemsForComandaItem(
  bridge: TolvarinBridge,
  companyId: string,
  line: OrderedLine,
  comanda?: OrderingComanda | null,
): Promise<PreparationItem[] | null> {
  return giveToKitchen(bridge, companyId, await planKitchenOrder(bridge, companyId, [line], { comanda }));
}

/** The same for all lines of one order. */
export async function createPreparationItemsForBatch(
  bridge: TolvarinBridge,
  companyId: string,
  lote_pedido_id: string,
  lines: readonly OrderedLine[],
  comanda?: OrderingComanda | null,
): Promise<PreparationItem[] | null> {
  const order = await planKitchenOrder(bridge, companyId, lines, { comanda, lote_pedido_id });
  return giveToKitchen(bridge, companyId, order);
}

async function giveToKitchen(
  bridge: TolvarinBridge,
  companyId: string,
  { units, print }: KitchenOrder,
): Promise<PreparationItem[] | null> {
  if (units.length === 0) return null;
  await bridge.saveOfflineTables({ companyId, tables: { itens_preparo: units } });
  print();
  return units;
}

function printLine({ comanda_numero }: Kitchen, line: OrderedLine, [first]: readonly PreparationItem[]): void {
  const ids = unitIds(line);
  if (first) printNewUnits({ ...first, ids, quantidade: ids.length, comanda_numero });
}

function printBatch(kitchen: Kitchen, lote_pedido_id: string, units: readonly PreparationItem[]): void {
  const [first] = units;
  if (!first) return;
  const { comanda_id, mesa_numero_snapshot, cliente_nome_snapshot } = first;
  for (const [destino, ofStation] of groupById(units, (unit) => unit.destino)) {
    printNewBatch({
      lote_pedido_id,
      destino,
      comanda_id,
      comanda_numero: kitchen.comanda_numero,
      mesa_numero_snapshot,
      cliente_nome_snapshot,
      lancado_por_nome: ofStation.find(({ lancado_por_nome }) => lancado_por_nome)?.lancado_por_nome ?? null,
      modo_impressao_pedido: kitchen.settings.modo_impressao_pedido,
      itens: ticketLines(ofStation),
    });
  }
}

/** What the units of an order are made from. */
interface Kitchen {
  settings: PreparationSettings;
  produtoById: Map<string, OfflineRow>;
  categorias: OfflineRow[];
  itensPreparo: OfflineRow[];
  comanda_numero: string | null;
  /** The same on all units. */
  shared: Pick<PreparationItem, 'empresa_id' | 'agrupador_origem' | 'cliente_nome_snapshot' | 'mesa_numero_snapshot'>;
}

/** Null when orders don't go to the kitchen. */
async function readKitchen(
  bridge: TolvarinBridge,
  companyId: string,
  lines: readonly OrderedLine[],
  knownComanda: OrderingComanda | null | undefined,
): Promise<Kitchen | null> {
  const read = (table: string, where?: Record<string, unknown[]>) => readTableSafe(bridge, table, companyId, where);
  const [rules] = await read('comandas_configuracoes');
  if (isOff(rules?.enviar_para_cozinha) || !lines.some(({ produto_id }) => produto_id)) return null;

  const [settings, produtos, categorias, itensPreparo, comandas, mesas] = await Promise.all([
    readPreparationSettings(bridge, companyId),
    read('produtos', { id: lines.map(({ produto_id }) => produto_id) }),
    read('categorias'),
    read('itens_preparo', { comanda_item_id: lines.map(({ id }) => id) }),
    knownComanda ? [] : read('comandas', { id: [lines[0]?.comanda_id] }),
    read('mesas'),
  ]);
  const comanda: OrderingComanda | undefined = knownComanda ?? findById(comandas, lines[0]?.comanda_id);
  const comanda_numero = textOrNull(comanda?.numero);
  return {
    settings,
    produtoById: rowsById(produtos),
    categorias,
    itensPreparo,
    comanda_numero,
    shared: {
      empresa_id: companyId,
      agrupador_origem: comanda_numero && `Comanda #${comanda_numero}`,
      cliente_nome_snapshot: textOrNull(comanda?.cliente_nome),
      mesa_numero_snapshot: textOrNull(findById(mesas, comanda?.mesa_id)?.numero),
    },
  };
}

/** A unit that the kitchen has already stays as far as it is. */
function newUnits(
  kitchen: Kitchen,
  line: OrderedLine,
  { ids, lote_pedido_id }: { ids: readonly string[]; lote_pedido_id?: string },
): PreparationItem[] {
  const produto = kitchen.produtoById.get(idText(line.produto_id));
  if (!line.id || !produto || !isSet(produto.gera_preparo)) return [];

  const known = new Set(kitchen.itensPreparo.filter((item) => isUnitOf(item, line)).map(({ id }) => id));
  const destino = idText(produto.destino_preparo).toLowerCase() || 'cozinha';
  const status_preparo = kitchen.settings.iniciar_preparo_automatico[destino] ? 'preparando' : 'pendente';
  const now = new Date().toISOString();
  return ids
    .filter((id) => !known.has(id))
    .map((id) => ({
      id,
      ...kitchen.shared,
      usuario_id: idText(line.usuario_id) || getSessionIdentity().usuarioId || null,
      origem: 'comanda',
      canal_snapshot: 'comanda',
      destino,
      comanda_id: textOrNull(line.comanda_id),
      comanda_item_id: idText(line.id),
      delivery_pedido_id: null,
      delivery_item_id: null,
      produto_id: idText(line.produto_id),
      descricao: (idText(line.descricao) || idText(produto.nome) || 'Item').trim(),
      quantidade: 1,
      observacoes: textOrNull(line.observacoes),
      lancado_por_nome: textOrNull(line.lancado_por_nome),
      status_preparo,
      ...preparationStatusTimestamps(status_preparo, {}, now),
      solicitado_em: now,
      criado_em: now,
      atualizado_em: now,
      excluido: false,
      ...(lote_pedido_id && { lote_pedido_id, ...categoriaOf(produto, kitchen.categorias) }),
    }));
}

function unitIds({ id, quantidade }: OrderedLine): string[] {
  return Array.from({ length: unitCount(quantidade) }, (_, i) => derivePreparationItemId(idText(id), i + 1));
}

function isUnitOf(item: OfflineRow, line: OrderedLine): boolean {
  return item.origem === 'comanda' && sameId(item.comanda_item_id, line.id) && !isDeleted(item);
}

function categoriaOf({ categoria_id }: OfflineRow, categorias: readonly OfflineRow[]) {
  return {
    categoria_id: textOrNull(categoria_id),
    categoria_nome_snapshot: textOrNull(findById(categorias, categoria_id)?.descricao),
  };
}

/** Equal units make one line on the ticket. */
function ticketLines(units: readonly PreparationItem[]): PreparationBatchLine[] {
  const equal = groupById(units, (unit) => JSON.stringify([unit.produto_id, unit.descricao, unit.observacoes]));
  return [...equal.values()].flatMap(([first, ...others]) => {
    if (!first) return [];
    const { id, produto_id, categoria_id, categoria_nome_snapshot, descricao, observacoes, lancado_por_nome } = first;
    const quantidade = 1 + others.length;
    return {
      id,
      produto_id,
      categoria_id,
      categoria_nome_snapshot,
      descricao,
      quantidade,
      observacoes,
      lancado_por_nome,
    };
  });
}

function textOrNull(value: unknown): string | null {
  return idText(value) || null;
}
