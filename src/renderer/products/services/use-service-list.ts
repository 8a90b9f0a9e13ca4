import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import type { ListFilter } from '../../shell/page/search-filter-bar.tsx';
import { useSelection } from '../../shell/page/use-selection.ts';
import { useDebounced } from '../../shell/use-debounced.ts';
import { categoriasQuery } from '../categorias.ts';
import { servicosQuery } from '../servicos.ts';

/** The services on the page: the server searches, the category narrows its answer here. Either ends the selection. */
export function useServiceList() {
  const [typed, setTyped] = useState('');
  const search = useDebounced(typed.trim(), 300);
  const query = useQuery(servicosQuery(search));
  const categories = useQuery(categoriasQuery('servico'));
  const [chosenId, setChosenId] = useState(ALL);
  // The chosen category may have been deleted from inside the form.
  const categoryId = categories.data?.some(({ id }) => id === chosenId) ? chosenId : ALL;
  const shown = useMemo(
    () => query.data?.filter(({ categoria_id }) => categoryId === ALL || categoria_id === categoryId),
    [query.data, categoryId],
  );

  const selection = useSelection(shown, { onlyListed: true, isWaiting: search !== typed.trim() });
  const [selectedUnder, setSelectedUnder] = useState({ search, categoryId });
  if (selectedUnder.search !== search || selectedUnder.categoryId !== categoryId) {
    setSelectedUnder({ search, categoryId });
    selection.clear();
  }

  const categoryFilter: ListFilter = {
    label: 'Categoria',
    value: categoryId,
    onValueChange: setChosenId,
    options: [
      { value: ALL, label: 'Todas as categorias' },
      ...(categories.data ?? []).map(({ id, descricao }) => ({ value: id, label: descricao })),
    ],
  };

  const isFiltered = search !== '' || categoryId !== ALL;
  return { query, shown, selection, typed, setTyped, categories, categoryFilter, isFiltered };
}

const ALL = 'all';
