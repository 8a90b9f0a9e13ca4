import { getDesktopBridge } from '../desktop-bridge.ts';
import { isOfflineMode } from '../offline-mode.ts';
import { getCompanyId, getToken } from '../session/session.ts';
import { replayOtherCompanies } from './replay-other-companies.ts';
import { replaySyncQueue } from './replay-sync-queue.ts';
import { endRetries, LONGEST_PAUSE_MS, retrySync, syncBy, syncSoon } from './sync-later.ts';
import {
  currentUtcDay,
  lastSentChangeKey,
  loginSyncDayKey,
  readConfigLocal,
  writeConfigLocal,
} from './sync-markers.ts';
import { sharedRun } from './sync-run.ts';
import { hasWaitingChanges } from './waiting-changes.ts';
import { type WarmUp, warmLocalCache } from './warm-local-cache.ts';
import { recoverCutOffWrites } from './writes-under-way.ts';

/** Sends what was changed here, then loads what has changed on the server. Calls during a run get that run. */
export const runDesktopSync = sharedRun(async (force: boolean = false) => {
  try {
    await replayWholeQueue();
    await warmUp({ isForced: force });
  } finally {
    void replayOtherCompanies();
  }
});

/** Synchronises in the background; `done` hears of the end, however it went. */
export function runDesktopSyncAfterLogin(companyId?: string | null, done?: () => void): void {
  void syncOncePerLogin(companyId || getCompanyId())
    .catch((error) => console.error('[DesktopSync] Falha ao sincronizar dados iniciais do desktop:', error))
    .finally(done);
}

/** The timed sync: whatever earlier ones have left undone. Its replay doesn't wait for a warm-up under way. */
export async function catchUpWithServer(): Promise<void> {
  if (!getDesktopBridge() || !getToken()) return;
  // The server's return starts a sync of its own, but a short loss of the network passes without one.
  if (isOfflineMode()) return syncSoon();
  try {
    await replayWholeQueue();
    if (await hasWaitingChanges()) return;
    if (hasWarmUpFailed || (await isBehindServer())) await warmUp();
    else if (Date.now() >= refreshDueAt) await warmUp({ isQuiet: true });
    else syncBy(refreshDueAt);
  } catch (error) {
    console.warn('[DesktopSync] Falha ao sincronizar; haverá nova tentativa:', error);
  } finally {
    void replayOtherCompanies();
  }
}

/** Goes on while it gets anywhere: one run takes only so many changes, and none that are queued meanwhile. */
export async function replayWholeQueue(): Promise<void> {
  for (;;) {
    const { synced } = await replaySyncQueue();
    if (synced === 0 || !(await hasWaitingChanges())) return;
  }
}

let hasWarmUpFailed = false;

/** A till that is never switched off would sell at last month's prices when the line drops. */
const LONGEST_AGE_MS = 24 * 60 * 60_000;
let refreshDueAt = Date.now() + LONGEST_AGE_MS;

/** Nobody has told this station what others did while its live channel was down. */
export function refreshAfterLoss(): void {
  refreshDueAt = Date.now();
  syncSoon();
}

const warmUp = sharedRun(async (how: WarmUp = {}) => {
  try {
    await recoverCutOffWrites(getCompanyId());
    await warmLocalCache(how);
  } catch (error) {
    hasWarmUpFailed = true;
    retrySync(LONGEST_PAUSE_MS);
    throw error;
  }
  hasWarmUpFailed = false;
  endRetries();
  refreshDueAt = Date.now() + LONGEST_AGE_MS;
  if (await isBehindServer()) syncSoon();
  else syncBy(refreshDueAt);
});

async function isBehindServer(): Promise<boolean> {
  return Boolean(await readConfigLocal(lastSentChangeKey(getCompanyId())));
}

async function syncOncePerLogin(companyId: string): Promise<void> {
  if (!getDesktopBridge() || !companyId) return;
  const dayBefore = await readConfigLocal(loginSyncDayKey(companyId));
  await runDesktopSync();
  if (dayBefore !== currentUtcDay()) await writeConfigLocal(loginSyncDayKey(companyId), currentUtcDay());
}
