import type { ComponentProps } from 'react';
import { classes } from '../classes.ts';
import { FieldLock } from '../fields/field-lock.tsx';

interface DialogBodyProps extends ComponentProps<'div'> {
  /** In a form: its save is running. */
  isLocked?: boolean;
}

/** The only part of a dialog that scrolls. */
export function DialogBody({ isLocked, className, ...props }: DialogBodyProps) {
  const body = <div {...props} className={classes('min-h-0 flex-1 overflow-y-auto px-gutter-5 py-5', className)} />;
  return isLocked === undefined ? body : <FieldLock isLocked={isLocked}>{body}</FieldLock>;
}
