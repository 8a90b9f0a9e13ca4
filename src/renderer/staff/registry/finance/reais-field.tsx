import { useState } from 'react';
import { parseReaisText } from '../../../data/money.ts';
import { formatTrimmedDecimal } from '../../../data/numbers.ts';
import { TextField, type TextFieldProps } from '../../../shell/ui/fields/text-field.tsx';
import { keepDecimal } from './typed-decimal.ts';

interface ReaisFieldProps extends Omit<TextFieldProps, 'type' | 'value' | 'defaultValue' | 'onChange'> {
  /** Centavos; none while the field is empty. */
  value: number | null;
  onValueChange: (centavos: number | null) => void;
}

/** For an amount in reais that is mostly a round one: 1500 is R$ 1.500,00. What was typed stays as long as it says the amount. */
export function ReaisField({ value, onValueChange, ...props }: ReaisFieldProps) {
  const [typed, setTyped] = useState('');
  const shown = centavosOf(typed) === value ? typed : value ? formatTrimmedDecimal(value / 100) : '';
  return (
    <TextField
      inputMode="decimal"
      {...props}
      value={shown}
      onChange={({ currentTarget: input }) => {
        const text = keepDecimal(input.value);
        setTyped(text);
        onValueChange(centavosOf(text));
      }}
    />
  );
}

function centavosOf(typed: string): number | null {
  return typed === '' ? null : parseReaisText(typed);
}
