import type { ReactNode } from 'react';

type FactEntry = readonly [label: string, value: ReactNode];

/** What a dialog tells of a record, side by side; what has no value is left out. */
export function RecordFacts({ facts }: { facts: readonly FactEntry[] }) {
  return (
    <dl className="grid gap-x-6 gap-y-2 sm:grid-cols-2 lg:grid-cols-4">
      {facts.map(
        ([label, value]) =>
          value && (
            <div key={label} className="flex min-w-0 gap-2 sm:block">
              <dt className="shrink-0 text-ink-muted">{label}:</dt>
              <dd className="min-w-0 font-medium wrap-anywhere">{value}</dd>
            </div>
          ),
      )}
    </dl>
  );
}

/** A text that the user wrote, with its line breaks. */
export function WrittenText({ label, children }: { label: string; children: string | null | undefined }) {
  if (!children) return null;
  return (
    <p className="wrap-anywhere whitespace-pre-line">
      <span className="font-semibold">{label}:</span> {children}
    </p>
  );
}
