import type { Entry, ListKind } from './list-kind.ts';

/** An entry that waits in the form until its customer is saved. */
export function isPending(id: string): boolean {
  return String(id).startsWith('temp-');
}

export function pendingId(now: number): string {
  return `temp-${now}`;
}

/** An edited entry keeps its place, a new one comes last. */
export function withPending<Values>(
  { beside }: ListKind<Values>,
  pending: readonly Entry<Values>[],
  saved: Entry<Values>,
): Entry<Values>[] {
  const entries = pending.map((other) => (other.id === saved.id ? saved : (beside?.(other, saved) ?? other)));
  return entries.includes(saved) ? entries : [...entries, saved];
}
