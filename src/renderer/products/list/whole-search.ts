import type { WholeSearch } from '../../stock/bulk-price/use-bulk-price.ts';
import { loadAllProducts } from './load-all-products.ts';
import type { ProductList } from './use-product-list.ts';

const MOST_PRODUCTS = 6000;

/** Offered to whoever has selected a whole page of a search that has more. */
export function wholeSearch({ selection, shown = [], paging, search, filtros }: ProductList): WholeSearch | undefined {
  const listedCount = shown.length - selection.unlisted.length;
  const hasMore = listedCount > 0 && paging.total > listedCount;
  if (!hasMore || selection.coverage !== true || filtros.status === 'em_promocao') return undefined;

  async function carregar() {
    const found = await loadAllProducts(search, filtros, { most: MOST_PRODUCTS });
    return [...new Map([...selection.rows, ...found].map((product) => [product.id, product])).values()];
  }
  return { total: paging.total, carregar };
}
