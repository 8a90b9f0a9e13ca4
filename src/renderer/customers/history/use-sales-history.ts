/*
 * Loads a customer's sales and keeps what the user has chosen to see of them. The search and the
 * pending list are fetched side by side, cut down to the period, then classified with the details
 * that have arrived so far. As more details come in, a sale may still change its class.
 */
import { useQuery } from '@tanstack/react-query';
import { useCallback, useState } from 'react';
import { pendingSalesQuery } from '../../sales/contas-receber.ts';
import { useManySales } from '../../sales/use-many-sales.ts';
import { salesSearchQuery } from '../../sales/vendas.ts';
import type { ListQuery } from '../../shell/page/list-states.tsx';
import { classifySales, type Period, type SaleClass, salesOfPeriod } from './sales-history.ts';

export type HistoryView = ReturnType<typeof useHistoryView>;

/** What the user has chosen to look at. */
export function useHistoryView() {
  const [saleClass, setSaleClass] = useState<SaleClass>('pending');
  const [period, setPeriod] = useState<Period>('all');
  const [openIds, setOpenIds] = useState<readonly string[]>([]);
  // Works from the previous ids and so needs no dependencies; the function stays the same, which
  // lets the memoised cards skip renders.
  const toggleCard = useCallback(
    (id: string) => setOpenIds((ids) => (ids.includes(id) ? ids.filter((open) => open !== id) : [id, ...ids])),
    [],
  );
  return { saleClass, setSaleClass, period, setPeriod, openIds, toggleCard };
}

export function useSalesHistory(clienteId: string, { period, saleClass, openIds }: HistoryView) {
  const search = useQuery(salesSearchQuery({ clienteId }));
  const pending = useQuery(pendingSalesQuery(clienteId));
  // Without the pending list every debt would read as received.
  const all = pending.data && search.data;
  const inPeriod = salesOfPeriod(all ?? [], period);

  const ids = inPeriod.map(({ id }) => id);
  // Open cards outside the period aren't passed on, but stay in `openIds` and are open again when
  // the period returns.
  const details = useManySales(
    ids,
    openIds.filter((id) => ids.includes(id)),
  );
  const sales = classifySales(inPeriod, pending.data ?? [], details.sales);

  // Two requests appear as one to the list: either one's failure is an error, and a retry repeats
  // both.
  const query: ListQuery = {
    isError: search.isError || pending.isError,
    isFetching: search.isFetching || pending.isFetching,
    refetch: () => Promise.all([search.refetch(), pending.refetch()]),
  };
  // `sales` has all classes, for the sums; `listed` only the chosen one. `all` is undefined until
  // both lists are in, which tells loading from empty.
  return { query, all, sales, listed: sales.filter((sale) => sale.saleClass === saleClass), details };
}
