import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { clientesQuery } from '../clientes.ts';

export type CustomerSearch = ReturnType<typeof useCustomerSearch>;

const ROWS_BEFORE_TYPING = 20;

export function useCustomerSearch() {
  const [text, setText] = useState('');
  const [highlight, setHighlight] = useState(0);
  const term = text.trim();
  const query = useQuery(clientesQuery(term));
  const fetched = query.data ?? [];
  const rows = term ? fetched : fetched.slice(0, ROWS_BEFORE_TYPING);

  const last = Math.max(0, rows.length - 1);
  if (highlight > last) setHighlight(last);

  return {
    text,
    setText,
    term,
    query,
    rows,
    highlight,
    setHighlight,
    move: (step: 1 | -1) => setHighlight((from) => (from + step + last + 1) % (last + 1)),
    reset() {
      setText('');
      setHighlight(0);
    },
  };
}
