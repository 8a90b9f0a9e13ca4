import { QueryClientProvider, queryOptions } from '@tanstack/react-query';
import axios from 'axios';
import { Trash2 } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { deleteRecord } from '../../src/renderer/data/delete-record.ts';
import { queryClient } from '../../src/renderer/data/query-client.ts';
import type { Action } from '../../src/renderer/shell/page/action.tsx';
import { DataTable } from '../../src/renderer/shell/page/data-table.tsx';
import { usePagedQuery, usePagedRows } from '../../src/renderer/shell/page/paging.ts';
import { PagingFooter } from '../../src/renderer/shell/page/paging-footer.tsx';
import { SelectionBar } from '../../src/renderer/shell/page/selection-bar.tsx';
import { useDeletion } from '../../src/renderer/shell/page/use-deletion.ts';
import { useSelection } from '../../src/renderer/shell/page/use-selection.ts';
import { Toaster } from '../../src/renderer/shell/ui/toaster.tsx';

interface Line {
  id: number;
}

export const opened: number[] = [];

/** A list of 25 rows, loaded whole and wider than its box. */
export const showLoadedList = () =>
  show(<LoadedList />, 'div:has(> table) { width: 300px; overflow-x: auto } table { width: 900px }');

/** The list that /linhas answers in pages of three. */
export const showServedList = () => show(<ServedList />, '[role="alertdialog"] { position: fixed; top: 0; right: 0 }');

/** A list that is answered before it stands on the screen. */
export const showInstantList = () => show(<InstantList />, '');
export const asked: number[] = [];

function show(list: ReactNode, css: string): void {
  document.head.appendChild(document.createElement('style')).textContent = css;
  createRoot(document.body.appendChild(document.createElement('div'))).render(
    <QueryClientProvider client={queryClient}>
      {list}
      <Toaster />
    </QueryClientProvider>,
  );
}

const name = { title: 'Nome', cell: ({ id }: Line) => `Linha ${id}` };
const lines = (count: number) => Array.from({ length: count }, (_, index) => ({ id: index + 1 }));

function LoadedList() {
  const [all, setAll] = useState(lines(25));
  const { rows, paging } = usePagedRows(all);
  return (
    <>
      <button type="button" onClick={() => setAll(lines(24))}>
        Filtrar
      </button>
      <DataTable
        rows={rows}
        columns={[name, { title: 'Ações', cell: ({ id }) => <button type="button">Editar {id}</button> }]}
        onRowClick={({ id }) => opened.push(id)}
      />
      <PagingFooter paging={paging} />
    </>
  );
}

const linesQuery = (search: string, page: number) =>
  queryOptions({
    queryKey: ['linhas', search, page],
    queryFn: async () =>
      (await axios.get<{ data: Line[]; total: number }>('/linhas', { params: { search, page } })).data,
  });

function ServedList() {
  const [search, setSearch] = useState('');
  const { query, rows, paging } = usePagedQuery((page) => linesQuery(search, page), 3);
  const selection = useSelection(rows, { isWaiting: query.isPlaceholderData });
  const deleteRows = useDeletion({
    remove: ({ id }: Line) => deleteRecord(`/linhas/${id}`),
    refresh: [['linhas']],
    selection,
  });
  const deletion = (doomed: Line[]): Action => ({
    label: 'Excluir',
    icon: Trash2,
    confirm: { title: `Excluir ${doomed.map(({ id }) => id).join(', ')}?` },
    run: () => deleteRows(doomed, { success: 'Removido', fallback: 'Não foi possível remover.' }),
  });
  return (
    <>
      <input aria-label="Buscar" value={search} onChange={(event) => setSearch(event.target.value)} />
      <SelectionBar selection={selection} actions={[deletion(selection.rows)]} />
      <DataTable
        rows={rows}
        query={query}
        columns={[name]}
        selection={selection}
        actions={(row) => [deletion([row])]}
        onRowClick={({ id }) => opened.push(id)}
      />
      <PagingFooter paging={paging} noun="linha(s)" />
    </>
  );
}

const instantQuery = (page: number) =>
  queryOptions({
    queryKey: ['linhas prontas', page],
    queryFn: async () => {
      asked.push(page);
      return { data: lines(3), total: 3 };
    },
  });

function InstantList() {
  const { query, rows } = usePagedQuery(instantQuery, 3);
  return <DataTable rows={rows} query={query} columns={[name]} />;
}
