import { SearchX } from 'lucide-react';
import { Fragment, type ReactNode, useDeferredValue } from 'react';
import { classes } from '../ui/classes.ts';
import { EmptyState } from '../ui/empty-state.tsx';
import { LoadingRows } from '../ui/tables/loading-rows.tsx';
import { Cell, HeadCell, TableHead, TableRow } from '../ui/tables/table.tsx';
import { TABLE_CLASSES } from '../ui/tables/table-classes.ts';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { ActionMenu } from './action.tsx';
import { CardGrid, CardGridSkeleton } from './card-grid.tsx';
import { useDragScroll } from './drag-scroll.ts';
import { ListStates, type ListStatesProps } from './list-states.tsx';
import { RowCard } from './row-card.tsx';
import { SelectionBox } from './selection-box.tsx';
import { cellContent, openingProps, type TableColumn, type TableLayout } from './table-layout.ts';
import type { ListRow } from './use-selection.ts';
import type { ViewMode } from './view-mode-toggle.tsx';

interface DataTableProps<Row extends ListRow> extends TableLayout<Row>, Pick<ListStatesProps<Row>, 'query' | 'failed'> {
  /** Those of one page, from `usePagedQuery` or `usePagedRows`; undefined until they have been read. */
  rows: readonly Row[] | undefined;
  empty?: ReactNode;
  /** Phones always get cards. */
  viewMode?: ViewMode;
  /** In place of the card that is made from the columns. */
  card?: (row: Row) => ReactNode;
}

/** The content of a list page, as a table or as cards, in every state. */
export function DataTable<Row extends ListRow>({
  rows,
  query,
  failed,
  empty = nothingFound,
  viewMode = 'list',
  card,
  ...given
}: DataTableProps<Row>) {
  const showsCards = useMobileViewport() || viewMode === 'card';
  const layout = { ...given, columns: given.columns.filter(({ hidden }) => !hidden) };
  const skeleton = showsCards ? <CardGridSkeleton /> : <LoadingRows rows={8} className={skeletonClasses} />;
  return (
    <ListStates rows={rows} query={query} failed={failed} skeleton={skeleton} empty={empty}>
      {(shown) =>
        showsCards ? (
          <Cards rows={shown} card={card ?? ((row) => <RowCard row={row} {...layout} />)} />
        ) : (
          <Rows rows={shown} {...layout} />
        )
      }
    </ListStates>
  );
}

const nothingFound = <EmptyState icon={<SearchX />} title="Nenhum registro encontrado" />;
const skeletonClasses = 'rounded-card bg-surface px-4 shadow-card';

const FIRST_SCREEN = 6;

/** Those that the first look shows are drawn before the others. */
function Cards<Row extends ListRow>({ rows, card }: { rows: readonly Row[]; card: (row: Row) => ReactNode }) {
  const drawsAll = useDeferredValue(true, false);
  const drawn = drawsAll ? rows : rows.slice(0, FIRST_SCREEN);
  return (
    <CardGrid>
      {drawn.map((row) => (
        <Fragment key={row.id}>{card(row)}</Fragment>
      ))}
    </CardGrid>
  );
}

/**
 * The head sticks to the nearest box that scrolls: the page, or the table's own card once it is too wide for that. The
 * row's menu stays in reach then.
 */
function Rows<Row extends ListRow>({
  rows,
  columns,
  selection,
  actions,
  onRowClick,
}: TableLayout<Row> & { rows: readonly Row[] }) {
  const { boxProps, overflows, wasDragged } = useDragScroll();
  return (
    <div
      {...boxProps}
      data-page-scroll
      className={classes(TABLE_CLASSES.container, 'relative', overflows ? draggableClasses : 'overflow-clip')}
    >
      <table className="w-full text-sm">
        <TableHead className="sticky -top-px z-10">
          {selection && (
            <HeadCell className="w-12">
              <span className="sr-only">Seleção</span>
            </HeadCell>
          )}
          {columns.map((column, place) => (
            <HeadCell
              key={column.title}
              align={column.align}
              className={classes(columnClasses(column), place === 0 && selection && 'pl-0')}
            >
              {column.title}
            </HeadCell>
          ))}
          {actions && (
            <HeadCell align="center" className={classes('w-16 last:pr-2', overflows && 'sticky right-0 bg-sunken')}>
              Ações
            </HeadCell>
          )}
        </TableHead>
        <tbody>
          {rows.map((row) => (
            <TableRow
              key={row.id}
              selected={selection?.has(row)}
              {...(onRowClick && openingProps(() => !wasDragged() && onRowClick(row)))}
              className={classes(
                onRowClick && 'cursor-pointer focus-visible:-outline-offset-2',
                overflows && !selection?.has(row) && 'bg-surface',
              )}
            >
              {selection && (
                <Cell className="pr-0 first:pl-2">
                  <SelectionBox selection={selection} row={row} />
                </Cell>
              )}
              {columns.map((column, place) => (
                <Cell
                  key={column.title}
                  align={column.align}
                  className={classes(
                    place === 0 ? 'min-w-40 py-1 font-medium text-ink' : 'whitespace-nowrap',
                    columnClasses(column),
                    place === 0 && selection && 'pl-0',
                  )}
                >
                  {cellContent(column, row)}
                </Cell>
              ))}
              {actions && (
                <Cell
                  align="center"
                  className={classes('last:pr-2 *:align-middle', overflows && 'sticky right-0 bg-inherit')}
                >
                  <ActionMenu actions={actions(row)} />
                </Cell>
              )}
            </TableRow>
          ))}
        </tbody>
      </table>
    </div>
  );
}

const draggableClasses =
  'max-h-full cursor-grab touch-pan-y overflow-auto select-none active:cursor-grabbing active:**:cursor-grabbing';

function columnClasses<Row>({ from, widthClass }: TableColumn<Row>): string {
  return classes(from === 'lg' && 'max-lg:hidden', from === 'xl' && 'max-xl:hidden', widthClass);
}
