import { LoaderCircle } from 'lucide-react';

/** The label of a field whose number is looked up; `busy` says what is going on meanwhile. */
export function LookupLabel({ children, busy }: { children: string; busy: string | false }) {
  return (
    <span className="flex items-center gap-3">
      {children}
      {busy && (
        <span role="status" className="flex items-center gap-1.5 text-xs font-normal text-ink-muted">
          <LoaderCircle className="size-3.5 animate-spin" />
          {busy}
        </span>
      )}
    </span>
  );
}
