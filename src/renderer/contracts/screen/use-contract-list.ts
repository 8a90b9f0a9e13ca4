/*
 * Loads the contracts for a search and status, narrows them in the page by customer, deposit and
 * due date, and cuts the result into pages. The status is part of the server query, whereas
 * changing one of the other filters only filters the loaded rows again. Selection works on the
 * rows of the current page and is told to wait while rows of an earlier query still stand in.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { usePagedRows } from '../../shell/page/paging.ts';
import type { ListFilter } from '../../shell/page/search-filter-bar.tsx';
import { useSelection } from '../../shell/page/use-selection.ts';
import { useBusinessDay } from '../../shell/use-business-day.ts';
import { CONTRACT_STATUS_FILTERS, type ContratoResumo } from '../contrato-record.ts';
import { contratosQuery } from '../contratos.ts';
import { type ContractFilters, passesFilters, type YesNo } from './contract-filters.ts';

const PER_PAGE = 20;

/** The contracts under a search, with their filters, pages and selection. */
export function useContractList(search: string) {
  const [status, setStatus] = useState('todos');
  const [filters, setFilters] = useState(noFilters);
  const today = useBusinessDay();
  const change = (changes: Partial<ContractFilters>) => setFilters((before) => ({ ...before, ...changes }));

  const query = useQuery({ ...contratosQuery(search, status), placeholderData: keepPreviousData });
  // Rows of the last search may stay until the next ones come; that there were none says nothing about those.
  const loaded = query.isPlaceholderData && query.data?.length === 0 ? undefined : query.data;
  // Stays undefined until something is loaded, which keeps "not known yet" apart from "none
  // found". `today` is a dependency because a contract becomes overdue when the day changes.
  const shown = useMemo(
    () => loaded?.filter((contrato) => passesFilters(contrato, filters, today)),
    [loaded, filters, today],
  );
  const { rows, paging } = usePagedRows(shown, PER_PAGE, { search, status, filters });
  // Built from the loaded rows, not the filtered ones; otherwise choosing one customer would
  // remove all others from the list.
  const customers = useMemo(() => customerOptions(loaded ?? [], filters.cliente), [loaded, filters.cliente]);

  const selects: ListFilter[] = [
    { label: 'Status', value: status, onValueChange: setStatus, options: CONTRACT_STATUS_FILTERS },
    {
      label: 'Cliente',
      value: filters.cliente,
      onValueChange: (cliente) => change({ cliente }),
      options: customers,
    },
    {
      label: 'Caução',
      value: filters.caucao,
      // The select hands back a plain string. The cast holds because `depositOptions` offers only
      // the three `YesNo` values.
      onValueChange: (caucao) => change({ caucao: caucao as YesNo }),
      options: depositOptions,
    },
    {
      label: 'Vencimento',
      value: filters.vencido,
      onValueChange: (vencido) => change({ vencido: vencido as YesNo }),
      options: dueOptions,
    },
  ];

  return {
    query,
    loaded,
    rows,
    paging: { ...paging, isBusy: query.isFetching },
    selection: useSelection(rows, { isWaiting: query.isPlaceholderData }),
    selects,
    // Leaves the search alone, which belongs to the page.
    resetFilters() {
      setStatus('todos');
      setFilters(noFilters);
    },
  };
}

/**
 * Shared as the starting value and for resets, so it must not be changed in place; `change` copies
 * before it writes.
 */
const noFilters: ContractFilters = { cliente: '', caucao: 'todos', vencido: 'todos' };

/** The chosen customer stays on offer under a search that doesn't find them. */
function customerOptions(contratos: readonly ContratoResumo[], chosen: string) {
  const names = new Set([...contratos.map(({ cliente_nome }) => cliente_nome ?? ''), chosen].filter(Boolean));
  return [
    { value: '', label: 'Todos os clientes' },
    ...[...names].sort().map((name) => ({ value: name, label: name })),
  ];
}

const depositOptions = [
  { value: 'todos', label: 'Todos' },
  { value: 'sim', label: 'Com caução' },
  { value: 'nao', label: 'Sem caução' },
];
/**
 * 'No prazo' includes contracts without an end date, since those never count as ended.
 */
const dueOptions = [
  { value: 'todos', label: 'Todos' },
  { value: 'sim', label: 'Vencidos' },
  { value: 'nao', label: 'No prazo' },
];
