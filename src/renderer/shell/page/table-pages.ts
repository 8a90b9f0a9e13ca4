import { useState } from 'react';

export interface TablePages {
  page: number;
  pageCount: number;
  /** The rows of the page: from `first` up to, not including, `end`. */
  first: number;
  end: number;
  /** A page that doesn't exist is ignored. */
  goTo: (page: number) => void;
}

/** The pages of a list that is already loaded. Without a page size all rows are one page. */
export function useTablePages(rowCount: number, pageSize: number): TablePages {
  const [wanted, setWanted] = useState(1);
  const [countedRows, setCountedRows] = useState(rowCount);
  if (countedRows !== rowCount) {
    setCountedRows(rowCount);
    setWanted(1);
  }

  const pageCount = pageSize > 0 ? Math.max(1, Math.ceil(rowCount / pageSize)) : 1;
  const page = Math.min(wanted, pageCount);
  const first = pageSize > 0 ? (page - 1) * pageSize : 0;
  return {
    page,
    pageCount,
    first,
    end: pageSize > 0 ? Math.min(first + pageSize, rowCount) : rowCount,
    goTo: (next) => next >= 1 && next <= pageCount && setWanted(next),
  };
}

/** The page numbers to offer, null where some are left out. */
export function pageWindow(pageCount: number, page: number): (number | null)[] {
  const from = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, index) => first + index);
  if (pageCount <= 5) return from(1, pageCount);
  if (page <= 3) return [...from(1, 4), null, pageCount];
  if (page >= pageCount - 2) return [1, null, ...from(pageCount - 3, pageCount)];
  return [1, null, page - 1, page, page + 1, null, pageCount];
}
