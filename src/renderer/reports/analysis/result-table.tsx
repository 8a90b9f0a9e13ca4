/*
 * Shows what products or services brought in a period as a table with search, sorting, paging and
 * export. The rows of the query are merged, filtered by the search text, sorted and then cut into
 * pages; each step feeds the next, and search and sort are state of ResultTable, so changing them
 * runs no new query. The table body gets one page, while the export gets all the found rows. A
 * ResultKind supplies the wording, the icon, the cost column and the export, so the table itself
 * has no branch for one kind or the other.
 */
import type { UseQueryResult } from '@tanstack/react-query';
import {
  ArrowDown,
  ArrowUp,
  ArrowUpDown,
  ChevronLeft,
  ChevronRight,
  FileSpreadsheet,
  type LucideIcon,
  Search,
} from 'lucide-react';
import { type ReactNode, useMemo, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { ListStates } from '../../shell/page/list-states.tsx';
import { type Paging, usePagedRows } from '../../shell/page/paging.ts';
import { PageNumbers } from '../../shell/page/paging-footer.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { DayRange } from '../../shell/ui/fields/period-fields.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { Cell, HeadCell } from '../../shell/ui/tables/table.tsx';
import type { ResultadoItem } from '../dashboard-record.ts';
import { counted, percentText } from './analysis-texts.ts';
import {
  mergeResults,
  nextSort,
  type ResultSort,
  type ResultSortKey,
  resultPages,
  searchRows,
  sortResults,
} from './result-rows.ts';

const PAGE_SIZE = 15;

/** What tells the results of products from those of services. */
export interface ResultKind {
  title: string;
  nameTitle: string;
  icon: LucideIcon;
  one: string;
  many: string;
  /**
   * Turns on the cost heading and the cost cell together. The two must follow the same flag, or
   * the headings would stand over the wrong figures.
   */
  showsCost: boolean;
  /**
   * Gets the whole row, not the bare number, because the unit to write can depend on the row's
   * other fields.
   */
  quantityText: (row: ResultadoItem) => string;
  /**
   * Receives the found rows of all pages, already searched and sorted, not just the page on
   * screen.
   */
  exportRows: (rows: readonly ResultadoItem[], period: DayRange) => Promise<void>;
}

interface ResultTableProps {
  /**
   * May still hold the rows of the previous period while a new one loads; isPlaceholderData tells
   * the two apart.
   */
  query: UseQueryResult<ResultadoItem[]>;
  period: DayRange;
  kind: ResultKind;
}

/** What each product or service brought, searched and sorted here. */
export function ResultTable({ query, period, kind }: ResultTableProps) {
  const [search, setSearch] = useState('');
  // The table opens with the highest lucro first. The same state drives the sorting and the arrows
  // in the headings.
  const [sort, setSort] = useState<ResultSort>({ key: 'lucro', direction: 'desc' });
  // Stays undefined until the query has data. Merging depends on the data alone, so typing in the
  // search field does not repeat it.
  const merged = useMemo(() => query.data && mergeResults(query.data), [query.data]);
  // An empty array is truthy, so a period without sales gives an empty list here, while undefined
  // means that nothing has loaded yet. Searching comes before sorting, so only the rows that match
  // are put in order.
  const found = useMemo(() => merged && sortResults(searchRows(merged, search), sort), [merged, search, sort]);
  // From here on `rows` is the page on screen and `found` the full list. Use `found` for whatever
  // must cover all pages, as the export does.
  const { rows, paging } = usePagedRows(found, PAGE_SIZE, { search, sort, period });
  const exporting = useSave();
  // The icon gets a capital name because JSX takes a lower-case tag for an HTML element.
  const { one, many, icon: Icon } = kind;

  // The export button appears once at least one row is found. It is disabled during placeholder
  // data because `period` is then already the new one while `found` still holds the old rows, and
  // the two would go into one export. In the footer, the word for found appears only during a
  // search, in the singular for a total of 1, and the page position only when there are two or
  // more pages.
  return (
    <Card aria-label={kind.title} className="min-w-0 overflow-hidden p-0">
      <header className="flex flex-wrap items-center gap-x-4 gap-y-2 px-4 py-3">
        <h3 className="flex-1 text-base font-semibold whitespace-nowrap">{kind.title}</h3>
        {found && found.length > 0 && (
          <Button
            size="sm"
            icon={<FileSpreadsheet />}
            disabled={query.isPlaceholderData}
            busy={exporting.isSaving && 'Exportar Excel'}
            onClick={() =>
              exporting.run({ write: () => kind.exportRows(found, period), failure: 'Não foi possível exportar' })
            }
          >
            Exportar Excel
          </Button>
        )}
        <div className="w-full sm:w-72">
          <TextField
            type="search"
            icon={<Search />}
            aria-label={`Buscar ${one}`}
            placeholder={`Buscar ${one}...`}
            value={search}
            onChange={(event) => setSearch(event.target.value)}
          />
        </div>
      </header>
      <ListStates
        rows={rows}
        query={query}
        skeleton={<RowsSkeleton />}
        empty={<EmptyState icon={<Icon />} title={`Nenhum ${one} encontrado para o período.`} />}
      >
        {(shown) => (
          <>
            <Results rows={shown} kind={kind} sort={sort} onSort={(key) => setSort(nextSort(sort, key))} />
            <footer className="flex flex-wrap items-center justify-between gap-2 border-t border-line px-4 py-2">
              <p role="status" className="text-xs text-ink-muted">
                {counted(paging.total, one, many)}
                {search && (paging.total === 1 ? ' encontrado' : ' encontrados')}
                {paging.pageCount > 1 && ` · página ${paging.page} de ${paging.pageCount}`}
              </p>
              {paging.pageCount > 1 && <PageButtons paging={paging} />}
            </footer>
          </>
        )}
      </ListStates>
    </Card>
  );
}

export function RowsSkeleton() {
  return (
    <div className="animate-pulse space-y-2 px-4 pb-4">
      {repeat(5, (place) => (
        <SkeletonBlock key={place} className="h-9" />
      ))}
    </div>
  );
}

interface ResultsProps {
  /**
   * One page, already in order; the table draws the rows as they come.
   */
  rows: readonly ResultadoItem[];
  kind: ResultKind;
  sort: ResultSort;
  /**
   * Reports which column was pressed. The next direction is worked out by the parent with
   * nextSort, so the headings hold no sort state.
   */
  onSort: (key: ResultSortKey) => void;
}

/** On a phone a row has two lines: its name over the figures. */
function Results({ rows, kind, ...sorting }: ResultsProps) {
  // Below the md width the table becomes blocks and grids. The heading row and the body rows
  // repeat the same four-column template, so change both together. The name spans all four
  // columns, its heading and the cost are hidden, and the four remaining figures fill the second
  // line. A row is keyed by its id, or by nome when the id is empty, so rows without an id need
  // distinct names.
  return (
    <table className="w-full text-sm max-md:block">
      <thead className="bg-sunken text-xs text-ink-muted max-md:block">
        <tr className="h-9 max-md:grid max-md:grid-cols-[3fr_4fr_4fr_3fr] max-md:gap-x-2 max-md:px-4">
          <HeadCell className="max-md:hidden">{kind.nameTitle}</HeadCell>
          <SortHead {...sorting} column="quantidade">
            Qtd
          </SortHead>
          <SortHead {...sorting} column="receita">
            Receita
          </SortHead>
          {kind.showsCost && (
            <HeadCell align="right" className="max-md:hidden">
              Custo
            </HeadCell>
          )}
          <SortHead {...sorting} column="lucro">
            Lucro
          </SortHead>
          <SortHead {...sorting} column="margem">
            Margem
          </SortHead>
        </tr>
      </thead>
      <tbody className="max-md:block">
        {rows.map((row) => (
          <tr
            key={row.id || row.nome}
            className="h-11 border-t border-line even:bg-canvas max-md:grid max-md:h-auto max-md:grid-cols-[3fr_4fr_4fr_3fr] max-md:gap-x-2 max-md:px-4 max-md:py-2"
          >
            <Cell className="py-1 font-medium text-ink max-md:col-span-4 max-md:p-0 max-md:first:pl-0">{row.nome}</Cell>
            <Cell align="right" className={phoneFigure}>
              {kind.quantityText(row)}
            </Cell>
            <Cell align="right" className={classes(phoneFigure, 'text-success-ink')}>
              {formatCurrency(row.receita)}
            </Cell>
            {kind.showsCost && (
              <Cell align="right" className="font-normal text-ink-muted max-md:hidden">
                {formatCurrency(row.custo)}
              </Cell>
            )}
            <Cell
              align="right"
              className={classes(phoneFigure, row.lucro >= 0 ? 'text-success-ink' : 'text-danger-ink')}
            >
              {formatCurrency(row.lucro)}
            </Cell>
            <Cell
              align="right"
              className={classes(phoneFigure, row.margem >= 0 ? 'text-violet-ink' : 'text-danger-ink')}
            >
              {percentText(row.margem, 1)}
            </Cell>
          </tr>
        ))}
      </tbody>
    </table>
  );
}

/**
 * Shared by the four figures that stay visible on a phone. It drops their padding so that they
 * line up with the headings, which drop theirs too.
 */
const phoneFigure = 'max-md:p-0 max-md:text-xs max-md:last:pr-0';

interface SortHeadProps extends Pick<ResultsProps, 'sort' | 'onSort'> {
  /**
   * Compared with sort.key and handed back through onSort, so it has to be a key the sorting
   * knows.
   */
  column: ResultSortKey;
  children: ReactNode;
}

function SortHead({ sort, onSort, column, children }: SortHeadProps) {
  const isCurrent = sort.key === column;
  // With lucro sorted downwards, its heading shows ArrowDown and the other sortable ones show the
  // double arrow.
  const Icon = !isCurrent ? ArrowUpDown : sort.direction === 'desc' ? ArrowDown : ArrowUp;
  const order = sort.direction === 'desc' ? 'descending' : 'ascending';
  // aria-sort is left off the columns that are not sorted, so one heading at a time announces an
  // order. The arrow is hidden from screen readers because aria-sort already says the same.
  return (
    <HeadCell
      align="right"
      aria-sort={isCurrent ? order : undefined}
      className="px-0 first:pl-0 last:pr-2 max-md:last:pr-0 max-md:*:px-0"
    >
      <button
        type="button"
        onClick={() => onSort(column)}
        className={classes(
          'inline-flex h-9 items-center gap-1 px-2 font-medium -outline-offset-2 hover:text-ink',
          isCurrent && 'text-ink',
        )}
      >
        {children}
        <Icon aria-hidden className={classes('size-3.5', !isCurrent && 'text-edge')} />
      </button>
    </HeadCell>
  );
}

/**
 * Pages count from 1: on page 1 of 3 the back arrow is off, on page 3 the forward one. It is drawn
 * only when there are at least two pages.
 */
function PageButtons({ paging }: { paging: Paging }) {
  const { page, pageCount, goTo } = paging;
  return (
    <nav aria-label="Páginas" className="flex items-center gap-1">
      <IconButton label="Página anterior" {...stepProps(page === 1, () => goTo(page - 1))}>
        <ChevronLeft />
      </IconButton>
      <PageNumbers numbers={resultPages(pageCount, page)} paging={paging} />
      <IconButton label="Próxima página" {...stepProps(page === pageCount, () => goTo(page + 1))}>
        <ChevronRight />
      </IconButton>
    </nav>
  );
}

/** It keeps the focus while it is off, so that the keyboard can page on. */
function stepProps(isOff: boolean, step: () => void) {
  return { 'aria-disabled': isOff, onClick: step, className: isOff ? 'cursor-default text-ink-faint' : undefined };
}
