import type { ReactNode } from 'react';

interface StorefrontSecondaryButtonProps {
  onClick?: () => void;
  desabilitado?: boolean;
  children: ReactNode;
}

export function StorefrontSecondaryButton({ onClick, desabilitado = false, children }: StorefrontSecondaryButtonProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      disabled={desabilitado}
      className="flex h-13 w-full items-center justify-center gap-2 rounded-card border border-line-strong bg-surface px-5 text-base font-semibold text-ink transition-colors hover:bg-sunken disabled:bg-sunken disabled:text-ink-faint"
    >
      {children}
    </button>
  );
}
