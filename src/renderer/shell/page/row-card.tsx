/*
 * Draws one row from the same `TableLayout` that describes a table: the first column heads the
 * card, and the others become pairs of title and value. Selection, menu and opening by click each
 * appear only if the layout provides them. `cellContent` fills heading and values alike, so an
 * empty cell shows a dash.
 */
import { classes } from '../ui/classes.ts';
import { ActionMenu } from './action.tsx';
import { SelectionBox } from './selection-box.tsx';
import { cellContent, openingProps, type TableLayout } from './table-layout.ts';
import type { ListRow } from './use-selection.ts';

/** A table's row as a card, for lists that draw none of their own. */
export function RowCard<Row extends ListRow>({
  row,
  columns: [name, ...facts],
  selection,
  actions,
  onRowClick,
}: TableLayout<Row> & { row: Row }) {
  // Without `onRowClick` nothing is spread, so the card takes no keyboard focus. When no facts
  // remain, `empty:hidden` removes the list and its padding.
  return (
    <article
      {...(onRowClick && openingProps(() => onRowClick(row)))}
      className={classes(
        'rounded-card bg-surface shadow-card',
        onRowClick && 'cursor-pointer',
        selection?.has(row) && 'bg-accent-soft',
      )}
    >
      <div className={classes('flex min-h-12 items-center p-1', !selection && 'pl-4')}>
        {selection && <SelectionBox selection={selection} row={row} />}
        <div className="min-w-0 flex-1 font-semibold wrap-anywhere">{name && cellContent(name, row)}</div>
        {actions && <ActionMenu actions={actions(row)} />}
      </div>
      <dl className="grid grid-cols-2 gap-x-4 gap-y-2 px-4 pb-3 empty:hidden">
        {facts
          .filter(({ from }) => from !== 'xl')
          .map((column) => (
            <div key={column.title}>
              <dt className="text-xs text-ink-muted">{column.title}</dt>
              <dd className={classes('wrap-anywhere', column.align === 'right' && 'font-semibold')}>
                {cellContent(column, row)}
              </dd>
            </div>
          ))}
      </dl>
    </article>
  );
}
