import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium, expect, type Locator, type Page } from '@playwright/test';
import { buildFolder } from '../../scripts/build-folder.ts';
import { watchPageErrors } from './faults.ts';

const project = join(import.meta.dirname, '..', '..');
const builtStartPage = pathToFileURL(buildFolder('renderer', 'index.html')).href;

export interface HostOptions {
  userData: string;
  server: string;
  /** Another page than the built interface's. */
  startPage?: string;
}

export interface DesktopHost {
  /** The main window's page, once it shows the interface. */
  page: Page;
  /** What the host handed to other programs, in order. */
  openedOutside: string[];
  /** Closes the window, as a person does, and waits for the host to quit. */
  close(): Promise<void>;
  kill(): Promise<void>;
}

/** Starts the bundled host, on a Chromium without a display, with the built interface loaded from its files. */
export async function startDesktopHost(options: HostOptions): Promise<DesktopHost> {
  const portFile = join(options.userData, 'chromium', 'DevToolsActivePort');
  rmSync(portFile, { force: true });
  const host = spawnDesktopHost(options);
  const openedOutside: string[] = [];
  let output = '';
  host.stdout?.on('data', (text) => {
    output += text;
    const addresses = output.matchAll(/^Aberto fora do programa: (.*)\n/gm);
    openedOutside.splice(0, Infinity, ...Array.from(addresses, ([, address = '']) => address));
  });

  let port = '';
  await expect(() => {
    port = readFileSync(portFile, 'utf8').split('\n')[0] ?? '';
    expect(port).not.toBe('');
  }).toPass({ intervals: [50], timeout: 60_000 });
  // With its defaults it would take the downloads away from the host.
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { noDefaults: true });
  const page = browser.contexts()[0]?.pages()[0];
  if (!page) throw new Error('O programa não abriu sua janela.');
  watchPageErrors(page.context());
  await page.waitForURL((address) => address.protocol === 'file:');

  return {
    page,
    openedOutside,
    close: async () => {
      await Promise.all([ended(host), page.close()]);
    },
    kill: async () => {
      host.kill('SIGKILL');
      await ended(host);
    },
  };
}

/** The host's process alone, for a second start. */
export function spawnDesktopHost({ userData, server, startPage = builtStartPage }: HostOptions): ChildProcess {
  const host = spawn(process.execPath, [buildFolder('host', 'main.js')], {
    cwd: project,
    stdio: ['ignore', 'pipe', 'inherit'],
    env: {
      ...process.env,
      TOLVARIN_HEADLESS: '1',
      TOLVARIN_USER_DATA: userData,
      TOLVARIN_SERVER: server,
      TOLVARIN_DESKTOP_URL: startPage,
    },
  });
  process.once('exit', () => host.kill());
  return host;
}

/** Runs in the page: the station has what it needs to sell without the server. */
export async function hasSynchronised(): Promise<boolean> {
  return Boolean(await tolvarinDesktop?.getConfigLocal({ chave: `cache_sync_login:${localStorage.companyId}` }));
}

/**
 * On a page whose clock is installed. The server is asked every five seconds. The clock goes on only after a check's end, or the
 * check would run out of time.
 */
export async function passTimeUntil(expected: Locator): Promise<void> {
  const page = expected.page();
  const isCheck = (request: { url(): string }) => request.url().endsWith('/health');
  // The page needs a moment to show what it was answered.
  const appears = () =>
    expected.waitFor({ timeout: 500 }).then(
      () => true,
      (error: Error) => {
        if (error.name !== 'TimeoutError') throw error;
        return false;
      },
    );
  while (!(await appears())) {
    const [check] = await Promise.all([page.waitForRequest(isCheck), page.clock.fastForward(5000)]);
    await check.response();
  }
}

async function ended(host: ChildProcess): Promise<void> {
  if (host.exitCode === null && host.signalCode === null) await once(host, 'exit');
}
