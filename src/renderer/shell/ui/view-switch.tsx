import { RadioGroup } from 'radix-ui';
import type { ReactNode } from 'react';
import { classes } from './classes.ts';
import { viewPartClasses, viewSwitchClasses } from './view-switch-classes.ts';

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
  disabled?: boolean;
  className?: string;
}

/** Two or three ways to see or enter the same thing. */
export function ViewSwitch<Value extends string>({
  label,
  choices,
  value,
  onValueChange,
  disabled,
  className,
}: ChoiceProps<Value>) {
  return (
    <RadioGroup.Root
      aria-label={label}
      value={value}
      disabled={disabled}
      onValueChange={(next) => onValueChange(next as Value)}
      className={classes(viewSwitchClasses, className)}
    >
      {choices.map((choice) => (
        <RadioGroup.Item
          key={choice.value}
          value={choice.value}
          aria-label={choice.icon ? choice.label : undefined}
          title={choice.icon ? choice.label : undefined}
          className={viewPartClasses(choice.value === value, Boolean(choice.icon))}
        >
          {choice.icon ?? choice.label}
        </RadioGroup.Item>
      ))}
    </RadioGroup.Root>
  );
}
