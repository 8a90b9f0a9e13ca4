import { getBackendStatus } from '../backend-status.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { isOfflineSession } from '../session/session.ts';
import { loadSyncResource } from './load-sync-resource.ts';
import {
  areResourcesSeeded,
  currentUtcDay,
  fullWarmUpDayKey,
  lastSentChangeKey,
  lastWarmUpKey,
  readConfigLocal,
  writeConfigLocal,
} from './sync-markers.ts';
import { IDLE_MESSAGE, updateSyncProgress } from './sync-progress.ts';
import { type SyncResource, syncResources } from './sync-resources.ts';
import { beginSyncRun, type SyncRun } from './sync-run.ts';

export interface WarmUp {
  isForced?: boolean;
  /** The user doesn't hear of it. */
  isQuiet?: boolean;
}

/**
 * Brings the local database up to the server's present state: all of it once a day, by
 * force, and after changes were sent; else what changes all day.
 */
export async function warmLocalCache({ isForced = false, isQuiet = false }: WarmUp = {}): Promise<void> {
  if (!getDesktopBridge()) return;
  if (!getBackendStatus().isBackendOnline || isOfflineSession()) {
    throw new Error('O backend precisa estar online para atualizar o cache local.');
  }
  const run = beginSyncRun();
  if (!run.companyId) return;

  const sentChange = await readConfigLocal(lastSentChangeKey(run.companyId));
  const isLight = !isForced && !sentChange && (await isLoadedToday(run.companyId));
  await loadResources(isLight ? alwaysLoaded : syncResources, run, isQuiet ? () => {} : updateSyncProgress);
  if (!isLight) await markFullWarmUp(run.companyId, sentChange);
  await writeConfigLocal(lastWarmUpKey(run.companyId), new Date().toISOString());
}

const alwaysLoaded = syncResources.filter(({ alwaysSync }) => alwaysSync);
const loadedOnceADay = syncResources.filter(({ alwaysSync }) => !alwaysSync).map(({ resourceKey }) => resourceKey);

async function isLoadedToday(companyId: string): Promise<boolean> {
  const day = await readConfigLocal(fullWarmUpDayKey(companyId));
  return day === currentUtcDay() && (await areResourcesSeeded(companyId, loadedOnceADay));
}

async function loadResources(
  resources: readonly SyncResource[],
  run: SyncRun,
  tell: typeof updateSyncProgress,
): Promise<void> {
  tell({
    isRunning: true,
    message: resources[0]?.message,
    progress: 0,
    startedAt: Date.now(),
    finishedAt: null,
  });
  try {
    for (const [position, resource] of resources.entries()) {
      await loadSyncResource(resource, run);
      tell({
        progress: Math.round(((position + 1) / resources.length) * 100),
        message: (resources[position + 1] ?? resource).message,
      });
    }
  } finally {
    tell({ isRunning: false, message: IDLE_MESSAGE, progress: 100, finishedAt: Date.now() });
  }
}

async function markFullWarmUp(companyId: string, sentChange: string | null): Promise<void> {
  await writeConfigLocal(fullWarmUpDayKey(companyId), currentUtcDay());
  // A change sent meanwhile may be missing in what was loaded before it.
  const isLastOne = (await readConfigLocal(lastSentChangeKey(companyId))) === sentChange;
  if (sentChange && isLastOne) await writeConfigLocal(lastSentChangeKey(companyId), '');
}
