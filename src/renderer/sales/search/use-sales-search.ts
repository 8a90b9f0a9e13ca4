import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { useSelection } from '../../shell/page/use-selection.ts';
import { useBusinessDay, useNightDay } from '../../shell/use-business-day.ts';
import type { VendaBusca } from '../venda-record.ts';
import { salesSearchQuery } from '../vendas.ts';
import { filterOfDays, type SearchFilter, searchOf } from './search-filter.ts';

export type SalesSearch = ReturnType<typeof useSalesSearch>;

export function useSalesSearch() {
  // A bar's evening is still in the list after midnight.
  const [nightDay, today] = [useNightDay(), useBusinessDay()];
  const [chosen, setChosen] = useState<Partial<SearchFilter>>({});
  const filter = useMemo(() => ({ ...filterOfDays(nightDay, today), ...chosen }), [nightDay, today, chosen]);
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
    changeFilter: (changes: Partial<SearchFilter>) => setChosen((before) => ({ ...before, ...changes })),
    clearFilter: () => setChosen({}),
    query,
    sales,
    /** The sales to draw: the first of a long answer stand in for it while it is read. */
    cards: isUnanswered && beginning?.filter === filter ? beginning.sales : sales,
    selection,
    /** The selected sales in the list's order; all of them while none is selected. */
    chosenSales: () => (sales ?? []).filter((sale) => selection.rows.length === 0 || selection.has(sale)),
  };
}
