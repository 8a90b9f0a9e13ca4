export interface SyncProgress {
  isRunning: boolean;
  message: string;
  /** From 0 to 100. */
  progress: number;
  /** In milliseconds. */
  startedAt: number | null;
  finishedAt: number | null;
}

export const IDLE_MESSAGE = 'Sincronizando informacoes da conta';

let current: SyncProgress = {
  isRunning: false,
  message: IDLE_MESSAGE,
  progress: 0,
  startedAt: null,
  finishedAt: null,
};
const listeners = new Set<() => void>();

/** How far the local database is on its way to the server's present state. */
export function getSyncProgress(): SyncProgress {
  return current;
}

export function subscribeSyncProgress(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function updateSyncProgress(patch: Partial<SyncProgress>): void {
  current = { ...current, ...patch };
  for (const listener of listeners) listener();
}
