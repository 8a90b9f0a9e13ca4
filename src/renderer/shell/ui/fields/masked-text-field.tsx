import { maskDigits, takeMasked } from './masked-typing.ts';
import { TextField, type TextFieldProps } from './text-field.tsx';

interface MaskedTextFieldProps
  extends Omit<TextFieldProps, 'type' | 'value' | 'defaultValue' | 'onChange' | 'maxLength'> {
  /** With or without its punctuation. */
  value: string;
  /** Gets the text as it is shown; empty without digits. */
  onValueChange: (text: string) => void;
  /** Such as `formatCpf`, `formatCep` or `formatPhoneBr`. */
  mask: (text: string) => string;
}

/** For numbers that are written with punctuation. */
export function MaskedTextField({ value, onValueChange, mask, ...props }: MaskedTextFieldProps) {
  const shown = maskDigits(value, mask);

  return (
    <TextField
      inputMode="numeric"
      isTypedAnew={false}
      {...props}
      value={shown}
      onChange={(event) => onValueChange(takeMasked(event, shown, mask))}
    />
  );
}
