import type { ComponentProps, ReactNode } from 'react';
import { classes } from './classes.ts';
import { pressableRowClasses } from './tables/row-keys.ts';

interface ChoiceProps extends ComponentProps<'button'> {
  icon: ReactNode;
  name: string;
  description: string;
}

/** One of the few ways to go on that a dialog offers. The dialog walks through them with `walkRows`. */
export function Choice({ icon, name, description, children, ...button }: ChoiceProps) {
  return (
    <button
      type="button"
      data-row
      {...button}
      className={classes(
        pressableRowClasses,
        'border border-line-strong disabled:bg-sunken disabled:text-ink-faint [&>svg]:size-5 [&>svg]:shrink-0 [&>svg]:text-ink-muted',
      )}
    >
      {icon}
      <span>
        <span className="block text-base font-medium">{name}</span>
        <span className="block text-ink-muted">{description}</span>
        {children}
      </span>
    </button>
  );
}
