import type { ReactNode } from 'react';
import { classes } from './classes.ts';
import { softTone, type Tone } from './tone.ts';

interface EmptyStateProps {
  icon: ReactNode;
  title: string;
  description?: string;
  tone?: Tone;
  /** The button that ends the emptiness. */
  children?: ReactNode;
}

export function EmptyState({ icon, title, description, tone = 'neutral', children }: EmptyStateProps) {
  return (
    <div className="flex flex-col items-center px-6 py-8 text-center">
      <span className={classes('flex size-12 items-center justify-center rounded-full [&>svg]:size-6', softTone[tone])}>
        {icon}
      </span>
      <p className="mt-3 text-base font-semibold text-balance">{title}</p>
      {description && <p className="mt-0.5 max-w-sm text-balance text-ink-muted">{description}</p>}
      {children && <div className="mt-4">{children}</div>}
    </div>
  );
}
