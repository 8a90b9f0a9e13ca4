import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { todaySaoPaulo } from '../../data/days.ts';
import { useSelection } from '../../shell/page/use-selection.ts';
import type { VendaBusca } from '../venda-record.ts';
import { salesSearchQuery } from '../vendas.ts';
import { filterOfDay, type SearchFilter, searchOf } from './search-filter.ts';

export type SalesSearch = ReturnType<typeof useSalesSearch>;

export function useSalesSearch() {
  const [filter, setFilter] = useState(() => filterOfDay(todaySaoPaulo()));
  const [beginning, setBeginning] = useState<{ filter: SearchFilter; sales: VendaBusca[] }>();
  const query = useQuery({
    ...salesSearchQuery(searchOf(filter), (sales) => setBeginning({ filter, sales })),
    placeholderData: keepPreviousData,
  });
  const isUnanswered = query.isPending || query.isPlaceholderData;
  const sales = query.data;
  const selection = useSelection(sales, { onlyListed: true, isWaiting: query.isPlaceholderData });

  const [selectedAmong, setSelectedAmong] = useState(sales?.length);
  if (sales?.length !== selectedAmong) {
    setSelectedAmong(sales?.length);
    selection.clear();
  }

  return {
    filter,
    changeFilter: (changes: Partial<SearchFilter>) => setFilter((before) => ({ ...before, ...changes })),
    clearFilter: () => setFilter(filterOfDay(todaySaoPaulo())),
    query,
    sales,
    /** The sales to draw: the first of a long answer stand in for it while it is read. */
    cards: isUnanswered && beginning?.filter === filter ? beginning.sales : sales,
    selection,
    /** The selected sales in the list's order; all of them while none is selected. */
    chosenSales: () => (sales ?? []).filter((sale) => selection.rows.length === 0 || selection.has(sale)),
  };
}
