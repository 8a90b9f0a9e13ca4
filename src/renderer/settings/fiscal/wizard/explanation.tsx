import type { ReactNode } from 'react';

/** What a step tells beside its fields. */
export function Explanation({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <div className="space-y-1.5 rounded-card bg-canvas px-4 py-3 text-ink-muted [&_b]:font-medium [&_b]:text-ink [&_ul]:list-disc [&_ul]:pl-5">
      {title && <h3 className="font-semibold text-ink">{title}</h3>}
      {children}
    </div>
  );
}

/** A step's form with its explanations: side by side on a wide screen, else the form comes first. */
export function WithExplanations({ explanations, children }: { explanations: ReactNode; children: ReactNode }) {
  return (
    <div className="grid items-start gap-x-5 gap-y-4 xl:grid-cols-2">
      <div className="flex min-w-0 flex-col gap-4">{children}</div>
      <div className="flex min-w-0 flex-col gap-2">{explanations}</div>
    </div>
  );
}
