import { useEffect, useRef } from 'react';
import { useBackendStatus } from '../../data/backend-status.ts';
import { queryClient } from '../../data/query-client.ts';
import { isOfflineSession } from '../../data/session/session.ts';
import { tellUntoldCompany } from '../../data/session/untold-company.ts';
import { runDesktopSyncAfterLogin } from '../../data/sync/desktop-sync.ts';
import { replaySyncQueue } from '../../data/sync/replay-sync-queue.ts';
import { useCompanyId } from '../use-company-id.ts';

/** Synchronises the desktop edition when it starts and whenever the server is back. Runs that meet are one run. */
export function useServerReturn(isSessionSettled: boolean): void {
  const { isDesktopApp, isBackendOnline } = useBackendStatus();
  const hasCompany = useCompanyId() !== '';
  const canSync = isDesktopApp && isBackendOnline && isSessionSettled && hasCompany && !isOfflineSession();
  const wasAway = useRef(false);

  useEffect(() => {
    if (!isBackendOnline || isOfflineSession()) wasAway.current = true;
  }, [isBackendOnline]);

  useEffect(() => {
    if (!canSync) return;
    void tellUntoldCompany();
    if (wasAway.current) void sendAndRefresh();
    else runDesktopSyncAfterLogin();
    wasAway.current = false;
  }, [canSync]);
}

/** What was done without the server goes there first, then what is open shows the server's records and numbers. */
async function sendAndRefresh(): Promise<void> {
  await replaySyncQueue().catch(() => undefined);
  void queryClient.invalidateQueries();
  runDesktopSyncAfterLogin();
}
