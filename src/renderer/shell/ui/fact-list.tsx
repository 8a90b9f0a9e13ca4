import type { ComponentProps, ReactNode } from 'react';
import { classes } from './classes.ts';

/** What was done, in a few lines: label at the left, value at the right. */
export function FactList({ className, ...props }: ComponentProps<'dl'>) {
  return <dl {...props} className={classes('divide-y divide-line rounded-card bg-canvas px-4', className)} />;
}

interface FactProps {
  label: ReactNode;
  icon?: ReactNode;
  /** The one figure the list is about. */
  highlight?: boolean;
  /** Colours the value and the icon. */
  className?: string;
  children: ReactNode;
}

export function Fact({ label, icon, highlight = false, className, children }: FactProps) {
  return (
    <div className="flex items-baseline justify-between gap-4 py-2.5">
      <dt className="flex items-center gap-2 text-ink-muted">
        {icon && <span className={classes('[&>svg]:size-4', className)}>{icon}</span>}
        {label}
      </dt>
      <dd className={classes('min-w-0 text-right font-semibold tabular-nums', highlight && 'text-2xl', className)}>
        {children}
      </dd>
    </div>
  );
}
