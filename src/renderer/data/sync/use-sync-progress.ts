import { useSyncExternalStore } from 'react';
import { getSyncProgress, type SyncProgress, subscribeSyncProgress } from './sync-progress.ts';

export function useSyncProgress(): SyncProgress {
  return useSyncExternalStore(subscribeSyncProgress, getSyncProgress);
}
