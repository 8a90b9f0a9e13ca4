import { LoaderCircle } from 'lucide-react';
import type { ComponentProps, MouseEvent, ReactNode } from 'react';
import { type ButtonSize, type ButtonVariant, buttonClasses } from './button-classes.ts';

export interface ButtonProps extends ComponentProps<'button'> {
  variant?: ButtonVariant;
  size?: ButtonSize;
  icon?: ReactNode;
  /** The words shown while the action runs ("Salvando..."); the button does nothing meanwhile, but keeps the focus. */
  busy?: string | boolean;
}

export function Button({
  variant = 'secondary',
  size = 'md',
  icon,
  busy,
  disabled,
  onClick,
  className,
  children,
  ...props
}: ButtonProps) {
  return (
    <button
      type="button"
      {...props}
      disabled={disabled && !busy}
      aria-disabled={Boolean(busy) || props['aria-disabled']}
      aria-busy={Boolean(busy) || undefined}
      onClick={busy ? ignoreClick : onClick}
      className={buttonClasses(variant, size, className)}
    >
      {busy ? <LoaderCircle className="animate-spin" /> : icon}
      {busy ? busyWords(busy) : children}
    </button>
  );
}

/** For a busy button. Enter in a form's field clicks its submit button too. */
export function ignoreClick(event: MouseEvent) {
  event.preventDefault();
  event.stopPropagation();
}

const busyWords = (busy: string | true) => (busy === true ? 'Aguarde...' : busy);
