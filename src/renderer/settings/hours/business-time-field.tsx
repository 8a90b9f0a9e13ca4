import { useRef } from 'react';
import { TextField, type TextFieldProps } from '../../shell/ui/fields/text-field.tsx';

export interface BusinessTimeFieldProps extends Omit<TextFieldProps, 'type' | 'onChange' | 'onFocus' | 'onBlur'> {
  value: string;
  onValueChange: (time: string) => void;
  /** Corrects an entry when the field is left. On the way to 02:00 it holds 00:00 for a keystroke. */
  settle: (entered: string) => string;
}

/** When a company opens or closes. */
export function BusinessTimeField({ value, onValueChange, settle, ...props }: BusinessTimeFieldProps) {
  const valueAtFocus = useRef(value);
  return (
    <TextField
      type="time"
      {...props}
      value={value}
      onChange={(event) => onValueChange(event.target.value)}
      onFocus={() => {
        valueAtFocus.current = value;
      }}
      onBlur={() => value !== valueAtFocus.current && onValueChange(settle(value))}
    />
  );
}
