import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { matchesSearch } from '../../../data/search-text.ts';
import { useSelection } from '../../../shell/page/use-selection.ts';
import { colaboradoresQuery } from '../../colaboradores.ts';

/** The staff on the page. A search ends the selection, which never holds anyone who is no longer listed. */
export function useStaffList() {
  const query = useQuery(colaboradoresQuery());
  const [search, setText] = useState('');
  const shown = useMemo(
    () => query.data?.filter(({ nome, email }) => matchesSearch(search, nome, email)),
    [query.data, search],
  );
  const selection = useSelection(shown, { onlyListed: true });

  function setSearch(text: string) {
    setText(text);
    selection.clear();
  }

  return { query, shown, selection, search, setSearch };
}
