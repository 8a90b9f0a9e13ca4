import type { DesktopShell } from '../../main/shell/desktop-shell.ts';
import { createDesktopUpdates } from './desktop-updates.ts';
import type { FileSignature } from './file-signature.ts';
import { createForceReinstall } from './force-reinstall.ts';
import { findCheckedInstaller } from './installer-check.ts';
import type { UpdateFeeds } from './update-feeds.ts';
import type { Updater } from './updater.ts';
import { createUpdaterLog } from './updater-log.ts';

/** What the updates reach outside of the host. */
export interface UpdateSources {
  feeds: UpdateFeeds;
  loadUpdater: () => Updater;
  readSignature: (path: string) => Promise<FileSignature>;
}

export type Updates = ReturnType<typeof createUpdates>;

/** The two ways in which an installed Tolvarin renews itself: automatic updates, and a reinstall that the user asks for. */
export function createUpdates(shell: DesktopShell, { feeds, loadUpdater, readSignature }: UpdateSources) {
  const logUpdater = createUpdaterLog(shell);
  const updates = createDesktopUpdates(shell, { feeds, loadUpdater, logUpdater });

  const proofs = {
    runningVersion: shell.version,
    readSignature,
    readLatest: async () => (await updates.verificarAtualizacaoComReserva())?.updateInfo,
  };
  const reinstall = createForceReinstall(shell, {
    feeds,
    findInstaller: () => findCheckedInstaller(proofs),
    logUpdater,
  });
  return { ...updates, ...reinstall };
}
