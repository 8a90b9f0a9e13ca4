/*
 * Draws a full-width text button without a filled background, for the choice that stands beside a
 * panel's main one.
 */
import type { ReactNode } from 'react';

interface QuietButtonProps {
  desabilitado?: boolean;
  onClick: () => void;
  children: ReactNode;
}

/** The other way out, under a panel's main button. */
export function QuietButton({ desabilitado, onClick, children }: QuietButtonProps) {
  // The explicit type keeps a click from submitting a form around it.
  return (
    <button
      type="button"
      disabled={desabilitado}
      onClick={onClick}
      className="mt-1 h-12 w-full rounded-card font-semibold text-(--delivery-primary) transition-colors hover:bg-(--delivery-primary-soft) disabled:text-ink-faint"
    >
      {children}
    </button>
  );
}
