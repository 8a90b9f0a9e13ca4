import { searchKey } from '../../../data/search-text.ts';
import type { CardapioPublicoProduto } from '../mesa-publica-record.ts';

export const ALL_CATEGORIES = 'todos';

type Products = readonly CardapioPublicoProduto[];

export function menuCategories(produtos: Products): string[] {
  return [...new Set(produtos.map(({ categoria }) => categoria))];
}

/** The products that pass filter and search, under their categories, both in the menu's order. */
export function menuSections(produtos: Products, category: string, search: string) {
  const wanted = searchKey(search);
  const found = produtos.filter(({ nome, descricao, categoria }) =>
    searchKey(`${nome} ${descricao ?? ''} ${categoria}`).includes(wanted),
  );
  return menuCategories(produtos)
    .filter((name) => category === ALL_CATEGORIES || category === name)
    .map((name) => ({ name, produtos: found.filter(({ categoria }) => categoria === name) }))
    .filter((section) => section.produtos.length > 0);
}
