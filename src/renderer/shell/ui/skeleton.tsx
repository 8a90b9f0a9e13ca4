import type { ReactNode } from 'react';
import { classes } from './classes.ts';

/** The place of something on its way. Its size comes with the classes. */
export function SkeletonBlock({ className }: { className: string }) {
  return <div className={classes('rounded-control bg-sunken', className)} />;
}

export function SkeletonCard({ className, children }: { className?: string; children: ReactNode }) {
  return <div className={classes('rounded-card bg-surface p-5 shadow-card', className)}>{children}</div>;
}

/** As many as are wanted of the same piece. */
export function repeat(count: number, piece: (index: number) => ReactNode): ReactNode[] {
  return Array.from({ length: count }, (_, index) => piece(index));
}
