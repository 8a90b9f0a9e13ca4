import type { ComponentProps } from 'react';
import { type ButtonSize, type ButtonVariant, iconButtonClasses } from './button-classes.ts';

interface IconButtonProps extends ComponentProps<'button'> {
  /** What the button does, for its tip and for screen readers. */
  label: string;
  variant?: ButtonVariant;
  size?: ButtonSize;
}

/** A button that shows only its icon, given as its child. */
export function IconButton({ label, variant = 'quiet', size = 'md', className, ...props }: IconButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      title={label}
      {...props}
      className={iconButtonClasses(variant, size, className)}
    />
  );
}
