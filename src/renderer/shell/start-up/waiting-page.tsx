import { LoaderCircle } from 'lucide-react';
import type { ReactNode } from 'react';

/** A whole page that says what it waits for. */
export function WaitingPage({ children }: { children: ReactNode }) {
  return (
    <main className="flex min-h-dvh items-center justify-center gap-3 text-base text-ink-muted" role="status">
      <LoaderCircle className="size-6 animate-spin text-accent" />
      {children}
    </main>
  );
}
