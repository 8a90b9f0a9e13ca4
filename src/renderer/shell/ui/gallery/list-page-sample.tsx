/*
 * Builds a product list page in which the filters, paging, selection and actions depend on one
 * another. The typed text and the chosen options become one filter; that and the page number make
 * the query, whose rows feed the table and the selection. The selection goes on to
 * useArticleActions, which answers the actions for one row and for the selected rows. A deletion
 * names the list's query key as the one to refresh. Columns and select options are fixed at module
 * level, while what the user changes lives in the component.
 */
import { Boxes, Copy, Download, FileCode, PackagePlus, Pencil, Plus, Shapes, Sheet, Tag, Trash2 } from 'lucide-react';
import { useState } from 'react';
import { type Action, ActionButton } from '../../page/action.tsx';
import { DataTable } from '../../page/data-table.tsx';
import { PageFrame } from '../../page/page-frame.tsx';
import { PageHeader } from '../../page/page-header.tsx';
import { usePagedQuery } from '../../page/paging.ts';
import { PagingFooter } from '../../page/paging-footer.tsx';
import { SearchFilterBar } from '../../page/search-filter-bar.tsx';
import { SelectionBar } from '../../page/selection-bar.tsx';
import type { TableColumn } from '../../page/table-layout.ts';
import { useDeletion } from '../../page/use-deletion.ts';
import { type RowSelection, useSelection } from '../../page/use-selection.ts';
import { useViewMode } from '../../page/use-view-mode.ts';
import { ViewModeToggle } from '../../page/view-mode-toggle.tsx';
import { useDebounced } from '../../use-debounced.ts';
import { useMobileViewport } from '../../use-mobile-viewport.ts';
import { Amount } from '../amount.tsx';
import { Badge, StatusDot } from '../badge.tsx';
import { EmptyState } from '../empty-state.tsx';
import { toast } from '../toast.ts';
import {
  ARTICLES_PER_PAGE,
  type Article,
  articlesKey,
  articlesQuery,
  CATEGORIES,
  deleteArticle,
  SUPPLIERS,
} from './sample-articles.ts';

/** The model of a list page: paged by the server, with filters, a selection across pages, and row and bulk actions. */
export function ListPageSample() {
  const isMobile = useMobileViewport();
  // Kept as typed, spaces included, because the search box shows this value. The filter gets it
  // trimmed and delayed.
  const [typed, setTyped] = useState('');
  // The value 'all' means no restriction to the query, so these three states start from it.
  const [categoria, setCategoria] = useState('all');
  const [fornecedor, setFornecedor] = useState('all');
  const [status, setStatus] = useState('all');
  const [viewMode, setViewMode] = useViewMode('controles-view-mode', 'list');

  // Trimming comes before the delay, so a space added at the end makes no new search. The object
  // is new on each render, but react-query compares keys by their content, so only a changed value
  // leads to another query.
  const filter = { search: useDebounced(typed.trim(), 300), categoria, fornecedor, status };
  // The page size must be the one articlesQuery slices by, or the footer and the rows would
  // disagree. With no filter, 248 articles at 30 a page make 9 pages, the last with 8 rows.
  const { query, rows, paging } = usePagedQuery((page) => articlesQuery(filter, page), ARTICLES_PER_PAGE);
  // The rows lag behind the filter in two cases: the query still shows placeholder data, or the
  // delay has not run out. With "café" typed and "caf" still in the filter, the second case holds.
  const selection = useSelection(rows, { isWaiting: query.isPlaceholderData || filter.search !== typed.trim() });
  const actions = useArticleActions(selection);
  // Counts within the loaded page only, so at most 30, while the total beside it comes from
  // paging. Before any rows arrive it is 0, which hides the metric.
  const lowCount = rows?.filter(({ isLow }) => isLow).length ?? 0;

  return (
    <PageFrame
      header={
        <PageHeader
          icon={Boxes}
          title="Produtos"
          subtitle="Gerencie seu catálogo de produtos e estoque"
          isFetching={query.isFetching}
          metrics={[
            { label: 'produtos', value: paging.total, icon: Boxes, hidden: paging.total === 0 },
            { label: 'baixo estoque', value: lowCount, color: 'orange', hidden: lowCount === 0 },
          ]}
          actions={
            <>
              <ActionButton variant="primary" action={told('Novo Produto', Plus)} />
              <ActionButton action={told('Novo Combo', PackagePlus)} />
              <ActionButton action={{ ...told('Importar XML', FileCode), hidden: isMobile }} />
              <ActionButton action={{ ...told('Importar Planilha', Sheet), hidden: isMobile }} />
            </>
          }
        />
      }
      filters={
        <>
          <SearchFilterBar
            searchPlaceholder="Buscar produtos..."
            searchValue={typed}
            onSearchChange={setTyped}
            actions={<ActionButton action={told('Categorias', Shapes)} />}
            selects={[
              {
                label: 'Categoria',
                value: categoria,
                onValueChange: setCategoria,
                options: categories,
                hidden: isMobile,
              },
              {
                label: 'Fornecedor',
                value: fornecedor,
                onValueChange: setFornecedor,
                options: suppliers,
                hidden: isMobile,
              },
              { label: 'Status', value: status, onValueChange: setStatus, options: statuses },
            ]}
          />
          <SelectionBar selection={selection} actions={actions.ofSelection} idleActions={[told('Exportar', Download)]}>
            <ViewModeToggle viewMode={viewMode} onViewModeChange={setViewMode} />
          </SelectionBar>
        </>
      }
      footer={<PagingFooter paging={paging} noun="produto(s)" />}
    >
      <DataTable
        rows={rows}
        query={query}
        columns={columns}
        selection={selection}
        actions={actions.ofRow}
        viewMode={viewMode}
        empty={
          <EmptyState
            icon={<Boxes />}
            title="Nenhum produto encontrado"
            description="Tente ajustar os filtros de busca"
          />
        }
      />
    </PageFrame>
  );
}

/**
 * A hook, since it calls useDeletion, so it must run on each render and never under a condition.
 * Row and bulk deletion share the one deleteRows made here.
 */
function useArticleActions(selection: RowSelection<Article>) {
  // The key given to refresh is the start of the key of each page and filter of the list, so
  // react-query's prefix matching can reach them all, not just the page on view.
  const deleteRows = useDeletion({ remove: ({ id }: Article) => deleteArticle(id), refresh: [articlesKey], selection });
  const count = selection.rows.length;

  // Made per article, because the confirmation names it and the label action depends on its code.
  // Without a code, disabled is the reason as a string; with one, it is false.
  const ofRow = (article: Article): Action[] => [
    told('Editar', Pencil),
    told('Duplicar', Copy),
    { ...told('Etiqueta', Tag), disabled: !article.codigo && 'Produto sem código de barras' },
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      confirm: { title: 'Confirmar exclusão', description: `Deseja remover o produto "${article.nome}"?` },
      // One row goes as a list of one, so it takes the same path as a bulk deletion.
      run: () =>
        deleteRows([article], {
          success: ['Produto removido', 'Produto removido com sucesso.'],
          fallback: 'Não foi possível remover o produto.',
        }),
    },
  ];

  // A plain list, not a function as for a row: it concerns the whole selection and is built anew
  // on each render, which keeps the count in its texts current.
  const ofSelection: Action[] = [
    told('Etiquetas', Tag),
    told('Exportar', Download),
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Confirmar exclusão em lote',
        description: `Deseja remover ${count} produto(s) selecionado(s)? Esta ação não pode ser desfeita.`,
      },
      // The rows and the count come from the same render, so the message speaks of the rows that
      // were handed over.
      run: () =>
        deleteRows(selection.rows, {
          success: ['Produtos removidos', `${count} produto(s) removido(s) com sucesso.`],
          fallback: 'Não foi possível remover os produtos.',
        }),
    },
  ];

  return { ofRow, ofSelection };
}

/** Where a real page opens a dialog, this one only tells what was chosen. */
const told = (label: string, icon: Action['icon']): Action => ({ label, icon, run: () => toast.info(label) });

/**
 * Outside the component, so the table gets the same array on each render. A null code or supplier
 * leaves its cell empty.
 */
const columns: TableColumn<Article>[] = [
  { title: 'Produto', cell: ({ nome }) => nome },
  { title: 'Categoria', from: 'lg', cell: ({ categoria }) => categoria },
  { title: 'Preço', align: 'right', cell: ({ centavos }) => <Amount centavos={centavos} /> },
  { title: 'Estoque', align: 'right', cell: ({ estoque }) => <span className="font-normal">{estoque} un</span> },
  { title: 'Código', from: 'xl', cell: ({ codigo }) => codigo && <span className="font-mono text-xs">{codigo}</span> },
  { title: 'Fornecedor', from: 'xl', cell: ({ fornecedor }) => fornecedor },
  {
    title: 'Status',
    from: 'lg',
    cell: ({ isLow }) =>
      isLow ? <Badge tone="warning">Estoque baixo</Badge> : <StatusDot>Estoque adequado</StatusDot>,
  },
];

/**
 * Each name is both value and label, because the filter compares the value with the article's own
 * text. This must stand above the three lists below, which call it while the module loads.
 */
const optionsOf = (all: string, names: readonly string[]) => [
  { value: 'all', label: all },
  ...names.map((name) => ({ value: name, label: name })),
];
const categories = optionsOf('Todas', CATEGORIES);
const suppliers = optionsOf('Todos', SUPPLIERS);
/**
 * Any value but 'all' keeps the articles low in stock; the query does not compare this text.
 */
const statuses = optionsOf('Todos', ['Estoque baixo']);
