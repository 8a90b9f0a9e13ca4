import { openHostKeys } from '../controllers/autenticacao/host-keys.ts';
import { setDatabaseFolder } from '../db/database.ts';
import { bridgeHandler } from '../routes/bridge-handler.ts';
import { registerDesktopRoutes } from '../routes/desktop-routes.ts';
import { readSignature } from '../services/atualizacao/file-signature.ts';
import { loadUpdater } from '../services/atualizacao/updater.ts';
import { createUpdates } from '../services/atualizacao/updates.ts';
import { downloadsAddress, objectStorageAddress, windowsAppId } from '../settings.ts';
import { getAppInfo } from './app-info.ts';
import { getInterfaceAddress, isInterfaceAddress } from './interface-address.ts';
import { createMainWindow } from './main-window.ts';
import type { DesktopShell } from './shell/desktop-shell.ts';
import { registerUpdateRoutes } from './update-routes.ts';

const shell = await loadShell();
if (await shell.takeLock(() => shell.openWindows()[0]?.restoreAndFocus())) startHost();
else shell.quit();

/** Electron becomes ready only after this module has run to its end, so nothing up here may wait for that. */
function startHost(): void {
  const home = getInterfaceAddress(shell);
  const handle = bridgeHandler(shell, (address) => isInterfaceAddress(home, address));
  setDatabaseFolder(shell.folders.userData);
  openHostKeys(shell);
  if (process.platform === 'win32') shell.setWindowsIdentity(windowsAppId);
  shell.setLanguage('pt-BR');
  shell.allowMediaWithoutGesture();
  const feeds = { principal: downloadsAddress, reserva: objectStorageAddress };
  const updates = createUpdates(shell, { feeds, loadUpdater, readSignature });
  registerUpdateRoutes(handle, updates);
  shell.onAllWindowsClosed(() => {
    if (process.platform !== 'darwin') shell.quit();
  });
  void shell.whenReady().then(() => {
    registerDesktopRoutes(shell, { handle, getAppInfo: () => getAppInfo(shell) });
    createMainWindow(shell);
    updates.setupAutoUpdater();
    shell.onActivate(() => {
      if (shell.openWindows().length === 0) createMainWindow(shell);
    });
  });
}

async function loadShell(): Promise<DesktopShell> {
  if (process.versions.electron) return (await import('./shell/electron-shell.ts')).createElectronShell();
  return (await import('./shell/chromium-shell.ts')).createChromiumShell();
}
