import type { ComponentProps, ReactNode } from 'react';
import { classes } from './classes.ts';

/** What was done, in a few lines: label at the left, value at the right. */
export function FactList({ className, ...props }: ComponentProps<'dl'>) {
  return <dl {...props} className={classes('divide-y divide-line rounded-card bg-canvas px-4', className)} />;
}

interface FactProps {
  label: ReactNode;
  /** The one figure the list is about. */
  highlight?: boolean;
  children: ReactNode;
}

export function Fact({ label, highlight = false, children }: FactProps) {
  return (
    <div className="flex items-baseline justify-between gap-4 py-2.5">
      <dt className="text-ink-muted">{label}</dt>
      <dd className={classes('money min-w-0 truncate font-semibold', highlight && 'text-2xl')}>{children}</dd>
    </div>
  );
}
