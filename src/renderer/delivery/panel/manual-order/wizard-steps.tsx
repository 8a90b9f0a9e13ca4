import { classes } from '../../../shell/ui/classes.ts';
import { StepNumber } from '../../../shell/ui/step-number.tsx';
import { MANUAL_ORDER_STEPS } from './manual-order-form.ts';

interface WizardStepsProps {
  step: number;
  /** Only to the steps that are done. */
  onBackTo: (step: number) => void;
}

export function WizardSteps({ step, onBackTo }: WizardStepsProps) {
  return (
    <ol className="flex shrink-0 gap-1 border-b border-line px-3 py-2 sm:px-5">
      {MANUAL_ORDER_STEPS.map((title, index) => {
        const isDone = index < step;
        const isCurrent = index === step;
        return (
          <li key={title} className="min-w-0 flex-1">
            <button
              type="button"
              disabled={!isDone}
              aria-current={isCurrent ? 'step' : undefined}
              onClick={() => onBackTo(index)}
              className={classes(
                'flex h-10 w-full items-center justify-center gap-2 rounded-control px-1 font-medium max-sm:text-xs',
                isCurrent ? 'bg-accent-soft text-accent-ink' : isDone ? 'hover:bg-sunken' : 'text-ink-faint',
              )}
            >
              <StepNumber step={index + 1} current={step + 1} className="max-sm:hidden" />
              <span className="truncate">{title}</span>
            </button>
          </li>
        );
      })}
    </ol>
  );
}
