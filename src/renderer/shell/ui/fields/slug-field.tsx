import type { ChangeEvent } from 'react';
import { TextField, type TextFieldProps } from './text-field.tsx';

interface SlugFieldProps extends Omit<TextFieldProps, 'onChange'> {
  value: string;
  onValueChange: (slug: string) => void;
  /** What of the typed text may stand in the address. */
  slugify: (typed: string) => string;
}

/** A company's own part of a public address. It takes only what can stand there, and the caret keeps its place. */
export function SlugField({ onValueChange, slugify, ...props }: SlugFieldProps) {
  function type({ currentTarget: input }: ChangeEvent<HTMLInputElement>) {
    const cursor = slugify(input.value.slice(0, input.selectionEnd ?? undefined)).length;
    // React leaves the cursor alone where the field already shows what it is about to write.
    input.value = slugify(input.value);
    input.setSelectionRange(cursor, cursor);
    onValueChange(input.value);
  }

  return <TextField autoCapitalize="none" spellCheck={false} {...props} onChange={type} />;
}
