import { useState } from 'react';
import { keepDecimal } from '../../data/numbers.ts';
import { TextField, type TextFieldProps } from '../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import type { TipoDescontoItem } from '../orcamento-record.ts';
import { percentageOf } from './typed-percentage.ts';

interface PercentageFieldProps extends Omit<TextFieldProps, 'value' | 'defaultValue' | 'onChange'> {
  /** From 0 to 100; null while the field is empty. */
  value: number | null;
  onValueChange: (percentage: number | null) => void;
}

/** Keeps the text as it is typed, so that "12," can become "12,5". */
export function PercentageField({ value, onValueChange, onBlur, ...props }: PercentageFieldProps) {
  const [typed, setTyped] = useState<string | null>(null);

  function type(text: string) {
    const percentage = percentageOf(text);
    if (percentage === undefined) return;
    setTyped(percentage === 100 ? '100' : keepDecimal(text));
    onValueChange(percentage);
  }

  return (
    <TextField
      inputMode="decimal"
      placeholder="0"
      {...props}
      className="text-right"
      value={typed ?? value ?? ''}
      onChange={(event) => type(event.currentTarget.value)}
      onBlur={(event) => {
        setTyped(null);
        onBlur?.(event);
      }}
    />
  );
}

interface DiscountKindSwitchProps {
  label: string;
  value: TipoDescontoItem;
  onValueChange: (tipo: TipoDescontoItem) => void;
  disabled?: boolean;
}

export function DiscountKindSwitch(props: DiscountKindSwitchProps) {
  return <ViewSwitch {...props} choices={kinds} className="shrink-0" />;
}

const kinds = [
  { value: 'percentual' as const, label: 'Percentual', icon: '%' },
  { value: 'valor' as const, label: 'Reais', icon: 'R$' },
];
