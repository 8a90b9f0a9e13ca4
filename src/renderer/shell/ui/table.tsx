import type { ComponentProps } from 'react';
import { classes } from './classes.ts';

/** Holds a `TableHead` of `HeadCell` and a `tbody` of `TableRow` with `Cell`. The card around it scrolls sideways. */
export function Table({ className, ...props }: ComponentProps<'table'>) {
  return (
    <div className={classes('overflow-x-auto rounded-card bg-surface shadow-card', className)}>
      <table {...props} className="w-full text-sm" />
    </div>
  );
}

export function TableHead({ children, className, ...props }: ComponentProps<'thead'>) {
  return (
    <thead {...props} className={classes('bg-sunken text-left text-xs text-ink-muted', className)}>
      <tr className="h-9">{children}</tr>
    </thead>
  );
}

export function TableRow({ selected = false, className, ...props }: ComponentProps<'tr'> & { selected?: boolean }) {
  return (
    <tr
      aria-selected={selected || undefined}
      {...props}
      className={classes('h-12 border-t border-line', selected ? 'bg-accent-soft' : 'hover:bg-canvas', className)}
    />
  );
}

interface CellLook {
  /** Amounts and quantities align right. */
  align?: 'left' | 'right';
}

export function HeadCell({ align = 'left', className, ...props }: Omit<ComponentProps<'th'>, 'align'> & CellLook) {
  return <th scope="col" {...props} className={classes(cellClasses[align], 'font-medium', className)} />;
}

export function Cell({ align = 'left', className, ...props }: Omit<ComponentProps<'td'>, 'align'> & CellLook) {
  return <td {...props} className={classes(cellClasses[align], className)} />;
}

const cellClasses = {
  left: 'px-2 text-left first:pl-4 last:pr-4',
  right: 'px-2 text-right whitespace-nowrap first:pl-4 last:pr-4',
};
