import type { ComponentProps } from 'react';
import { classes } from '../classes.ts';
import { TABLE_CLASSES } from './table-classes.ts';

/** Holds a `TableHead` of `HeadCell` and a `tbody` of `TableRow` with `Cell`. The card around it scrolls sideways. */
export function Table({ className, ...props }: ComponentProps<'table'>) {
  return (
    <div className={classes(TABLE_CLASSES.container, className)}>
      <table {...props} className="w-full text-sm" />
    </div>
  );
}

export function TableHead({ children, className, ...props }: ComponentProps<'thead'>) {
  return (
    <thead {...props} className={classes(TABLE_CLASSES.header, className)}>
      <tr className="h-9">{children}</tr>
    </thead>
  );
}

export function TableRow({ selected = false, className, ...props }: ComponentProps<'tr'> & { selected?: boolean }) {
  return (
    <tr
      aria-selected={selected || undefined}
      {...props}
      className={classes(TABLE_CLASSES.row, selected && 'bg-accent-soft hover:bg-accent-soft', className)}
    />
  );
}

export type CellAlign = 'left' | 'center' | 'right';

interface CellLook {
  /** Amounts and quantities align right. */
  align?: CellAlign;
}

export function HeadCell({ align = 'left', className, ...props }: Omit<ComponentProps<'th'>, 'align'> & CellLook) {
  return <th scope="col" {...props} className={classes(headClasses[align], className)} />;
}

export function Cell({ align = 'left', className, ...props }: Omit<ComponentProps<'td'>, 'align'> & CellLook) {
  return <td {...props} className={classes(cellClasses[align], className)} />;
}

const headClasses: Record<CellAlign, string> = {
  left: TABLE_CLASSES.head,
  center: TABLE_CLASSES.headCenter,
  right: TABLE_CLASSES.headRight,
};

const cellClasses: Record<CellAlign, string> = {
  left: TABLE_CLASSES.cell,
  center: TABLE_CLASSES.cellCenter,
  right: TABLE_CLASSES.cellRight,
};
