import { Eye, EyeOff } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { classes } from '../classes.ts';
import { IconButton } from '../icon-button.tsx';
import { TextField, type TextFieldProps } from './text-field.tsx';

interface PasswordFieldProps extends Omit<TextFieldProps, 'type' | 'action'> {
  /** A small mark inside the field, before its button. */
  adornment?: ReactNode;
}

export function PasswordField({ adornment, className, ...props }: PasswordFieldProps) {
  const [shown, setShown] = useState(false);
  return (
    <TextField
      autoComplete="current-password"
      {...props}
      type={shown ? 'text' : 'password'}
      className={classes(Boolean(adornment) && 'pr-32', className)}
      action={
        <>
          {adornment}
          <IconButton
            label={shown ? 'Ocultar senha' : 'Mostrar senha'}
            size={props.size === 'lg' ? 'md' : 'sm'}
            disabled={props.disabled}
            onClick={() => setShown(!shown)}
          >
            {shown ? <EyeOff /> : <Eye />}
          </IconButton>
        </>
      }
    />
  );
}
