import { runDesktopSync } from '../../../data/sync/desktop-sync.ts';
import { countUnsentChanges } from '../../../data/sync/waiting-changes.ts';

/** Fails also when changes are left in the queue. That is the news then, however the rest went. */
export function syncNow(): Promise<void> {
  return runDesktopSync(true).finally(async () => {
    const unsent = await countUnsentChanges();
    if (unsent === 1) throw new Error('1 alteração da fila local não foi enviada.');
    if (unsent > 1) throw new Error(`${unsent} alterações da fila local não foram enviadas.`);
  });
}
