import { CircleCheck } from 'lucide-react';
import { RadioGroup } from 'radix-ui';
import type { ReactNode } from 'react';

interface ChoiceCardsProps<Value extends string> {
  /** Id of the heading that says what is being chosen. */
  labelledBy: string;
  choices: readonly { value: Value; label: string; description?: string; icon: ReactNode }[];
  value: Value | '';
  onValueChange: (value: Value) => void;
}

/** A few large choices of which one is marked. */
export function ChoiceCards<Value extends string>({
  labelledBy,
  choices,
  value,
  onValueChange,
}: ChoiceCardsProps<Value>) {
  return (
    <RadioGroup.Root
      aria-labelledby={labelledBy}
      value={value}
      onValueChange={(next) => onValueChange(next as Value)}
      className="grid gap-2 sm:grid-cols-2"
    >
      {choices.map((choice) => (
        <RadioGroup.Item
          key={choice.value}
          value={choice.value}
          className="group flex min-h-14 items-center gap-3 rounded-control border border-line-strong px-3 py-2 text-left hover:bg-canvas aria-checked:border-accent aria-checked:bg-accent-soft [&>svg]:size-5 [&>svg]:shrink-0 [&>svg]:text-ink-muted"
        >
          {choice.icon}
          <span className="min-w-0 flex-1">
            <span className="block font-medium">{choice.label}</span>
            {choice.description && <span className="block text-ink-muted">{choice.description}</span>}
          </span>
          <CircleCheck className="invisible text-accent! group-aria-checked:visible" />
        </RadioGroup.Item>
      ))}
    </RadioGroup.Root>
  );
}
