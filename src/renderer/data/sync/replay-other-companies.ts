import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { isOfflineSession } from '../session/session.ts';
import { LONGEST_REPLAY } from './queued-change.ts';
import { readFromServer } from './read-from-server.ts';
import { replayCompany } from './replay-sync-queue.ts';
import { LONGEST_PAUSE_MS, retrySync } from './sync-later.ts';
import { syncReplayTable } from './sync-replay-table.ts';
import { beginSyncRun, type SyncRun, sharedRun } from './sync-run.ts';
import { setUnsentChanges } from './unsent-changes.ts';

const LONGEST_READ_MS = 30_000;

/**
 * Sends what was done without a connection in the companies that are not open, as far as this login may. It never fails: what is
 * left is tried again with the next synchronisation.
 */
export const replayOtherCompanies = sharedRun(async (): Promise<void> => {
  const bridge = getDesktopBridge();
  const run = beginSyncRun();
  if (!bridge || isOfflineSession() || !run.usuarioId || !run.companyId) return;
  const countUnsent = () => bridge.countUnsentByCompany({ tipos: Object.keys(syncReplayTable) });

  try {
    const others = (await countUnsent()).filter(({ companyId }) => companyId !== run.companyId);
    if (others.length > 0) {
      const companies = await readFromServer<{ id: string }[]>(run.companyId, '/empresa', LONGEST_READ_MS);
      const open = others.filter(({ companyId }) => companies.some(({ id }) => id === companyId));
      await Promise.allSettled(open.map(({ companyId }) => replayAll(bridge, { ...run, companyId })));
    }
    setUnsentChanges(await countUnsent());
  } catch (error) {
    console.warn('[DesktopSync] Falha ao enviar as alterações de outras empresas', error);
  }
});

async function replayAll(bridge: TolvarinBridge, run: SyncRun): Promise<void> {
  for (;;) {
    const { processed, synced, mayGoBetter } = await replayCompany(bridge, run);
    if (mayGoBetter) retrySync(LONGEST_PAUSE_MS);
    if (synced === 0 || processed < LONGEST_REPLAY) return;
  }
}
