import { setDatabaseFolder } from '../db/database.ts';
import { bridgeHandler } from '../routes/bridge-handler.ts';
import { registerDesktopRoutes } from '../routes/desktop-routes.ts';
import { windowsAppId } from '../settings.ts';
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
  shell.setWindowsIdentity(windowsAppId);
  shell.allowMediaWithoutGesture();
  registerUpdateRoutes(handle);
  shell.onAllWindowsClosed(() => {
    if (process.platform !== 'darwin') shell.quit();
  });
  void shell.whenReady().then(() => {
    registerDesktopRoutes(shell, { handle, getAppInfo: () => getAppInfo(shell) });
    createMainWindow(shell);
    shell.onActivate(() => {
      if (shell.openWindows().length === 0) createMainWindow(shell);
    });
  });
}

async function loadShell(): Promise<DesktopShell> {
  if (process.versions.electron) return (await import('./shell/electron-shell.ts')).createElectronShell();
  return (await import('./shell/chromium-shell.ts')).createChromiumShell();
}
