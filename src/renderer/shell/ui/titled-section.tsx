import type { ReactNode } from 'react';

interface TitledSectionProps {
  title: string;
  description: string;
  /** Stands at the right of the title. */
  action?: ReactNode;
  children?: ReactNode;
}

/** One subject of a form or a tab, with a sentence about it. */
export function TitledSection({ title, description, action, children }: TitledSectionProps) {
  return (
    <section>
      <div className="mb-3 flex flex-wrap items-center justify-between gap-3">
        <div className="min-w-0">
          <h3 className="text-base font-semibold">{title}</h3>
          <p className="text-ink-muted">{description}</p>
        </div>
        {action}
      </div>
      {children}
    </section>
  );
}
