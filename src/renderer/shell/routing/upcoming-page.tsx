import { Hammer } from 'lucide-react';
import type { ReactNode } from 'react';

interface UpcomingPageProps {
  title?: string;
  sidebar?: ReactNode;
  /** The way back. */
  children?: ReactNode;
}

/** Stands in for everything that isn't there yet. */
export function UpcomingPage({ title = 'Página em construção', sidebar, children }: UpcomingPageProps) {
  return (
    <div className="flex min-h-dvh">
      {sidebar}
      <main className="flex flex-1 flex-col items-center justify-center p-6 text-center">
        <span className="flex size-14 items-center justify-center rounded-full bg-sunken text-ink-muted">
          <Hammer className="size-7" />
        </span>
        <h1 className="mt-4 text-xl font-semibold">{title}</h1>
        <p className="mt-1 max-w-80 text-base text-ink-muted">
          Esta área ainda está em construção e não pode ser usada nesta versão.
        </p>
        {children}
      </main>
    </div>
  );
}
