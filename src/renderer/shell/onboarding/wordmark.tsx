import { classes } from '../ui/classes.ts';

interface WordmarkProps {
  /** On a dark ground the accent needs more light. */
  onDark?: boolean;
  className?: string;
}

export function Wordmark({ onDark = false, className }: WordmarkProps) {
  return (
    <span className={classes('font-semibold tracking-tight', className)}>
      Tol<span className={onDark ? 'text-accent-bright' : 'text-accent'}>varin</span>
    </span>
  );
}
