import type { ComponentProps } from 'react';
import { classes } from './classes.ts';
import { softTone, solidTone, type Tone } from './tone.ts';

/** For what needs a look. The normal state is a `StatusDot`. */
export function Badge({ tone = 'neutral', className, ...props }: ComponentProps<'span'> & { tone?: Tone }) {
  return (
    <span
      {...props}
      className={classes(
        'inline-flex h-6 shrink-0 items-center gap-1 rounded-badge px-2 text-xs font-medium whitespace-nowrap [&>svg]:size-3.5',
        softTone[tone],
        className,
      )}
    />
  );
}

/** A state that needs no action: a dot and quiet words. */
export function StatusDot({
  tone = 'success',
  className,
  children,
  ...props
}: ComponentProps<'span'> & { tone?: Tone }) {
  return (
    <span
      {...props}
      className={classes('inline-flex items-center gap-1.5 text-xs whitespace-nowrap text-ink-muted', className)}
    >
      <span className={classes('size-2 shrink-0 rounded-full', solidTone[tone])} />
      {children}
    </span>
  );
}
