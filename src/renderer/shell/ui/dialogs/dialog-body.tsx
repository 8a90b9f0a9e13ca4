import type { ComponentProps } from 'react';
import { classes } from '../classes.ts';

/** The only part of a dialog that scrolls. */
export function DialogBody({ className, ...props }: ComponentProps<'div'>) {
  return <div {...props} className={classes('min-h-0 flex-1 overflow-y-auto p-5', className)} />;
}
