import { RadioGroup } from 'radix-ui';
import { classes } from './classes.ts';
import type { ChoiceProps } from './view-switch.tsx';

/** A filter whose few values are all in sight. On phones the row scrolls sideways. */
export function PillFilter<Value extends string>({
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
      className={classes('-m-1 flex gap-1.5 overflow-x-auto p-1 pointer-coarse:scrollbar-none md:flex-wrap', className)}
    >
      {choices.map((choice) => (
        <RadioGroup.Item
          key={choice.value}
          value={choice.value}
          className="flex h-10 shrink-0 items-center gap-2 rounded-full bg-surface px-4 text-sm font-medium text-ink-muted shadow-card hover:text-ink aria-checked:bg-accent aria-checked:text-white aria-checked:shadow-none [&>svg]:size-4"
        >
          {choice.icon}
          {choice.label}
        </RadioGroup.Item>
      ))}
    </RadioGroup.Root>
  );
}
