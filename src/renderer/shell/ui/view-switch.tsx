import { RadioGroup } from 'radix-ui';
import type { ReactNode } from 'react';
import { classes } from './classes.ts';

export interface Choice<Value extends string> {
  value: Value;
  label: string;
  /** A view switch shows it in place of the label, a pill before it. */
  icon?: ReactNode;
}

export interface ChoiceProps<Value extends string> {
  /** What is being chosen, for screen readers. */
  label: string;
  choices: readonly Choice<Value>[];
  value: Value;
  onValueChange: (value: Value) => void;
  className?: string;
}

/** Two or three ways to see or enter the same thing. */
export function ViewSwitch<Value extends string>({
  label,
  choices,
  value,
  onValueChange,
  className,
}: ChoiceProps<Value>) {
  return (
    <RadioGroup.Root
      aria-label={label}
      value={value}
      onValueChange={(next) => onValueChange(next as Value)}
      className={classes('inline-flex rounded-control bg-sunken p-0.5', className)}
    >
      {choices.map((choice) => (
        <RadioGroup.Item
          key={choice.value}
          value={choice.value}
          aria-label={choice.icon ? choice.label : undefined}
          title={choice.icon ? choice.label : undefined}
          className={classes(
            'h-9 rounded-badge text-sm font-medium whitespace-nowrap text-ink-muted hover:text-ink aria-checked:bg-surface aria-checked:text-accent aria-checked:shadow-card [&>svg]:size-4',
            choice.icon ? 'px-2.5' : 'px-4',
          )}
        >
          {choice.icon ?? choice.label}
        </RadioGroup.Item>
      ))}
    </RadioGroup.Root>
  );
}
