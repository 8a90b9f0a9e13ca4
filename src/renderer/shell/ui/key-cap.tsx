/*
 * Draws a key's name as a small cap, hidden where the pointer is coarse.
 */
import type { ReactNode } from 'react';

export function KeyCap({ children }: { children: ReactNode }) {
  return (
    <kbd className="rounded-badge bg-sunken px-2 py-0.5 font-sans text-xs font-medium text-ink-muted pointer-coarse:hidden">
      {children}
    </kbd>
  );
}
