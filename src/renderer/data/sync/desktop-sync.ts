import { getDesktopBridge } from '../desktop-bridge.ts';
import { getCompanyId } from '../session/session.ts';
import { LONGEST_REPLAY } from './queued-change.ts';
import { replaySyncQueue } from './replay-sync-queue.ts';
import { currentUtcDay, loginSyncDayKey, readConfigLocal, writeConfigLocal } from './sync-markers.ts';
import { sharedRun } from './sync-run.ts';
import { warmLocalCache } from './warm-local-cache.ts';

/** Sends what was changed here, then loads what has changed on the server. Calls during a run get that run. */
export const runDesktopSync = sharedRun(async (force: boolean = false) => {
  await replayWholeQueue();
  await warmLocalCache(force);
});

/** Synchronises in the background; `done` hears of the end, however it went. */
export function runDesktopSyncAfterLogin(companyId?: string | null, done?: () => void): void {
  void syncOncePerLogin(companyId || getCompanyId())
    .catch((error) => console.error('[DesktopSync] Falha ao sincronizar dados iniciais do desktop:', error))
    .finally(done);
}

async function syncOncePerLogin(companyId: string): Promise<void> {
  if (!getDesktopBridge() || !companyId) return;
  const dayBefore = await readConfigLocal(loginSyncDayKey(companyId));
  await runDesktopSync();
  if (dayBefore !== currentUtcDay()) await writeConfigLocal(loginSyncDayKey(companyId), currentUtcDay());
}

async function replayWholeQueue(): Promise<void> {
  let sent = await replaySyncQueue();
  while (sent.processed === LONGEST_REPLAY && sent.synced > 0) sent = await replaySyncQueue();
}
