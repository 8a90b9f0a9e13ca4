import { type Browser, type CDPSession, chromium, type Page } from '@playwright/test';
import { build } from 'vite';
import { provideChromium } from '../chromium.ts';
import { atEnd } from './frame/clean-up.ts';
import { DELIVERY_PRODUCTS, startDeliveryShop } from './frame/delivery-shop.ts';
import { heading, limits, report } from './frame/report.ts';
import { installStopwatch, timeUntilShown } from './frame/stopwatch.ts';

// How long a store's customer waits, on a cheap phone and a slow line.
const ROUNDS = 5;
const SLOW_LINE = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 };
const SLOWER_PROCESSOR = 4;
const MENU_WEIGHT_KB = 180;
const TRACKING_WEIGHT_KB = 160;
const MENU_MS = 3000;
const PAUSE_BETWEEN_LETTERS = 150;

const CARDS = 'main section li > button:enabled';
const SHEET = '[role=dialog]';

const { storefront } = await startDeliveryShop();
await build({ logLevel: 'warn' });
const browser = await chromium.launch({ executablePath: provideChromium() });
atEnd(() => browser.close());

const visits: Visit[] = [];
while (visits.length < ROUNDS) visits.push(await firstVisit(browser, storefront, CARDS, DELIVERY_PRODUCTS));
const unknownOrder = storefront.replace(/[^/]+$/, 'rastreamento/0000');
const tracking = await firstVisit(browser, unknownOrder, 'h1, h2, p', 1);

heading('Primeira visita, a 1,6 Mbit/s com 150 ms de espera');
report('Página, scripts e estilos até o cardápio', kilobytes(visits), MENU_WEIGHT_KB, 'kB');
report('Página, scripts e estilos do acompanhamento', kilobytes([tracking]), TRACKING_WEIGHT_KB, 'kB');
report(`Do link aos ${DELIVERY_PRODUCTS} produtos do cardápio`, times(visits), MENU_MS);

const { page, devtools } = await openPhone(browser);
await page.goto(storefront);
await installStopwatch(page);
await page.locator(CARDS).first().waitFor();
await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER_PROCESSOR });
heading(`No cardápio, com o processador ${SLOWER_PROCESSOR} vezes mais lento`);
report('De uma letra da busca ao campo', await timeLetters(page), limits.key);
report('De um toque no produto à folha dele', await timeTaps(page), limits.screen);

interface Visit {
  bytes: number;
  /** From the link until so many elements were drawn. */
  waited: number;
}

/** With an empty cache. */
async function firstVisit(browser: Browser, address: string, selector: string, count: number): Promise<Visit> {
  const { page, devtools } = await openPhone(browser);
  await devtools.send('Network.enable');
  await devtools.send('Network.emulateNetworkConditions', SLOW_LINE);
  await installStopwatch(page);
  await page.goto(address, { waitUntil: 'commit' });
  const visit = await page.evaluate(watchFirstVisit, { selector, count });
  await page.context().close();
  return visit;
}

declare const stopwatch: { firstFrameWhere(isShown: () => boolean): Promise<void> };

/** Runs in the page. What arrives later loads behind the menu. */
async function watchFirstVisit({ selector, count }: { selector: string; count: number }): Promise<Visit> {
  await stopwatch.firstFrameWhere(() => document.querySelectorAll(selector).length >= count);
  const waited = performance.now();
  const loaded = performance.getEntries().filter((entry) => entry instanceof PerformanceResourceTiming);
  const needed = loaded.filter(
    ({ name, entryType, responseEnd }) =>
      entryType === 'navigation' || (/\.(js|css)$/.test(name) && responseEnd > 0 && responseEnd <= waited),
  );
  return { bytes: needed.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0), waited };
}

async function timeLetters(page: Page): Promise<number[]> {
  const search = page.getByLabel('Buscar no cardápio');
  await search.focus();
  const waited: number[] = [];
  let typed = '';
  for (const letter of 'arroz branco') {
    typed += letter;
    const shown = { selector: `input[value="${typed}"]` };
    waited.push(await timeUntilShown(page, shown, () => page.keyboard.press(letter === ' ' ? 'Space' : letter)));
    await page.waitForTimeout(PAUSE_BETWEEN_LETTERS);
  }
  await search.fill('');
  await page
    .locator(CARDS)
    .nth(DELIVERY_PRODUCTS - 1)
    .waitFor({ state: 'attached' });
  return waited;
}

async function timeTaps(page: Page): Promise<number[]> {
  const waited: number[] = [];
  while (waited.length < ROUNDS) {
    const card = page.locator(CARDS).nth(waited.length);
    waited.push(await timeUntilShown(page, { selector: SHEET }, () => card.tap()));
    await page.keyboard.press('Escape');
    await page.locator(SHEET).waitFor({ state: 'detached' });
  }
  return waited;
}

async function openPhone(browser: Browser): Promise<{ page: Page; devtools: CDPSession }> {
  const context = await browser.newContext({ viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true });
  const page = await context.newPage();
  return { page, devtools: await context.newCDPSession(page) };
}

function kilobytes(visits: Visit[]): number[] {
  return visits.map(({ bytes }) => bytes / 1000);
}

function times(visits: Visit[]): number[] {
  return visits.map(({ waited }) => waited);
}
