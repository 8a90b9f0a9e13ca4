import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { ComandaItem } from '../../../comandas/comanda-record.ts';
import { preparationNotes } from '../../../comandas/preparation-notes-rules.ts';
import { recalculateComandaTotals } from '../comandas-mesas/comandas-totals.ts';
import { findById, readTableSafe } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import { stoppedUnits } from '../preparo/preparation-items.ts';
import {
  createPreparationItemsForBatch,
  createPreparationItemsForComandaItem,
  planKitchenEdit,
} from '../preparo/preparation-units.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { readComanda } from './comandas.ts';

/** An item that was changed, and with it the kitchen's work. */
export const mirrorComandaItemEdit: AnswerMirror = async (answer) => {
  const { bridge, companyId, response, payload, path } = answer;
  const before = findById(await readTableSafe(bridge, 'itens_comanda', companyId, { id: [response.id] }), response.id);
  const [line] = response.id ? await keepItems(answer, [response]) : [];
  if (!line || !before || !payload.lote_pedido_id) return;
  const comanda = await readComanda(answer, pathId(path));
  const edit = { before: before.quantidade, comanda, lote_pedido_id: String(payload.lote_pedido_id) };
  const kitchen = await planKitchenEdit(bridge, companyId, line, edit);
  await bridge.saveOfflineTables({ companyId, tables: { itens_preparo: kitchen.units } });
  kitchen.print();
};

/** An item that was ordered. */
export const mirrorComandaItem: AnswerMirror = async (answer) => {
  const { bridge, companyId, response } = answer;
  if (!response.id) return;
  const lines = await keepItems(answer, [response]);
  const { lote_pedido_id } = response;
  if (lote_pedido_id) await createPreparationItemsForBatch(bridge, companyId, String(lote_pedido_id), lines);
  else for (const line of lines) await createPreparationItemsForComandaItem(bridge, companyId, line);
};

export const mirrorComandaItemBatch: AnswerMirror = async (answer) => {
  const { bridge, companyId, response } = answer;
  if (!Array.isArray(response.itens) || response.itens.length === 0) return;
  const lines = await keepItems(answer, response.itens);
  const { lote_pedido_id } = response;
  if (lote_pedido_id) await createPreparationItemsForBatch(bridge, companyId, String(lote_pedido_id), lines);
};

export const mirrorComandaItemCancel: AnswerMirror = async (answer) => {
  const { bridge, companyId, payload, path } = answer;
  const itemId = pathId(path, 3);
  const item = findById(await readTableSafe(bridge, 'itens_comanda', companyId, { id: [itemId] }), itemId);
  if (!item) return;
  const cancelled = {
    ...item,
    status: 'cancelado',
    motivo_cancelamento: payload.motivo_cancelamento ?? item.motivo_cancelamento ?? null,
    atualizado_em: new Date().toISOString(),
  };
  const itens_preparo = await stoppedUnits(bridge, companyId, { comanda_item_id: [itemId] });
  await bridge.saveOfflineTables({ companyId, tables: { itens_comanda: [cancelled], itens_preparo } });
  await recountComanda(answer);
};

interface AnsweredItem extends OfflineRow, Partial<Pick<ComandaItem, 'observacoes' | 'componentes'>> {}

/** Answers them as the kitchen reads them. */
async function keepItems(answer: MirroredAnswer, answered: readonly AnsweredItem[]): Promise<OfflineRow[]> {
  const { bridge, companyId, path } = answer;
  const items = answered.map(
    ({ comanda: _, ...item }): AnsweredItem => ({ ...item, comanda_id: item.comanda_id ?? pathId(path) }),
  );
  await bridge.saveOfflineTables({ companyId, tables: { itens_comanda: items } });
  await recountComanda(answer);
  return items.map((item) => ({ ...item, observacoes: preparationNotes(item) }));
}

async function recountComanda(answer: MirroredAnswer): Promise<void> {
  const { bridge, companyId, path } = answer;
  const comanda = await readComanda(answer, pathId(path));
  if (!comanda) return;
  const items = await readTableSafe(bridge, 'itens_comanda', companyId, { comanda_id: [comanda.id] });
  await bridge.saveOfflineTables({ companyId, tables: { comandas: [recalculateComandaTotals(comanda, items)] } });
}
