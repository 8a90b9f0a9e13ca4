import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { searchKey } from '../../data/search-text.ts';
import { useDebounced } from '../../shell/use-debounced.ts';
import type { Article } from '../cart/cart-item-record.ts';
import type { SearchBox } from './search-box.ts';
import { FIRST_ROWS, rowsCoded, searchRowsQuery, searchTerm } from './search-rows.ts';

interface ListedRows {
  rows: readonly Article[];
  /** Set when the search failed. */
  retry: (() => void) | null;
}

/** What the search box lists now. */
export function useListedRows({ text, listing }: SearchBox): ListedRows {
  const wanted = listing === 'code' ? text : searchTerm(text);
  const rested = useDebounced(wanted, 150);
  const term = listing === 'typed' ? rested : wanted;
  const isListing = listing === 'all' || (listing !== 'none' && wanted !== '' && term !== '');
  const { data, isError, refetch } = useQuery({
    ...searchRowsQuery(term),
    enabled: isListing,
    placeholderData: keepPreviousData,
  });

  if (!isListing) return { rows: [], retry: null };
  if (!data) return { rows: [], retry: isError ? () => void refetch() : null };
  if (listing === 'all') return { rows: data.term === '' ? data.rows.slice(0, FIRST_ROWS) : [], retry: null };
  if (listing === 'code') return { rows: rowsCoded(data.rows, text), retry: null };
  if (data.term === wanted) return { rows: data.rows, retry: null };
  // While the rows of "arroz" are on their way, those of "arr" stay that match it too; those of an earlier search don't.
  const isSameSearch = data.term !== '' && (wanted.startsWith(data.term) || data.term.startsWith(wanted));
  return { rows: isSameSearch ? data.rows.filter((row) => matches(row, wanted)) : [], retry: null };
}

function matches({ nome, codigo_barras }: Article, term: string): boolean {
  return [nome, codigo_barras].some((text) => searchKey(text).includes(searchKey(term)));
}
