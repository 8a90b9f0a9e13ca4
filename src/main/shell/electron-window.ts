import { join } from 'node:path';
import { app, BrowserWindow, dialog, type MessageBoxSyncOptions, screen, type WebContents } from 'electron';
import type { ShellWindow, ShellWindowOptions } from './desktop-shell.ts';

export class ElectronWindow implements ShellWindow {
  readonly contents: WebContents;
  readonly #window: BrowserWindow;
  #zoomLevel = 0;

  constructor(options: ShellWindowOptions) {
    // On Windows even a maximized window has its least size, and would reach beyond a smaller screen.
    const screens = screen.getAllDisplays().map(({ workAreaSize }) => workAreaSize);
    this.#window = new BrowserWindow({
      ...options,
      minWidth: Math.min(options.minWidth, ...screens.map(({ width }) => width)),
      minHeight: Math.min(options.minHeight, ...screens.map(({ height }) => height)),
      show: false,
      webPreferences: {
        preload: join(app.getAppPath(), 'dist', 'host', 'preload.cjs'),
        contextIsolation: true,
        nodeIntegration: false,
        sandbox: true,
        // The hidden default menu keeps its keys, and the tools would hand the bridge to whoever stands at the counter.
        devTools: !app.isPackaged,
        additionalArguments: developmentArguments(),
      },
    });
    this.#window.setMenuBarVisibility(false);
    this.contents = this.#window.webContents;
    this.contents.setWindowOpenHandler(() => ({ action: 'deny' }));
    // A page that wants a question before it goes would refuse to close without a word.
    this.contents.on('will-prevent-unload', (event) => {
      if (dialog.showMessageBoxSync(this.#window, leavingQuestion) === 0) event.preventDefault();
    });
    // Electron keeps the zoom by address, so the level set before the page has loaded has to be set again.
    this.contents.on('did-navigate', () => this.contents.setZoomLevel(this.#zoomLevel));
  }

  load(address: string): Promise<void> {
    return this.#window.loadURL(address);
  }

  onClosed(listener: () => void): void {
    this.#window.on('closed', listener);
  }

  onReadyToShow(listener: () => void): void {
    this.#window.once('ready-to-show', listener);
  }

  onOpenRequest(listener: (address: string) => void): void {
    this.contents.setWindowOpenHandler(({ url }) => {
      listener(url);
      return { action: 'deny' };
    });
  }

  onNavigate(listener: (address: string) => boolean): void {
    this.contents.on('will-navigate', (event) => {
      if (!listener(event.url)) event.preventDefault();
    });
  }

  onZoomGesture(listener: (direction: 'in' | 'out') => void): void {
    this.contents.on('zoom-changed', (_event, direction) => listener(direction));
  }

  onControlKeys(keys: readonly string[], listener: (key: string) => void): void {
    this.contents.on('before-input-event', (event, { type, control, key }) => {
      if (type !== 'keyDown' || !control || !keys.includes(key)) return;
      event.preventDefault();
      listener(key);
    });
  }

  setZoomLevel(level: number): void {
    this.#zoomLevel = level;
    this.contents.setZoomLevel(level);
  }

  show(): void {
    this.#window.show();
  }

  maximize(): void {
    this.#window.maximize();
  }

  restoreAndFocus(): void {
    if (this.#window.isMinimized()) this.#window.restore();
    this.#window.show();
    this.#window.focus();
  }

  openDeveloperTools(): void {
    this.contents.openDevTools({ mode: 'detach' });
  }
}

const leavingQuestion: MessageBoxSyncOptions = {
  type: 'question',
  title: 'Tolvarin',
  message: 'Há um trabalho em andamento, que ficaria pela metade. Sair mesmo assim?',
  buttons: ['Sair', 'Ficar'],
  defaultId: 1,
  cancelId: 1,
};

/** The bridge script reads the stand-in server's address from here. */
function developmentArguments(): string[] {
  const server = process.env.TOLVARIN_SERVER;
  return app.isPackaged || !server ? [] : [`--tolvarin-server=${server}`];
}
