import type { ReactNode } from 'react';
import { classes } from './classes.ts';
import { softTone } from './tone.ts';

export type MetricColor = keyof typeof METRIC_CHIP_CLASSES;

interface MetricBadgeProps {
  color?: MetricColor;
  /** Takes the dot's place. */
  icon?: ReactNode;
  children: ReactNode;
}

/** A figure in the page header. */
export function MetricBadge({ color = 'slate', icon, children }: MetricBadgeProps) {
  return (
    <span
      className={classes(
        'money inline-flex h-6 items-center gap-1.5 rounded-badge px-2 text-xs font-medium [&>svg]:size-3.5',
        METRIC_CHIP_CLASSES[color],
      )}
    >
      {icon ?? <span className={classes('size-1.5 rounded-full', METRIC_DOT_CLASSES[color])} />}
      {children}
    </span>
  );
}

export const METRIC_CHIP_CLASSES = {
  slate: softTone.neutral,
  green: softTone.success,
  orange: softTone.warning,
  blue: softTone.accent,
  purple: softTone.violet,
  red: softTone.danger,
  emerald: softTone.success,
  amber: softTone.warning,
  indigo: softTone.accent,
};

export const METRIC_DOT_CLASSES: Record<MetricColor, string> = {
  slate: 'bg-ink-muted',
  green: 'bg-success',
  orange: 'bg-occupied',
  blue: 'bg-accent',
  purple: 'bg-violet',
  red: 'bg-danger',
  emerald: 'bg-success',
  amber: 'bg-warning',
  indigo: 'bg-accent-strong',
};
