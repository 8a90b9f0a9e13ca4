import { LoaderCircle } from 'lucide-react';

export function Loading({ children }: { children: string }) {
  return (
    <p role="status" className="flex flex-col items-center gap-3 py-16 text-ink-muted">
      <LoaderCircle className="size-8 animate-spin text-accent" />
      {children}
    </p>
  );
}
