import { execFile } from 'node:child_process';
import { mkdirSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { promisify } from 'node:util';
import { type BrowserContext, chromium } from 'playwright-core';
import { exposeBridge } from './chromium-bridge.ts';
import { ChromiumHiddenPages } from './chromium-hidden-pages.ts';
import { ChromiumWindow } from './chromium-window.ts';
import type { ChannelHandler, DesktopShell } from './desktop-shell.ts';
import { developmentUserData } from './development-run.ts';
import { requireChromium } from './find-chromium.ts';
import { type FolderLock, takeFolderLock } from './folder-lock.ts';

/** What opens an address or a file as a double click would. */
const OPENERS: Partial<Record<NodeJS.Platform, [string, ...string[]]>> = {
  darwin: ['open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
};
const PRINTERS = ['Impressora de recibos', 'Impressora da cozinha'];

/**
 * The shell of development runs and tests: an installed Chromium, driven over its debugging protocol. With
 * TOLVARIN_HEADLESS=1 it shows nothing, opens nothing outside, and lets a test join in over the debugging port.
 */
export function createChromiumShell(): DesktopShell {
  // Bundled or not, such a run is started in the project's folder.
  const project = process.cwd();
  const headless = process.env.TOLVARIN_HEADLESS === '1';
  const userData = developmentUserData(project);
  const documents = join(userData, 'documentos');
  const executablePath = requireChromium();
  const hiddenPages = new ChromiumHiddenPages(executablePath, join(userData, 'impressoes'));
  const handlers = new Map<string, ChannelHandler>();
  const args = ['--allow-file-access-from-files', '--test-type'];
  if (headless) args.push('--remote-debugging-port=0', '--screen-info={1440x900}');
  else args.push('--app=data:text/html,');

  let lock: FolderLock | null = null;
  let language: string | undefined;
  let starting: Promise<void> | null = null;
  let context: BrowserContext | null = null;
  let window: ChromiumWindow | null = null;
  let windowIsOpen = false;
  let allWindowsClosed = () => {};

  async function start(): Promise<void> {
    context = await chromium.launchPersistentContext(join(userData, 'chromium'), {
      executablePath,
      headless,
      viewport: null,
      chromiumSandbox: process.getuid?.() !== 0,
      args,
      // On Linux Chromium takes its language from here, not from the command line.
      env: { ...process.env, LANGUAGE: language?.replace('-', '_') },
    });
    const page = context.pages()[0] ?? (await context.newPage());
    await exposeBridge(context, page, handlers);
    window = await ChromiumWindow.attach(context, page, { headless, downloads: documents });
    page.once('close', () => {
      windowIsOpen = false;
      allWindowsClosed();
      // A Mac's programs go on without a window, until their icon is clicked. This one has none.
      if (process.platform === 'darwin') void quit();
    });
  }

  async function quit(): Promise<void> {
    await Promise.allSettled([context?.close(), hiddenPages.close()]);
    lock?.release();
    process.exit();
  }

  async function openOutside(target: string): Promise<string> {
    console.log('Aberto fora do programa:', target);
    if (headless) return '';
    const [opener, ...args] = OPENERS[process.platform] ?? ['xdg-open'];
    return promisify(execFile)(opener, [...args, target]).then(
      () => '',
      (error: Error) => error.message,
    );
  }

  return {
    installed: false,
    version: JSON.parse(readFileSync(join(project, 'package.json'), 'utf8')).version,
    folders: { userData, temp: tmpdir(), app: join(project, 'dist'), resources: project },

    takeLock: async (onSecondStart) => {
      lock = takeFolderLock(userData, onSecondStart);
      return lock !== null;
    },
    setWindowsIdentity: () => {},
    setLanguage: (tag) => {
      language = tag;
      args.push(`--lang=${tag}`);
    },
    allowMediaWithoutGesture: () => args.push('--autoplay-policy=no-user-gesture-required'),
    whenReady: () => {
      starting ??= start();
      return starting;
    },
    onActivate: () => {},
    onAllWindowsClosed: (listener) => {
      allWindowsClosed = listener;
    },
    quit,

    handle: (channel, handler) => handlers.set(channel, handler),
    openWindow: ({ width, height }) => {
      if (!window || windowIsOpen) throw new Error('O Chromium mostra uma só janela, depois de pronto.');
      windowIsOpen = true;
      window.resize(width, height);
      return window;
    },
    openWindows: () => (window && windowIsOpen ? [window] : []),
    openHiddenPage: () => hiddenPages.open(),

    listPrinters: async () => (windowIsOpen ? PRINTERS : []),
    defaultPrinter: async () => PRINTERS[0] ?? null,
    showMessage: async ({ message, buttons, cancelId }) => {
      console.log(`${message} [${buttons[cancelId]}]`);
      return cancelId;
    },
    chooseSavePath: async ({ defaultName }) => {
      mkdirSync(documents, { recursive: true });
      const path = join(documents, basename(defaultName));
      console.log('Salvo em:', path);
      return path;
    },
    openPath: openOutside,
    openExternal: async (address) => {
      const failure = await openOutside(address);
      if (failure) throw new Error(failure);
    },
    renewConnections: async () => {
      const session = await context?.browser()?.newBrowserCDPSession();
      const { processInfo = [] } = (await session?.send('SystemInfo.getProcessInfo')) ?? {};
      await session?.detach();
      for (const { type, id } of processInfo) if (type === 'network.mojom.NetworkService') process.kill(id);
    },

    protect: () => null,
    unprotect: () => {
      throw new Error('O Chromium não cifra textos para o usuário do sistema.');
    },
  };
}
