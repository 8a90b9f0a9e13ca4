/*
 * Shows a labelled group of cards of which one is chosen. It keeps no state: a click reports the
 * option's value, and the card is marked once the caller passes that value back.
 */
import { OptionCard } from '../frame/option-card.tsx';

interface OptionGroupProps<Value extends string> {
  label: string;
  options: readonly { value: Value; name: string; description: string }[];
  value: Value;
  onValueChange: (value: Value) => void;
  className?: string;
}

/**
 * Value is inferred from the props, so a caller with literal options gets their union in its
 * handler, not any string.
 */
export function OptionGroup<Value extends string>({
  label,
  options,
  value,
  onValueChange,
  className = 'grid gap-2',
}: OptionGroupProps<Value>) {
  return (
    <fieldset>
      <legend className="mb-1.5 font-medium">{label}</legend>
      <div className={className}>
        {options.map(({ value: option, name, description }) => (
          <OptionCard
            key={option}
            name={name}
            description={description}
            isChosen={option === value}
            onClick={() => onValueChange(option)}
          />
        ))}
      </div>
    </fieldset>
  );
}
