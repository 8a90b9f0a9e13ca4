import { chromium, expect, type Page } from '@playwright/test';
import { hasSynchronised, startDesktopHost } from '../../../testing/browser/desktop-host.ts';
import { logIn } from '../../../testing/browser/log-in.ts';
import { buildProgram } from '../../build-program.ts';
import { provideChromium } from '../../chromium.ts';
import { atEnd, scratchFolder } from './clean-up.ts';
import type { LargeShop } from './large-shop.ts';
import { heading } from './report.ts';
import { installStopwatch } from './stopwatch.ts';

type Edition = 'browser' | 'desktop';

export const askedEdition: Edition = process.argv.includes('--desktop') ? 'desktop' : 'browser';

type Measure = (page: Page) => Promise<void>;

/** Measures in a browser; with --desktop in the desktop edition, first with the server and then without it. */
export async function measureAtStation(shop: LargeShop, measure: Measure): Promise<void> {
  const page = await measureWithServer(shop, measure);
  if (askedEdition === 'browser') return;
  await shop.server.close();
  await page.getByText('Offline', { exact: true }).waitFor();
  heading('Edição desktop, sem o servidor');
  // As after the login, whatever the first round has left open.
  await openPath(page, '/');
  await measure(page);
}

/** For what the desktop edition closes, or shows only in part, without the server. */
export async function measureWithServer(shop: LargeShop, measure: Measure): Promise<Page> {
  const page = await openStation(shop);
  heading(askedEdition === 'desktop' ? 'Edição desktop, com o servidor' : 'Navegador');
  if (askedEdition === 'desktop') {
    await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 300_000 }).toBe(true);
  }
  await measure(page);
  return page;
}

/** The freshly built program, just after the owner's login, with the stopwatch in its page. */
export async function openStation({ address }: LargeShop, edition = askedEdition): Promise<Page> {
  process.env.CHROMIUM_PATH = provideChromium();
  await buildProgram();
  const page = await (edition === 'desktop' ? openDesktop(address) : openBrowser(address));
  await page.setViewportSize({ width: 1366, height: 768 });
  await logIn(page);
  await installStopwatch(page);
  return page;
}

/** Opens a screen by its address, wherever its link stands. */
export async function openPath(page: Page, path: string): Promise<void> {
  const root = page.url().startsWith('file:') ? '#' : '/sistema';
  await page.evaluate((address) => history.pushState(null, '', address), `${root}${path}`);
}

async function openBrowser(server: string): Promise<Page> {
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
  atEnd(() => browser.close());
  const page = await browser.newPage();
  await page.goto(`${server}/sistema/`);
  return page;
}

async function openDesktop(server: string): Promise<Page> {
  const { page, close } = await startDesktopHost({ userData: scratchFolder(), server });
  atEnd(close);
  return page;
}
