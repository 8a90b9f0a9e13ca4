import { classes } from './classes.ts';

export type ButtonVariant = keyof typeof variants;
export type ButtonSize = 'sm' | 'md' | 'lg';

/** The look of a button, also for links and other elements that act as one. */
export function buttonClasses(variant: ButtonVariant, size: ButtonSize, className?: string): string {
  return classes(base, sizes[size], variants[variant], className);
}

export function iconButtonClasses(variant: ButtonVariant, size: ButtonSize, className?: string): string {
  return classes(base, iconSizes[size], variants[variant], className);
}

const base =
  'inline-flex shrink-0 items-center justify-center rounded-control font-medium whitespace-nowrap transition-colors disabled:border-transparent disabled:bg-sunken disabled:text-ink-faint aria-busy:cursor-default aria-busy:border-transparent aria-busy:bg-sunken aria-busy:text-ink-faint [&>svg]:shrink-0';

const variants = {
  primary: 'bg-accent text-white hover:bg-accent-strong',
  confirm: 'bg-success text-white hover:bg-success-strong',
  /** The kitchen's last step. */
  'hand-over': 'bg-violet text-white hover:bg-violet-ink',
  danger: 'bg-danger text-white hover:bg-danger-strong',
  'danger-outline': 'border border-danger bg-surface text-danger-ink hover:bg-danger-soft',
  secondary: 'border border-line-strong bg-surface text-ink hover:bg-sunken',
  quiet: 'text-ink-muted hover:bg-sunken hover:text-ink',
  /** An icon inside a table row; `row-filled` when the row holds a value behind it. */
  row: 'text-edge hover:bg-sunken hover:text-ink in-aria-selected:text-ink-muted',
  'row-filled': 'bg-accent-soft text-accent-ink hover:bg-accent/15',
};

const sizes: Record<ButtonSize, string> = {
  sm: 'h-8 gap-1.5 px-2.5 text-sm [&>svg]:size-4',
  md: 'h-10 gap-2 px-4 text-sm [&>svg]:size-4',
  lg: 'h-12 gap-2 px-5 text-base [&>svg]:size-5',
};

const iconSizes: Record<ButtonSize, string> = {
  sm: 'size-8 [&>svg]:size-4',
  md: 'size-10 [&>svg]:size-5',
  lg: 'size-12 [&>svg]:size-5',
};
