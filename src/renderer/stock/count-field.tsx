import { useState } from 'react';
import { TextField } from '../shell/ui/fields/text-field.tsx';

interface CountFieldProps {
  label: string;
  value: number;
  onValueChange: (count: number) => void;
}

/** A code that is scanned into the field must not become a count. */
const MOST = 9999;

/** How many labels or tickets: a whole number, at least 1. What is typed stays in sight until the field is left. */
export function CountField({ label, value, onValueChange }: CountFieldProps) {
  const [typed, setTyped] = useState<string | null>(null);

  function type(text: string) {
    if (Number(text) > MOST) return;
    setTyped(text);
    onValueChange(Math.max(1, Math.round(Number(text))));
  }

  return (
    <span className="w-24 shrink-0">
      <TextField
        type="number"
        inputMode="numeric"
        min={1}
        step={1}
        aria-label={label}
        className="text-right"
        value={typed ?? value}
        onChange={({ target }) => type(target.value)}
        onBlur={() => setTyped(null)}
      />
    </span>
  );
}
