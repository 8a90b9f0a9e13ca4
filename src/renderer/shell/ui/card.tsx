import type { ComponentProps } from 'react';
import { classes } from './classes.ts';

/** Inside a card use a `bg-canvas` well, never another card. */
export function Card({ className, ...props }: ComponentProps<'section'>) {
  return <section {...props} className={classes('rounded-card bg-surface p-5 shadow-card', className)} />;
}
