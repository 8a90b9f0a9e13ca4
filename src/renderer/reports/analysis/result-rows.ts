/*
 * Prepares result and customer rows for display by merging, searching, sorting, ranking and
 * paging. The functions keep no state and leave the arrays they receive unchanged.
 */
import { matchesSearch } from '../../data/search-text.ts';
import type { ResultadoCliente, ResultadoItem } from '../dashboard-record.ts';

export type ResultSortKey = 'quantidade' | 'receita' | 'lucro' | 'margem';

export interface ResultSort {
  key: ResultSortKey;
  direction: 'asc' | 'desc';
}

/** One row for each product or service. A row that came alone keeps the server's profit and margin. */
export function mergeResults(rows: readonly ResultadoItem[]): ResultadoItem[] {
  // A Map keeps insertion order, so a merged row stays where its key first appeared.
  const merged = new Map<string, ResultadoItem>();
  for (const row of rows) {
    // Rows without an id are matched by name.
    const key = String(row.id || row.nome);
    const known = merged.get(key);
    merged.set(key, known ? added(known, row) : row);
  }
  return [...merged.values()];
}

/**
 * The margin comes from the sums, not from averaging: revenue 100 and 300 with costs 60 and 140
 * give profit 200 on 400, so 50%.
 */
function added(known: ResultadoItem, row: ResultadoItem): ResultadoItem {
  const receita = known.receita + row.receita;
  const custo = known.custo + row.custo;
  const lucro = receita - custo;
  const margem = receita > 0 ? (lucro / receita) * 100 : 0;
  return { ...known, quantidade: known.quantidade + row.quantidade, receita, custo, lucro, margem };
}

export function searchRows<Row extends { nome: string }>(rows: readonly Row[], search: string): readonly Row[] {
  // A blank search returns the same array, not a copy.
  return search.trim() ? rows.filter(({ nome }) => matchesSearch(search, nome)) : rows;
}

export function sortResults(rows: readonly ResultadoItem[], { key, direction }: ResultSort): ResultadoItem[] {
  const sign = direction === 'asc' ? 1 : -1;
  return rows.toSorted((one, other) => sign * (one[key] - other[key]));
}

/** The same heading again turns the order round. */
export function nextSort(sort: ResultSort, key: ResultSortKey): ResultSort {
  // A newly chosen column starts with the highest values.
  return { key, direction: sort.key === key && sort.direction === 'desc' ? 'asc' : 'desc' };
}

/**
 * Places are numbered after the search, so they count within the matches.
 */
export function rankCustomers(rows: readonly ResultadoCliente[], search: string) {
  return searchRows(rows, search)
    .toSorted((one, other) => other.total - one.total)
    .map((row, place) => ({ ...row, place: place + 1 }));
}

/** The first page, the last and those beside the current one; null where some are left out. */
export function resultPages(pageCount: number, page: number): (number | null)[] {
  // The Set drops repeats: page 1 of 1 leaves just 1.
  const shown = [...new Set([1, page - 1, page, page + 1, pageCount])]
    .filter((number) => number >= 1 && number <= pageCount)
    .sort((one, other) => one - other);
  // Page 5 of 10 gives 1, null, 4, 5, 6, null, 10.
  return shown.flatMap((number, place) =>
    place > 0 && number - Number(shown[place - 1]) > 1 ? [null, number] : number,
  );
}
