import { LoaderCircle } from 'lucide-react';
import type { ComponentProps, ReactNode } from 'react';
import { type ButtonSize, type ButtonVariant, buttonClasses } from './button-classes.ts';

export interface ButtonProps extends ComponentProps<'button'> {
  variant?: ButtonVariant;
  size?: ButtonSize;
  icon?: ReactNode;
  /** The words shown while the action runs ("Salvando..."); the button is disabled meanwhile. */
  busy?: string | boolean;
}

export function Button({
  variant = 'secondary',
  size = 'md',
  icon,
  busy,
  disabled,
  className,
  children,
  ...props
}: ButtonProps) {
  return (
    <button
      type="button"
      {...props}
      disabled={disabled || Boolean(busy)}
      aria-busy={Boolean(busy) || undefined}
      className={buttonClasses(variant, size, className)}
    >
      {busy ? <LoaderCircle className="animate-spin" /> : icon}
      {busy ? busyWords(busy) : children}
    </button>
  );
}

const busyWords = (busy: string | true) => (busy === true ? 'Aguarde...' : busy);
