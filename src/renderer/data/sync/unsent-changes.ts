import { useSyncExternalStore } from 'react';
import type { UnsentChanges } from '../../../ipc/sync-bridge.ts';

let unsent: readonly UnsentChanges[] = [];
const listeners = new Set<() => void>();

/** What the last replay has left in the queue, by company: this login may not send it, or the server doesn't take it. */
export function useUnsentChanges(): readonly UnsentChanges[] {
  return useSyncExternalStore(subscribe, () => unsent);
}

export function setUnsentChanges(left: readonly UnsentChanges[]): void {
  unsent = left;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
