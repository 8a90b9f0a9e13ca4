import { join } from 'node:path';
import { app, BrowserWindow, dialog, ipcMain, safeStorage, shell } from 'electron';
import { readDefaultWindowsPrinter } from './default-windows-printer.ts';
import type { DesktopShell, SavePathOptions, ShellMessage } from './desktop-shell.ts';
import { developmentUserData } from './development-run.ts';
import { openElectronHiddenPage } from './electron-hidden-page.ts';
import { ElectronWindow } from './electron-window.ts';

/** The shell of the edition that is packaged and shipped. */
export function createElectronShell(): DesktopShell {
  if (!app.isPackaged) app.setPath('userData', developmentUserData(app.getAppPath()));
  const windows: ElectronWindow[] = [];

  return {
    installed: app.isPackaged,
    version: app.getVersion(),
    folders: {
      userData: app.getPath('userData'),
      temp: app.getPath('temp'),
      app: join(app.getAppPath(), 'dist'),
      resources: app.isPackaged ? process.resourcesPath : app.getAppPath(),
    },

    takeLock: async (onSecondStart) => {
      app.on('second-instance', onSecondStart);
      return app.requestSingleInstanceLock();
    },
    setWindowsIdentity: (id) => app.setAppUserModelId(id),
    setLanguage: (tag) => app.commandLine.appendSwitch('lang', tag),
    allowMediaWithoutGesture: () => app.commandLine.appendSwitch('autoplay-policy', 'no-user-gesture-required'),
    whenReady: () => app.whenReady(),
    onActivate: (listener) => app.on('activate', listener),
    onAllWindowsClosed: (listener) => app.on('window-all-closed', listener),
    quit: () => app.quit(),

    handle: (channel, handler) =>
      ipcMain.handle(channel, ({ sender, senderFrame }, argument) =>
        handler(
          {
            isMainWindow: windows.some(({ contents }) => contents === sender),
            isTopFrame: senderFrame !== null && senderFrame === sender.mainFrame,
            address: senderFrame?.url ?? '',
          },
          argument,
        ),
      ),
    openWindow: (options) => {
      const window = new ElectronWindow(options);
      windows.push(window);
      window.onClosed(() => windows.splice(windows.indexOf(window), 1));
      return window;
    },
    openWindows: () => [...windows],
    openHiddenPage: openElectronHiddenPage,

    listPrinters: async () => ((await windows[0]?.contents.getPrintersAsync()) ?? []).map(({ name }) => name),
    defaultPrinter: async () => (process.platform === 'win32' ? readDefaultWindowsPrinter() : null),
    showMessage,
    chooseSavePath: (options) => chooseSavePath(options, windows[0]),
    openPath: (path) => shell.openPath(path),
    openExternal: (address) => shell.openExternal(address),
    renewConnections: async () => {
      for (const { serviceName, pid } of app.getAppMetrics()) {
        if (serviceName === 'network.mojom.NetworkService') process.kill(pid);
      }
    },

    protect: (text) => (safeStorage.isEncryptionAvailable() ? safeStorage.encryptString(text) : null),
    unprotect: (data) => safeStorage.decryptString(data),
  };
}

async function showMessage(options: ShellMessage): Promise<number> {
  const { response } = await dialog.showMessageBox({ type: 'info', ...options });
  return response;
}

async function chooseSavePath(
  { title, defaultName, filterName, extension }: SavePathOptions,
  firstWindow: ElectronWindow | undefined,
): Promise<string | null> {
  const options = { title, defaultPath: defaultName, filters: [{ name: filterName, extensions: [extension] }] };
  const parent =
    BrowserWindow.getFocusedWindow() ?? (firstWindow && BrowserWindow.fromWebContents(firstWindow.contents));
  const { canceled, filePath } = await (parent
    ? dialog.showSaveDialog(parent, options)
    : dialog.showSaveDialog(options));
  return canceled ? null : filePath || null;
}
