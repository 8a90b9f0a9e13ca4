import { finiteNumber } from '../../numbers.ts';
import { idText, rowsById } from '../local-rows.ts';

/** The fields of a listed product that have changed, a whole new product, or the mark that one has left the list. */
export type ProductChange = Readonly<Record<string, unknown>> & { id?: unknown; unlisted?: boolean };

export interface ProductList {
  data: readonly Readonly<Record<string, unknown>>[];
  total?: unknown;
}

export function isProductList(model: unknown): model is ProductList {
  return Array.isArray((model as Partial<ProductList> | null)?.data);
}

/** A changed product keeps its place, and the newest comes first. */
export function withChanges(list: ProductList, changes: readonly ProductChange[]): ProductList {
  const waiting = rowsById(changes);
  const kept = [];
  for (const product of list.data) {
    const id = idText(product.id);
    const change = waiting.get(id);
    waiting.delete(id);
    if (!change?.unlisted) kept.push(change ? { ...product, ...change } : product);
  }
  const added = [...waiting.values()].filter(({ unlisted }) => !unlisted).reverse();
  const data = [...added, ...kept];
  const total = finiteNumber(list.total, list.data.length) + data.length - list.data.length;
  return { ...list, data, total: Math.max(0, total) };
}

/** One change for each product, which does what the earlier and the later ones do. */
export function joinChanges(earlier: readonly ProductChange[], later: readonly ProductChange[]): ProductChange[] {
  const joined = rowsById(earlier);
  for (const change of later) {
    const before = joined.get(idText(change.id));
    joined.set(idText(change.id), change.unlisted || before?.unlisted ? change : { ...before, ...change });
  }
  return [...joined.values()];
}
