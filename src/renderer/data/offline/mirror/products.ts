/*
 * Carries the server's product answers into the local `produtos` table and then into the stored
 * product list, so that both show the same. Each path writes the table before it touches the list.
 * Single products go through `listProduct` and `unlistProduct`, while a batch goes through
 * `keepProducts`, which swaps entries in place.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { idText, rowsById } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import { listProduct, unlistProduct } from '../produtos/products-list.ts';
import { changeReadModel, productList } from '../read-models.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { mirrorDeletion } from './records.ts';

export const mirrorProduct: AnswerMirror = async ({ bridge, companyId, response }) => {
  if (!response.id) return;
  await bridge.saveOfflineTables({ companyId, tables: { produtos: [response] } });
  await listProduct(bridge, companyId, response);
};

export const mirrorProductDeletion: AnswerMirror = async (answer) => {
  await mirrorDeletion('produtos')(answer);
  await unlistProduct(answer.bridge, answer.companyId, pathId(answer.path));
};

/** New prices, or the old ones again. */
export const mirrorBulkPriceChange: AnswerMirror = (answer) =>
  keepProducts(answer, Array.isArray(answer.response.produtos) ? answer.response.produtos : []);

/** Takes the server's copies of products that the station knows. */
export async function keepProducts({ bridge, companyId }: MirroredAnswer, listed: OfflineRow[]): Promise<void> {
  // Rows without an id can't be matched to a stored product, so they are dropped; if none remain,
  // neither table nor list is written.
  const produtos = listed.filter(({ id }) => id);
  if (produtos.length === 0) return;
  await bridge.saveOfflineTables({ companyId, tables: { produtos } });
  await replaceListed(bridge, companyId, produtos);
}

/**
 * Swaps only entries that the list holds already. With 1, 2 and 3 listed and an answer for 2 and
 * 9, entry 2 is replaced and 9 stays out of the list, though the table has it.
 */
function replaceListed(bridge: TolvarinBridge, companyId: string, produtos: readonly OfflineRow[]): Promise<void> {
  const changed = rowsById(produtos);
  return changeReadModel(bridge, companyId, productList, (model) => {
    const list = model as { data?: unknown } | null;
    // Without a stored list the model goes back unchanged, as a list built from a partial batch
    // would pass for the whole one.
    if (!Array.isArray(list?.data)) return model;
    return { ...list, data: list.data.map((entry: OfflineRow) => changed.get(idText(entry.id)) ?? entry) };
  });
}
