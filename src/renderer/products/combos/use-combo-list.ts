import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import type { ListFilter } from '../../shell/page/search-filter-bar.tsx';
import { useSelection } from '../../shell/page/use-selection.ts';
import { combosQuery } from '../combos.ts';

export type ComboList = ReturnType<typeof useComboList>;

interface ComboSearch {
  search: string;
  /** Another search is on its way. */
  isTyping: boolean;
  isShown: boolean;
}

/** The combos of a search, read only while their tab is shown. */
export function useComboList({ search, isTyping, isShown }: ComboSearch) {
  const [status, setStatus] = useState('all');
  const query = useQuery({ ...combosQuery(search), enabled: isShown });
  const shown = useMemo(
    () => query.data?.filter(({ ativo }) => status === 'all' || ativo === (status === 'ativo')),
    [query.data, status],
  );
  const selection = useSelection(shown, { isWaiting: isTyping });

  /** Combos are deleted without a question, so "all" never includes one that the filter hides. */
  function toggleAll() {
    selection.drop(selection.unlisted);
    if (selection.coverage !== true || selection.unlisted.length === 0) selection.toggleAll();
  }

  const filterSelects: ListFilter[] = [{ label: 'Status', value: status, onValueChange: setStatus, options: statuses }];
  return { query, shown, selection: { ...selection, toggleAll }, filterSelects };
}

const statuses = [
  { value: 'all', label: 'Todos' },
  { value: 'ativo', label: 'Ativos' },
  { value: 'inativo', label: 'Inativos' },
];
