import type { ReactNode } from 'react';
import { openingProps } from '../shell/page/table-layout.ts';
import type { ListRow } from '../shell/page/use-selection.ts';
import { classes } from '../shell/ui/classes.ts';
import { useMobileViewport } from '../shell/use-mobile-viewport.ts';
import { LineBox } from './line-box.tsx';

export interface LineColumn<Row> {
  title: string;
  /** Names the line. */
  isName?: boolean;
  /** Amounts align right. */
  isAmount?: boolean;
  cell: (row: Row) => ReactNode;
}

interface LineTableProps<Row extends ListRow> {
  rows: readonly Row[];
  columns: readonly LineColumn<Row>[];
  /** The columns' widths, as one `grid-cols-[…]` class. */
  widths: string;
  /** Phones show each row as this. */
  card: (row: Row) => ReactNode;
  onRowClick?: (row: Row) => void;
}

/** The lines of a payment; on phones as cards. */
export function LineTable<Row extends ListRow>({ rows, columns, widths, card, onRowClick }: LineTableProps<Row>) {
  const showsCards = useMobileViewport();
  const opening = (row: Row) => onRowClick && openingProps(() => onRowClick(row));
  const rowClasses = classes(
    'border-t border-line px-4 text-sm',
    onRowClick && 'cursor-pointer -outline-offset-2 hover:bg-canvas',
  );
  return (
    <div className="overflow-hidden rounded-control bg-surface shadow-card">
      {!showsCards && (
        <div className={classes('grid h-9 items-center gap-x-3 bg-sunken px-4 text-xs text-ink-muted', widths)}>
          {columns.map(({ title, isAmount }) => (
            <span key={title} className={classes('truncate font-medium', isAmount && 'text-right')}>
              {title}
            </span>
          ))}
        </div>
      )}
      <LineBox rows={rows} rowHeight={showsCards ? 76 : 48}>
        {(row) =>
          showsCards ? (
            <div {...opening(row)} className={classes(rowClasses, 'py-2.5')}>
              {card(row)}
            </div>
          ) : (
            <div {...opening(row)} className={classes(rowClasses, 'grid min-h-12 items-center gap-x-3', widths)}>
              {columns.map((column) => (
                <LineCell key={column.title} column={column} content={column.cell(row)} />
              ))}
            </div>
          )
        }
      </LineBox>
    </div>
  );
}

function LineCell<Row>({ column: { isName, isAmount }, content }: { column: LineColumn<Row>; content: ReactNode }) {
  if (isAmount) return <span className="money text-right font-semibold">{content}</span>;
  return (
    <span
      title={typeof content === 'string' ? content : undefined}
      // Cut, a control would lose its focus ring.
      className={classes('not-has-[button]:truncate', isName ? 'font-medium' : 'text-ink-muted')}
    >
      {content}
    </span>
  );
}
