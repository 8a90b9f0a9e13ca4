/*
 * Renders a centred message saying that an area is still under construction, with an optional
 * title and room below for whatever the caller passes in. It reads no route and keeps no state, so
 * the caller decides on the heading and any button.
 */
import { Hammer } from 'lucide-react';
import type { ReactNode } from 'react';

interface UpcomingNoticeProps {
  title?: string;
  /** The way back. */
  children?: ReactNode;
}

/** Stands in for everything that isn't there yet. */
export function UpcomingNotice({ title = 'Página em construção', children }: UpcomingNoticeProps) {
  return (
    <div className="m-auto flex flex-col items-center p-6 text-center">
      <span className="flex size-14 items-center justify-center rounded-full bg-sunken text-ink-muted">
        <Hammer className="size-7" />
      </span>
      <h1 className="mt-4 text-xl font-semibold">{title}</h1>
      <p className="mt-1 max-w-80 text-base text-ink-muted">
        Esta área ainda está em construção e não pode ser usada nesta versão.
      </p>
      {children}
    </div>
  );
}
