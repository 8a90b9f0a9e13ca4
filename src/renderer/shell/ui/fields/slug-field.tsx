import { textBinding } from '../../form/text-binding.ts';
import { TextField, type TextFieldProps } from './text-field.tsx';

interface SlugFieldProps extends Omit<TextFieldProps, 'onChange'> {
  value: string;
  onValueChange: (slug: string) => void;
  /** What of the typed text may stand in the address. */
  slugify: (typed: string) => string;
}

/** A company's own part of a public address. It takes only what can stand there. */
export function SlugField({ value, onValueChange, slugify, ...props }: SlugFieldProps) {
  const text = textBinding({ value }, (typed) => onValueChange(typed.value ?? ''));
  return <TextField autoCapitalize="none" spellCheck={false} {...props} {...text('value', slugify)} />;
}
