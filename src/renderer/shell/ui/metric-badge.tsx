import type { ReactNode } from 'react';
import { classes } from './classes.ts';
import { softTone } from './tone.ts';

export type MetricColor = keyof typeof colors;

interface MetricBadgeProps {
  color?: MetricColor;
  /** Takes the dot's place. */
  icon?: ReactNode;
  children: ReactNode;
}

/** A figure in the page header. */
export function MetricBadge({ color = 'slate', icon, children }: MetricBadgeProps) {
  const { ground, dot } = colors[color];
  return (
    <span
      className={classes(
        'money inline-flex h-6 items-center gap-1.5 rounded-badge px-2 text-xs font-medium [&>svg]:size-3.5',
        ground,
      )}
    >
      {icon ?? <span className={classes('size-1.5 rounded-full', dot)} />}
      {children}
    </span>
  );
}

const colors = {
  slate: { ground: softTone.neutral, dot: 'bg-ink-muted' },
  green: { ground: softTone.success, dot: 'bg-success' },
  emerald: { ground: softTone.success, dot: 'bg-success' },
  orange: { ground: softTone.warning, dot: 'bg-occupied' },
  amber: { ground: softTone.warning, dot: 'bg-warning' },
  blue: { ground: softTone.accent, dot: 'bg-accent' },
  indigo: { ground: softTone.accent, dot: 'bg-accent-strong' },
  purple: { ground: softTone.violet, dot: 'bg-violet' },
  red: { ground: softTone.danger, dot: 'bg-danger' },
};
