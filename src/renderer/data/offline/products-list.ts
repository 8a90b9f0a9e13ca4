import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { stockStatus } from '../../products/product-status.ts';
import { finiteNumber } from '../numbers.ts';
import { findById, idText, sameId } from './local-rows.ts';
import { listOf } from './read-model-paging.ts';
import { changeReadModel, productList, readReadModel } from './read-models.ts';

// The stored product list, from which search, barcode reader and product screens read. Without a list nothing happens here.

type Product = Readonly<Record<string, unknown>>;

/** The list with its products and their number; its other fields stay as they are. */
interface ProductList {
  data: readonly Product[];
  total?: unknown;
}

export async function findListedProduct(
  bridge: TolvarinBridge,
  companyId: string,
  productId: string,
): Promise<Product | undefined> {
  return findById(listOf(await readReadModel(bridge, companyId, productList)), productId);
}

/** Shows a product as it is now: in its place, or first when it is new. */
export function listProduct(bridge: TolvarinBridge, companyId: string, product: Product): Promise<void> {
  return changeProductList(bridge, companyId, (list) => {
    const isListed = list.data.some(({ id }) => sameId(id, product.id));
    if (!isListed) return { ...list, data: [product, ...list.data], total: totalOf(list) + 1 };
    const data = list.data.map((entry) => (sameId(entry.id, product.id) ? { ...entry, ...product } : entry));
    return { ...list, data, total: totalOf(list) };
  });
}

export function unlistProduct(bridge: TolvarinBridge, companyId: string, productId: string): Promise<void> {
  return changeProductList(bridge, companyId, (list) => {
    const data = list.data.filter(({ id }) => !sameId(id, productId));
    if (data.length === list.data.length) return list;
    return { ...list, data, total: Math.max(0, totalOf(list) - 1) };
  });
}

interface SoldItem {
  produto_id?: unknown;
  quantidade?: unknown;
}

/** Takes what was sold off the stock that the list shows. Lines without a product don't matter. */
export function lowerListedStock(bridge: TolvarinBridge, companyId: string, items: readonly SoldItem[]): Promise<void> {
  const sold = new Map<string, number>();
  for (const { produto_id, quantidade } of items) {
    const id = idText(produto_id);
    if (id) sold.set(id, (sold.get(id) ?? 0) + finiteNumber(quantidade));
  }
  const atualizado_em = new Date().toISOString();
  const withoutSold = (product: Product): Product => {
    const quantity = sold.get(idText(product.id));
    if (!quantity) return product;
    // Weighed quantities are fractions, whose differences leave a trace in the last digits.
    const estoque = Number((finiteNumber(product.estoque) - quantity).toFixed(6));
    return { ...product, estoque, status_estoque: stockStatus(estoque, product.estoque_minimo), atualizado_em };
  };
  const lowered = (list: ProductList) =>
    list.data.some(({ id }) => sold.has(idText(id))) ? { ...list, data: list.data.map(withoutSold) } : list;
  return changeProductList(bridge, companyId, lowered, AFTER_THE_SALE_MS);
}

/** Until then the counter has shown the sale as finished. */
const AFTER_THE_SALE_MS = 500;

function changeProductList(
  bridge: TolvarinBridge,
  companyId: string,
  change: (list: ProductList) => ProductList,
  storeAfterMs = 0,
): Promise<void> {
  const changeModel = (model: unknown) => {
    const list = model as Partial<ProductList> | null;
    return Array.isArray(list?.data) ? change(list as ProductList) : model;
  };
  return changeReadModel(bridge, companyId, productList, changeModel, storeAfterMs);
}

function totalOf({ data, total }: ProductList): number {
  return finiteNumber(total, data.length);
}
