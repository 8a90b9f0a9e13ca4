import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import { stockStatus } from '../../../products/product-status-rules.ts';
import { finiteNumber } from '../../numbers.ts';
import { findById, idText } from '../local-rows.ts';
import { listOf } from '../read-model-paging.ts';
import { changeListedProducts, productList, readReadModel } from '../read-models.ts';

// The stored product list, from which search, barcode reader and product screens read. Without a list nothing happens here.

type Product = Readonly<Record<string, unknown>>;

export async function findListedProduct(
  bridge: TolvarinBridge,
  companyId: string,
  productId: string,
): Promise<Product | undefined> {
  return findById(listOf(await readReadModel(bridge, companyId, productList)), productId);
}

/** Shows a product as it is now: in its place, or first when it is new. */
export function listProduct(bridge: TolvarinBridge, companyId: string, product: Product): Promise<void> {
  return changeListedProducts(bridge, companyId, () => [product]);
}

export function unlistProduct(bridge: TolvarinBridge, companyId: string, productId: string): Promise<void> {
  return changeListedProducts(bridge, companyId, () => [{ id: productId, unlisted: true }]);
}

interface SoldItem {
  produto_id?: unknown;
  quantidade?: unknown;
}

/** Takes what was sold off the stock that the list shows. The sale stands: nobody waits for this, and it can't fail the sale. */
export function lowerListedStock(bridge: TolvarinBridge, companyId: string, items: readonly SoldItem[]): void {
  const sold = new Map<string, number>();
  for (const { produto_id, quantidade } of items) {
    const id = idText(produto_id);
    if (id) sold.set(id, (sold.get(id) ?? 0) + finiteNumber(quantidade));
  }
  if (sold.size === 0) return;
  const atualizado_em = new Date().toISOString();
  const withoutSold = (product: Product): Product[] => {
    const quantity = sold.get(idText(product.id));
    if (!quantity) return [];
    // Weighed quantities are fractions, whose differences leave a trace in the last digits.
    const estoque = Number((finiteNumber(product.estoque) - quantity).toFixed(6));
    return [{ id: product.id, estoque, status_estoque: stockStatus(estoque, product.estoque_minimo), atualizado_em }];
  };
  changeListedProducts(bridge, companyId, ({ data }) => data.flatMap(withoutSold)).catch((error) =>
    console.warn('[DesktopOffline] Falha ao atualizar o estoque na lista de produtos', error),
  );
}
