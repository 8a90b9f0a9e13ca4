import { keepPreviousData, useQuery, useQueryClient } from '@tanstack/react-query';
import { stationPatienceMs } from '../../data/request-limits.ts';
import type { Categoria } from '../../products/cadastros-record.ts';
import { categoriasQuery } from '../../products/categorias.ts';
import type { Produto } from '../../products/produto-record.ts';
import { produtosQuery } from '../../products/produtos.ts';
import { useDebounced } from '../../shell/use-debounced.ts';
import { typedNamesFirst } from '../search/search-rows.ts';

export const ALL_CATEGORIES = 'todos';

/** Shown before anything is typed. */
export const FIRST_PRODUCTS = 20;

/** The products for a text and a category. The earlier ones stay while the next are on their way. */
export function usePickerResults(text: string, categoryId: string) {
  const client = useQueryClient();
  const categories = inMenuOrder(useQuery(categoriasQuery('produto')).data ?? []);
  const category = categories.find(({ id }) => id === categoryId);
  const search = text.trim();
  const rested = useDebounced(search, 150);
  const list = useQuery({ ...productsOf(rested, category), placeholderData: keepPreviousData });

  const found = inCategory(typedNamesFirst(list.data?.data ?? [], rested), category);
  const shown = rested ? found : found.slice(0, FIRST_PRODUCTS);
  const isCurrent = rested === search && list.isSuccess && !list.isPlaceholderData;

  return {
    categories,
    shown,
    foundCount: found.length,
    isLoading: list.isFetching || rested !== search,
    retry: list.isError && !list.data ? () => void list.refetch() : null,
    /** For a key that is quicker than the list: what it is about to show. */
    async current(): Promise<Produto[]> {
      if (isCurrent) return shown;
      const answer = await client.fetchQuery(productsOf(search, category)).catch(() => null);
      return inCategory(typedNamesFirst(answer?.data ?? [], search), category);
    },
  };
}

/** The server narrows by category too: in a large shop the first page holds little of any one. */
function productsOf(search: string, category: Categoria | undefined) {
  const filters = category && { categoria_id: category.id };
  return { ...produtosQuery(search, 1, 200, filters, stationPatienceMs()), retry: false };
}

function inCategory(products: Produto[], category: Categoria | undefined): Produto[] {
  if (!category) return products;
  return products.filter(
    ({ categoria_id, categoria }) => String(categoria_id) === category.id || categoria === category.descricao,
  );
}

function inMenuOrder(categories: readonly Categoria[]): Categoria[] {
  const place = ({ ordem_delivery }: Categoria) => ordem_delivery ?? Number.MAX_SAFE_INTEGER;
  return categories
    .filter(({ descricao }) => descricao)
    .sort((one, other) => place(one) - place(other) || one.descricao.localeCompare(other.descricao, 'pt-BR'));
}
