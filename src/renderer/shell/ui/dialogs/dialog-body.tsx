import type { ComponentProps } from 'react';
import { classes } from '../classes.ts';
import { FieldLock } from '../fields/field-lock.tsx';

interface DialogBodyProps extends ComponentProps<'div'> {
  /** In a form: its save is running. */
  isLocked?: boolean;
  /** What it shows is read first, or changes with the steps: a least height keeps the dialog from jumping. */
  isSteady?: boolean;
}

/** The only part of a dialog that scrolls. With no button in it or below it, only `tabIndex={0}` lets the keyboard do so. */
export function DialogBody({ isLocked, isSteady, className, ...props }: DialogBodyProps) {
  const body = (
    <div
      {...props}
      className={classes(
        'min-h-0 flex-1 overflow-y-auto px-gutter-5 py-5 -outline-offset-2',
        // In a low window head and foot have their room first.
        isSteady && 'sm:min-h-[min(16rem,calc(var(--visible-height,100dvh)-24rem))]',
        className,
      )}
    />
  );
  return isLocked === undefined ? body : <FieldLock isLocked={isLocked}>{body}</FieldLock>;
}
