import type { QueryKey } from '@tanstack/react-query';
import { useState } from 'react';
import { type PageQuery, usePagedQuery } from '../../shell/page/paging.ts';
import { type ListRow, useSelection } from '../../shell/page/use-selection.ts';
import { useDebounced } from '../../shell/use-debounced.ts';

export const JOBS_PER_PAGE = 30;

/** Of the status filter: every status. */
export const ALL_STATUSES = 'todos';

/** What a page of the list is read with; undefined for all. */
interface JobFilter {
  search?: string;
  status?: string;
}

export type JobList<Row extends ListRow> = ReturnType<typeof useJobList<Row, unknown, QueryKey>>;

/** Quotes or service orders: searched, filtered and paged by the server. Another search or status empties the selection. */
export function useJobList<Row extends ListRow, Fetched, Key extends QueryKey>(
  pageQuery: (filter: JobFilter, page: number) => PageQuery<Fetched, { data: Row[]; total: number }, Key>,
) {
  const [typed, setTyped] = useState('');
  const [status, setStatus] = useState(ALL_STATUSES);
  const search = useDebounced(typed.trim(), 300);
  const filter = { search: search || undefined, status: status === ALL_STATUSES ? undefined : status };
  const { query, rows, paging } = usePagedQuery((page) => pageQuery(filter, page), JOBS_PER_PAGE);
  const selection = useSelection<Row>(rows, { isWaiting: query.isPlaceholderData || search !== typed.trim() });

  return {
    query,
    rows,
    paging,
    selection,
    typed,
    setTyped(text: string) {
      if (text.trim() !== typed.trim()) selection.clear();
      setTyped(text);
    },
    status,
    setStatus(next: string) {
      selection.clear();
      setStatus(next);
    },
  };
}
