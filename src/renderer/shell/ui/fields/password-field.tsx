import { Eye, EyeOff } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { classes } from '../classes.ts';
import { IconButton } from '../icon-button.tsx';
import { dottedText } from './dotted-text.ts';
import { TextField, type TextFieldProps } from './text-field.tsx';

interface PasswordFieldProps extends Omit<TextFieldProps, 'type' | 'action'> {
  /** Only for the user's own login: with it the browser may save the password and fill it in. */
  autoComplete?: 'current-password' | 'new-password';
  /** A small mark inside the field, before its button. */
  adornment?: ReactNode;
}

export function PasswordField({ autoComplete, adornment, className, ...props }: PasswordFieldProps) {
  const [shown, setShown] = useState(false);
  return (
    <TextField
      {...dottedText}
      {...(autoComplete && { type: shown ? 'text' : 'password', autoComplete })}
      {...props}
      className={classes(!shown && dottedText.className, Boolean(adornment) && 'pr-32', className)}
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
