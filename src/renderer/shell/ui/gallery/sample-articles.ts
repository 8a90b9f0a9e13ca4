/*
 * Keeps 248 made-up articles in memory and answers for them as a server would, after a short wait.
 * A query filters the whole list first and then cuts out one page, and a deletion replaces the
 * list, so the next fetch sees it.
 */
import { queryOptions } from '@tanstack/react-query';

export interface Article {
  id: number;
  nome: string;
  categoria: string;
  fornecedor: string | null;
  codigo: string | null;
  centavos: number;
  estoque: number;
  isLow: boolean;
}

interface ArticleFilter {
  search: string;
  categoria: string;
  fornecedor: string;
  status: string;
}

export const ARTICLES_PER_PAGE = 30;
export const CATEGORIES = ['Bebidas', 'Mercearia', 'Padaria'];
export const SUPPLIERS = ['Distribuidora Serrana', 'Torrefação do Vale'];

/**
 * Starts each list key, so naming it alone reaches all filters and pages.
 */
export const articlesKey = ['sample-articles'];

/** Plays the server of the sample list. A search for "erro" fails. */
export const articlesQuery = (filter: ArticleFilter, page: number) =>
  queryOptions({
    queryKey: [...articlesKey, filter, page],
    async queryFn() {
      await travel();
      if (filter.search === 'erro') throw new Error('Sem resposta.');
      const found = articles.filter((article) => matches(article, filter));
      // Pages count from 1: page 2 is slice(30, 60). The total is taken before the cut.
      return { data: found.slice((page - 1) * ARTICLES_PER_PAGE, page * ARTICLES_PER_PAGE), total: found.length };
    },
  });

/** The third article refuses to go. */
export async function deleteArticle(id: number): Promise<void> {
  await travel();
  if (id === 3) throw new Error('Este produto faz parte de um combo.');
  articles = articles.filter((article) => article.id !== id);
}

const travel = () => new Promise((arrive) => setTimeout(arrive, 250));

/**
 * All four conditions must hold. An empty search matches any name.
 */
function matches(article: Article, { search, categoria, fornecedor, status }: ArticleFilter): boolean {
  return (
    article.nome.toLowerCase().includes(search.toLowerCase()) &&
    (categoria === 'all' || categoria === article.categoria) &&
    (fornecedor === 'all' || fornecedor === article.fornecedor) &&
    (status === 'all' || article.isLow)
  );
}

const names = ['Água mineral com gás', 'Café torrado em grãos', 'Pão de fermentação natural'];

let articles = Array.from({ length: 248 }, (_, index): Article => {
  // Spreads the stock over 0 to 149 the same way on each load. Index 3 gives 159 % 150 = 9, the
  // first article below 10 and so low.
  const estoque = (index * 37 + 48) % 150;
  return {
    id: index + 1,
    nome: `${names[index % 3]} ${200 + index * 5} ${index % 3 ? 'g' : 'ml'}`,
    categoria: CATEGORIES[index % 3] ?? '',
    fornecedor: SUPPLIERS[index % 3] ?? null,
    codigo: index % 3 === 2 ? null : String(7891000100103 + index * 1371),
    centavos: 350 + ((index * 29) % 90) * 45,
    estoque,
    isLow: estoque < 10,
  };
});
