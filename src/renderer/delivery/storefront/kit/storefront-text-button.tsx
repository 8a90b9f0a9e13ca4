import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';

interface StorefrontTextButtonProps {
  onClick?: () => void;
  perigo?: boolean;
  children: ReactNode;
}

export function StorefrontTextButton({ onClick, perigo = false, children }: StorefrontTextButtonProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className={classes(
        'inline-flex h-10 shrink-0 items-center gap-1.5 rounded-control px-2 text-sm font-semibold transition-colors',
        perigo
          ? 'text-danger-ink hover:bg-danger-soft'
          : 'text-(--delivery-primary) hover:bg-(--delivery-primary-soft)',
      )}
    >
      {children}
    </button>
  );
}
