import type { KeyboardEvent, MouseEvent, ReactNode } from 'react';
import type { CellAlign } from '../ui/tables/table.tsx';
import type { Action } from './action.tsx';
import type { ListRow, RowSelection } from './use-selection.ts';

export interface TableColumn<Row> {
  title: string;
  /** Where there is nothing to show, the table puts a dash. */
  cell: (row: Row) => ReactNode;
  align?: CellAlign;
  /** Classes that set the width of the column's cells. */
  widthClass?: string;
  /** The narrowest window whose table has the column: 1024 or 1280 px. A card leaves out those of `xl`. */
  from?: 'lg' | 'xl';
  hidden?: boolean;
}

/** What the table and the cards of a list have in common. */
export interface TableLayout<Row extends ListRow> {
  /** The first one names the row: it alone wraps, and it heads a card. */
  columns: readonly TableColumn<Row>[];
  /** Gives each row a box to tick. */
  selection?: RowSelection<Row>;
  /** Gives each row its menu. */
  actions?: (row: Row) => readonly Action[];
  onRowClick?: (row: Row) => void;
}

export function cellContent<Row>({ cell }: TableColumn<Row>, row: Row): ReactNode {
  const content = cell(row);
  return content === 0 ? content : content || '—';
}

/** A row or card opens by a click or by Enter; what is pressed on a control in it, or in its menu, is that control's. */
export function openingProps(open: () => void) {
  return {
    tabIndex: 0,
    onClick({ currentTarget: row, target }: MouseEvent<HTMLElement>) {
      const control = (target as Element).closest('button, a, input, select, textarea, label, [role="button"]');
      if (row.contains(target as Node) && !control) open();
    },
    onKeyDown(event: KeyboardEvent<HTMLElement>) {
      if (event.key !== 'Enter' || event.target !== event.currentTarget) return;
      // The same key would go on to press the first button of what opens.
      event.preventDefault();
      open();
    },
  };
}
