import { Check } from 'lucide-react';
import { classes } from './classes.ts';

interface StepNumberProps {
  /** Counted from 1, as is `current`. */
  step: number;
  /** The open step; those before it are done. */
  current: number;
  className?: string;
}

/** Stands before a step's name and tells how far the way has been gone. */
export function StepNumber({ step, current, className }: StepNumberProps) {
  return (
    <span
      className={classes(
        'flex size-6 shrink-0 items-center justify-center rounded-full text-xs font-semibold',
        step === current
          ? 'bg-accent text-white'
          : step < current
            ? 'bg-success-soft text-success-ink'
            : 'bg-sunken text-ink-muted',
        className,
      )}
    >
      {step < current ? <Check aria-label="Concluído" className="size-4" /> : step}
    </span>
  );
}
