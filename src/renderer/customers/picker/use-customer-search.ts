import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { stationPatienceMs } from '../../data/request-limits.ts';
import { useSearchedList } from '../../shell/ui/fields/use-searched-list.ts';
import { clientesQuery } from '../clientes.ts';

export type CustomerSearch = ReturnType<typeof useCustomerSearch>;

const ROWS_BEFORE_TYPING = 20;

export function useCustomerSearch() {
  const [text, changeText] = useState('');
  const term = text.trim();
  const query = useQuery(clientesQuery(term, stationPatienceMs()));
  const fetched = query.data ?? [];
  const rows = term ? fetched : fetched.slice(0, ROWS_BEFORE_TYPING);
  const list = useSearchedList(rows.length);

  /** Enter takes the first of what is found, wherever the mouse has led before. */
  function setText(next: string) {
    changeText(next);
    list.point(0);
  }

  return {
    text,
    setText,
    term,
    query,
    rows,
    list,
    /** From the last row on to the first, and back. */
    move: (step: 1 | -1) => rows.length > 0 && list.point((from) => (from + step + rows.length) % rows.length),
    reset: () => setText(''),
  };
}
