import { keepPreviousData, type UseQueryResult, useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useSearch } from 'wouter';
import { usePagedQuery } from '../../shell/page/paging.ts';
import { type RowSelection, useSelection } from '../../shell/page/use-selection.ts';
import { toast } from '../../shell/ui/toast.ts';
import { useDebounced } from '../../shell/use-debounced.ts';
import type { ClienteListado } from '../cliente-record.ts';
import { type ClientesFilter, type ClientesPage, clientesPaginadosQuery } from '../clientes.ts';
import { QUICK_FILTERS, type QuickFilter } from './quick-filters.ts';

export type ListedCustomers = ReturnType<typeof useListedCustomers>;

/** The page of customers that search and quick filter have found, and which of them are ticked. */
export function useListedCustomers() {
  const asked = new URLSearchParams(useSearch()).get('filtro');
  const [quickFilter, setQuickFilter] = useState(QUICK_FILTERS.find(({ name }) => name === asked));
  const [typed, setTyped] = useState('');

  const filter: ClientesFilter = {
    search: useDebounced(typed.trim(), 300),
    somenteDevedores: quickFilter?.name === 'devedores',
    somenteComCredito: quickFilter?.name === 'com_credito',
    somenteAniversariantes: quickFilter?.name === 'aniversariantes',
  };
  const { query, rows, paging } = usePagedQuery(
    (page) => clientesPaginadosQuery({ ...filter, page, perPage: PER_PAGE }),
    PER_PAGE,
  );
  const debtorCount = useDebtorCount(filter, query);
  const selection = usePageSelection(
    rows,
    `${paging.list} ${paging.page}`,
    query.isPlaceholderData || filter.search !== typed.trim(),
  );

  useEffect(() => {
    if (query.error?.message.includes('autenticado')) {
      toast.error('Erro de autenticação', 'Sessão expirada. Faça login novamente.');
    }
  }, [query.error]);

  const toggleFilter = (pressed: QuickFilter) => setQuickFilter(pressed === quickFilter ? undefined : pressed);
  return { typed, setTyped, quickFilter, toggleFilter, filter, query, rows, paging, debtorCount, selection };
}

const PER_PAGE = 30;

/** How many of the found customers owe, on all pages. Asked for where the list itself doesn't tell it. */
function useDebtorCount(filter: ClientesFilter, { data, isPlaceholderData }: ListAnswer): number {
  const { data: listed = [], total = 0 } = data ?? {};
  const isOnePage = total <= listed.length;
  const { data: debtors } = useQuery({
    ...clientesPaginadosQuery({ ...filter, somenteDevedores: true, page: 1, perPage: 1 }),
    placeholderData: keepPreviousData,
    enabled: !isPlaceholderData && !isOnePage && !filter.somenteDevedores,
  });
  if (isOnePage) return listed.filter(({ saldo_devedor }) => saldo_devedor > 0).length;
  return filter.somenteDevedores && !isPlaceholderData ? total : (debtors?.total ?? 0);
}

type ListAnswer = Pick<UseQueryResult<ClientesPage>, 'data' | 'isPlaceholderData'>;

/** A selection lasts as long as its page. */
function usePageSelection(
  rows: readonly ClienteListado[] | undefined,
  page: string,
  isWaiting: boolean,
): RowSelection<ClienteListado> {
  const selection = useSelection(rows, { onlyListed: true, isWaiting });
  const [selectedPage, setSelectedPage] = useState(page);
  if (selectedPage !== page) {
    setSelectedPage(page);
    selection.clear();
  }
  return selection;
}
