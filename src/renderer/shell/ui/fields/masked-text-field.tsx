import type { ChangeEvent } from 'react';
import { maskDigits, maskTyped } from './masked-typing.ts';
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

  function type({ currentTarget: input, nativeEvent }: ChangeEvent<HTMLInputElement>) {
    const { inputType } = nativeEvent as InputEvent;
    const typed = { text: input.value, cursor: input.selectionEnd ?? input.value.length, inputType };
    const { text, cursor } = maskTyped(typed, shown, mask);
    // React leaves the cursor alone where the field already shows what it is about to write.
    input.value = text;
    input.setSelectionRange(cursor, cursor);
    onValueChange(text);
  }

  return <TextField inputMode="numeric" {...props} value={shown} onChange={type} />;
}
