import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { searchKey } from '../../data/search-text.ts';
import { useDebounced } from '../../shell/use-debounced.ts';
import type { Article } from '../cart/cart-item-record.ts';
import type { SearchBox } from './search-box.ts';
import { FIRST_ROWS, rowsCoded, searchRowsQuery, searchTerm } from './search-rows.ts';

interface ListedRows {
  rows: readonly Article[];
  /** Those of this text are on their way. */
  isAwaited: boolean;
  /** Set when the search failed. */
  retry: (() => void) | null;
}

/** What the search box lists now. */
export function useListedRows({ text, listing }: SearchBox): ListedRows {
  const wanted = listing === 'code' ? text : searchTerm(text);
  const rested = useDebounced(wanted, 150);
  const term = listing === 'typed' ? rested : wanted;
  const isAsked = listing === 'all' || (listing !== 'none' && wanted !== '');
  const isListing = isAsked && (listing === 'all' || term !== '');
  const { data, isError, refetch } = useQuery({
    ...searchRowsQuery(term),
    enabled: isListing,
    placeholderData: keepPreviousData,
  });
  // Until the typing rests, `data` is still that of the last search, which may have been for the same.
  const isAwaited = isAsked && !isError && !(isListing && data?.term === wanted);
  const listed = (rows: readonly Article[]) => ({ rows, isAwaited, retry: null });

  if (!isListing) return listed([]);
  if (!data) return { ...listed([]), retry: isError ? () => void refetch() : null };
  if (listing === 'all') return listed(data.term === '' ? data.rows.slice(0, FIRST_ROWS) : []);
  if (listing === 'code') return listed(rowsCoded(data.rows, text));
  if (data.term === wanted) return listed(data.rows);
  // While the rows of "arroz" are on their way, those of "arr" stay that match it too; those of an earlier search don't.
  const isSameSearch = data.term !== '' && (wanted.startsWith(data.term) || data.term.startsWith(wanted));
  return listed(isSameSearch ? data.rows.filter((row) => matches(row, wanted)) : []);
}

function matches({ nome, codigo_barras }: Article, term: string): boolean {
  return [nome, codigo_barras].some((text) => searchKey(text).includes(searchKey(term)));
}
