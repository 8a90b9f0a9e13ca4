import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { changeListedProducts } from '../read-models.ts';
import type { MirroredAnswer } from './answer-mirror.ts';

/** For answers that are no product but change some: the fields that `changeOf` gives go to the list and to the table. */
export async function changeProducts(
  { bridge, companyId }: MirroredAnswer,
  changeOf: (product: OfflineRow) => OfflineRow | false,
): Promise<void> {
  let produtos: OfflineRow[] = [];
  await changeListedProducts(bridge, companyId, ({ data }) => {
    produtos = data.flatMap((product) => {
      const change = changeOf(product);
      return change ? [{ ...change, id: product.id }] : [];
    });
    return produtos;
  });
  if (produtos.length > 0) await bridge.saveOfflineTables({ companyId, tables: { produtos } });
}
