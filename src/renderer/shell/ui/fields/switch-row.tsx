import { type ReactNode, useId } from 'react';
import { Switch } from './switch.tsx';

interface SwitchRowProps {
  label: string;
  hint?: ReactNode;
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
}

/** A setting that is on or off: `<SwitchRow label="…" {...form.field('ativo')} />`. The whole row can be touched. */
export function SwitchRow({ label, hint, value, onValueChange, disabled }: SwitchRowProps) {
  const hintId = useId();
  return (
    <Switch
      checked={value}
      onCheckedChange={onValueChange}
      disabled={disabled}
      aria-label={label}
      aria-describedby={hint ? hintId : undefined}
      className="w-full flex-row-reverse gap-4"
    >
      <span className="min-w-0 flex-1">
        <span className="block font-medium">{label}</span>
        {hint && (
          <span id={hintId} className="block text-ink-muted">
            {hint}
          </span>
        )}
      </span>
    </Switch>
  );
}
