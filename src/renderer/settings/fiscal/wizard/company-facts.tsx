/*
 * Lays out read-only facts as a description list, with CompanyFacts as the grid and each
 * CompanyFact as a cell in it.
 */
import type { ReactNode } from 'react';

export function CompanyFacts({ children }: { children: ReactNode }) {
  return <dl className="grid gap-x-5 gap-y-3 sm:grid-cols-2 xl:grid-cols-3">{children}</dl>;
}

/** Left out without a value. */
export function CompanyFact({ label, value, isWide }: { label: string; value?: string | null; isWide?: boolean }) {
  // An empty string counts as missing too; a caller who wants the row anyway passes a placeholder.
  if (!value) return null;
  return (
    <div className={isWide ? 'col-span-full' : 'min-w-0'}>
      <dt className="text-xs text-ink-muted">{label}</dt>
      <dd className="font-medium wrap-anywhere">{value}</dd>
    </div>
  );
}
