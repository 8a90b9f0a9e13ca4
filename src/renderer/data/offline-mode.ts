import { useSyncExternalStore } from 'react';
import { getBackendStatus, hasNetwork, subscribeBackendStatus } from './backend-status.ts';
import { getDesktopBridge } from './desktop-bridge.ts';
import { isOfflineSession } from './session/session.ts';

/** True while the desktop edition answers requests from its local database. A browser never works offline. */
export function isOfflineMode(): boolean {
  if (!getDesktopBridge()) return false;
  if (isOfflineSession() || !hasNetwork()) return true;
  const { lastCheckedAt, isBackendOnline } = getBackendStatus();
  return lastCheckedAt !== null && !isBackendOnline;
}

export function useOfflineMode(): boolean {
  return useSyncExternalStore(subscribeBackendStatus, isOfflineMode);
}
