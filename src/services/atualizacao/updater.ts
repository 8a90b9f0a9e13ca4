import { createRequire } from 'node:module';
import type { AppUpdater } from 'electron-updater';

/** What the host needs of the application updater. */
export type Updater = Pick<
  AppUpdater,
  'on' | 'setFeedURL' | 'checkForUpdates' | 'quitAndInstall' | 'autoDownload' | 'autoInstallOnAppQuit'
>;

/** Only Electron can load it. A plain import would load it before the window opens, and nothing there needs it. */
export function loadUpdater(): Updater {
  const library: typeof import('electron-updater') = createRequire(import.meta.url)('electron-updater');
  return library.autoUpdater;
}
