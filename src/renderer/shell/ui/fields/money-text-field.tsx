import type { ComponentProps } from 'react';
import { formatCentavosText, parseCentavosText } from '../../../data/money.ts';
import { MoneyField } from './money-field.tsx';

interface MoneyTextFieldProps extends Omit<ComponentProps<typeof MoneyField>, 'value' | 'onValueChange'> {
  /** 1234,56; empty while the field is. */
  value: string;
  onValueChange: (text: string) => void;
}

/** A money field whose amount is kept as text, as where a switch can make a percentage of it. */
export function MoneyTextField({ value, onValueChange, ...props }: MoneyTextFieldProps) {
  return (
    <MoneyField
      {...props}
      value={parseCentavosText(value)}
      onValueChange={(centavos) => onValueChange(formatCentavosText(centavos))}
    />
  );
}
