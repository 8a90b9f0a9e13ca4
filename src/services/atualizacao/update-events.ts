/*
 * Turns the updater's events into changes of one progress record, with a log line for each event.
 * A check ends as available, not available or failed, and an available update goes on through
 * download progress to downloaded. Each handler merges its fields in a single call, and those it
 * doesn't name keep their earlier values.
 */
import type { DesktopUpdateState } from '../../ipc/host-bridge.ts';
import type { Updater } from './updater.ts';
import type { LogUpdater } from './updater-log.ts';

export type UpdateProgress = Omit<DesktopUpdateState, 'supported' | 'currentVersion'>;

interface UpdateRecord {
  getDesktopUpdateState(): DesktopUpdateState;
  setDesktopUpdateState(fields: Partial<UpdateProgress>): void;
}

/** Writes what the updater reports into the log and into the record that the account page shows. */
export function followUpdateEvents(
  updater: Updater,
  { getDesktopUpdateState, setDesktopUpdateState }: UpdateRecord,
  logUpdater: LogUpdater,
): void {
  updater.on('checking-for-update', () => {
    logUpdater('[updater] verificando atualizacoes...');
    // Leaves downloaded alone, so an update that is ready can still be installed while another
    // check runs.
    setDesktopUpdateState({ checking: true, error: null, lastCheckedAt: Date.now() });
  });

  updater.on('update-available', (update) => {
    logUpdater('[updater] atualizacao disponivel:', update.version || update);
    // Downloading is set at once because createDesktopUpdates turns autoDownload on. An update
    // that was already downloaded goes back to false here until update-downloaded reports it
    // again.
    setDesktopUpdateState({
      checking: false,
      available: true,
      downloading: true,
      downloaded: false,
      progressPercent: 0,
      latestVersion: update.version || null,
      error: null,
      lastCheckedAt: Date.now(),
    });
  });

  updater.on('update-not-available', ({ version }) => {
    logUpdater('[updater] nenhuma atualizacao disponivel.', version);
    setDesktopUpdateState({
      checking: false,
      available: false,
      downloading: false,
      downloaded: false,
      progressPercent: 0,
      latestVersion: version || getDesktopUpdateState().currentVersion,
      error: null,
      lastCheckedAt: Date.now(),
    });
  });

  updater.on('download-progress', ({ percent }) => {
    const progressPercent = Math.round(percent);
    logUpdater('[updater] progresso download:', `${progressPercent}%`);
    // Leaves latestVersion and lastCheckedAt as update-available set them, since this event
    // carries a percentage and no new check has taken place.
    setDesktopUpdateState({
      checking: false,
      available: true,
      downloading: true,
      downloaded: false,
      progressPercent,
      error: null,
    });
  });

  updater.on('update-downloaded', ({ version }) => {
    logUpdater('[updater] atualizacao baixada. Aguardando confirmacao para instalar.');
    setDesktopUpdateState({
      checking: false,
      available: true,
      downloading: false,
      downloaded: true,
      progressPercent: 100,
      latestVersion: version || getDesktopUpdateState().latestVersion,
      error: null,
      lastCheckedAt: Date.now(),
    });
  });

  updater.on('error', ({ message }) => {
    logUpdater('[updater] erro ao verificar/baixar atualizacao:', message);
    // Keeps progressPercent and latestVersion, so a download that broke off at 40 still shows 40
    // beside the error.
    setDesktopUpdateState({ checking: false, downloading: false, error: message, lastCheckedAt: Date.now() });
  });
}
