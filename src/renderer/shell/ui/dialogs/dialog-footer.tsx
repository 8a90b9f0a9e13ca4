import type { ComponentProps } from 'react';
import { classes } from '../classes.ts';

/** Buttons in reading order, the main one last: at the far right, and on top where they stack on phones without a keyboard. */
export function DialogFooter({ className, ...props }: ComponentProps<'footer'>) {
  return (
    <footer
      {...props}
      className={classes(
        'flex shrink-0 flex-col-reverse gap-2 border-t border-line px-5 py-3 max-sm:[&>button]:h-12 max-sm:[&>button]:text-base max-sm:in-data-typing:flex-row max-sm:in-data-typing:flex-wrap max-sm:in-data-typing:[&>button]:grow sm:flex-row sm:items-center sm:justify-end',
        className,
      )}
    />
  );
}
