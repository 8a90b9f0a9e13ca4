import type { ReactNode } from 'react';
import { classes } from '../ui/classes.ts';
import { Checkbox } from '../ui/fields/checkbox.tsx';
import type { ListRow, RowSelection } from './use-selection.ts';

export function SelectionBox<Row extends ListRow>({ selection, row }: { selection: RowSelection<Row>; row: Row }) {
  const isSelected = selection.has(row);
  const label = isSelected ? 'Desmarcar' : 'Selecionar';
  return (
    <Checkbox
      aria-label={label}
      title={label}
      checked={isSelected}
      disabled={selection.isWaiting}
      onCheckedChange={() => selection.toggle(row)}
    />
  );
}

interface SelectAllBoxProps {
  selection: Pick<RowSelection<ListRow>, 'rows' | 'coverage' | 'canToggleAll' | 'toggleAll'>;
  /** Where its words don't name it for screen readers. */
  label?: string;
  children: ReactNode;
}

/** Stands before a list's cards, at the left edge of what is done to the selected ones. */
export function SelectAllBox({ selection, label, children }: SelectAllBoxProps) {
  return (
    <Checkbox
      aria-label={label}
      checked={selection.coverage}
      disabled={!selection.canToggleAll}
      onCheckedChange={selection.toggleAll}
      className={classes(
        'shrink-0 rounded-control pl-3.75 font-medium whitespace-nowrap sm:pr-2 md:pl-4.75',
        selection.rows.length > 0 ? 'text-accent-ink' : 'text-ink-muted',
      )}
    >
      {children}
    </Checkbox>
  );
}
