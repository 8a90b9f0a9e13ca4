import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import type { TypedPart } from './contract-form-values.ts';

interface PartialAmountFieldProps {
  label: string;
  hint?: string;
  value: TypedPart;
  onValueChange: (value: TypedPart) => void;
}

/** A part of another amount, in percent or in reais. Each of the two keeps what was typed. */
export function PartialAmountField({ label, hint, value, onValueChange }: PartialAmountFieldProps) {
  return (
    <Field label={label} hint={hint}>
      <div className="flex gap-2">
        <ViewSwitch
          label={`${label} em`}
          choices={kinds}
          value={value.tipo}
          onValueChange={(tipo) => onValueChange({ ...value, tipo })}
          className="shrink-0"
        />
        {value.tipo === 'percentual' ? (
          <TextField
            inputMode="decimal"
            placeholder="0"
            className="text-right"
            action={<span className="pr-3 text-ink-faint">%</span>}
            value={value.percentual}
            onChange={({ target }) => onValueChange({ ...value, percentual: target.value.replace(/[^\d,.-]/g, '') })}
          />
        ) : (
          <MoneyField value={value.centavos} onValueChange={(centavos) => onValueChange({ ...value, centavos })} />
        )}
      </div>
    </Field>
  );
}

const kinds = [
  { value: 'percentual', label: '%' },
  { value: 'reais', label: 'R$' },
] as const;
