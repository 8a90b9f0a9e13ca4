import {
  hashKey,
  keepPreviousData,
  type QueryFunction,
  type QueryKey,
  type UseQueryOptions,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useMemo, useState } from 'react';

export interface Paging {
  /** Changes when another list is paged, as after a search. */
  list: string;
  page: number;
  pageCount: number;
  pageSize: number;
  /** The rows of all pages. */
  total: number;
  /** Another answer is on its way. */
  isBusy: boolean;
  /** A page that doesn't exist is ignored. */
  goTo: (page: number) => void;
}

/** How one page is read. A list is always asked for, so there is no `skipToken`. */
export type PageQuery<Fetched, Answer, Key extends QueryKey> = UseQueryOptions<Fetched, Error, Answer, Key> & {
  queryFn?: QueryFunction<Fetched, Key>;
};

/**
 * A list that the server pages. Another search or filter, which is another query key, leads back to the first page; a
 * page that has ceased to exist leads to the last. The old rows stay until the new ones are there.
 */
export function usePagedQuery<Fetched, Answer extends { data: unknown[]; total: number }, Key extends QueryKey>(
  pageQuery: (page: number) => PageQuery<Fetched, Answer, Key>,
  pageSize: number,
) {
  const list = hashKey(pageQuery(1).queryKey);
  const [page, setPage] = usePageOf(list);
  const askedAt = useEarlyRequest(pageQuery(page));
  const query = useQuery({
    ...pageQuery(page),
    placeholderData: keepPreviousData,
    // What was answered before the screen stood is not asked for again.
    refetchOnMount: ({ state }) => state.isInvalidated || state.dataUpdatedAt < askedAt,
    retryOnMount: ({ state }) => state.errorUpdatedAt < askedAt,
  });
  const paging = pagingOf({ list, page, pageSize, total: query.data?.total ?? 0, isBusy: query.isFetching }, setPage);
  // A total from the cache may be older than the page that was asked for.
  if (query.isSuccess && !query.isFetching && page > paging.pageCount) setPage(paging.pageCount);

  const awaitsFirstRows = query.isPlaceholderData && query.data?.data.length === 0;
  const rows: Answer['data'] | undefined = awaitsFirstRows ? undefined : query.data?.data;
  return { query, rows, paging };
}

/** A list that is not known yet is on its way while the screen around it is drawn. Answers since when. */
function useEarlyRequest<Fetched, Answer, Key extends QueryKey>(first: PageQuery<Fetched, Answer, Key>): number {
  const client = useQueryClient();
  const [askedAt] = useState(() => {
    const now = Date.now();
    if (!client.getQueryState(first.queryKey)) client.query(first).catch(() => {});
    return now;
  });
  return askedAt;
}

/**
 * A list that is loaded whole. Another number of rows leads back to the first page. A list that changes by itself names
 * its `filter`: then only another filter does, and a page that has ceased to exist leads to the last.
 */
export function usePagedRows<Row>(all: readonly Row[] | undefined, pageSize = 10, filter?: object) {
  const total = all?.length ?? 0;
  const list = hashKey([filter ?? total, pageSize]);
  const [chosenPage, setPage] = usePageOf(list);
  const page = Math.min(chosenPage, Math.max(1, Math.ceil(total / pageSize)));
  const rows = useMemo(() => all?.slice((page - 1) * pageSize, page * pageSize), [all, page, pageSize]);
  return { rows, paging: pagingOf({ list, page, pageSize, total, isBusy: false }, setPage) };
}

/** Another list is on its first page at once: no request goes out for the page of the one before. */
function usePageOf(list: string) {
  const [open, setOpen] = useState({ list, page: 1 });
  if (open.list !== list) setOpen({ list, page: 1 });
  return [open.list === list ? open.page : 1, (page: number) => setOpen({ list, page })] as const;
}

function pagingOf(known: Omit<Paging, 'pageCount' | 'goTo'>, setPage: (page: number) => void): Paging {
  const pageCount = Math.max(1, Math.ceil(known.total / known.pageSize));
  return { ...known, pageCount, goTo: (page) => page >= 1 && page <= pageCount && setPage(page) };
}

/** The page numbers to offer, null where some are left out. */
export function pageWindow(pageCount: number, page: number): (number | null)[] {
  const from = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, index) => first + index);
  if (pageCount <= 5) return from(1, pageCount);
  if (page <= 3) return [...from(1, 4), null, pageCount];
  if (page >= pageCount - 2) return [1, null, ...from(pageCount - 3, pageCount)];
  return [1, null, page - 1, page, page + 1, null, pageCount];
}
