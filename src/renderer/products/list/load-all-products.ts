import type { Produto, ProdutoFiltros } from '../produto-record.ts';
import { listarProdutosPaginado } from '../produtos.ts';

const PER_REQUEST = 200;

/** Every product of a search, each once: one that is entered meanwhile pushes another onto the next page. */
export async function loadAllProducts(
  search: string,
  filtros: ProdutoFiltros,
  { signal, most = Number.POSITIVE_INFINITY }: { signal?: AbortSignal; most?: number } = {},
): Promise<Produto[]> {
  const byId = new Map<string, Produto>();
  for (let page = 1, pageCount = 1; page <= pageCount; page++) {
    signal?.throwIfAborted();
    const { data, total } = await listarProdutosPaginado(search, page, PER_REQUEST, filtros);
    for (const product of data) byId.set(product.id, product);
    pageCount = Math.ceil(Math.min(total, most) / PER_REQUEST);
  }
  return withinPromotionFilter([...byId.values()], filtros);
}

/** The server's list may hold products whose promotion isn't running. */
export function withinPromotionFilter(products: Produto[], { status }: ProdutoFiltros): Produto[] {
  return status === 'em_promocao' ? products.filter(({ promocao }) => promocao) : products;
}
