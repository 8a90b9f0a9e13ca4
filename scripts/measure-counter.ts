import { mkdtempSync, rmSync } from 'node:fs';
import { availableParallelism, loadavg, tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium, expect, type Page } from '@playwright/test';
import { build } from 'vite';
import { ean13 } from '../server/demo/ean13.ts';
import { lojaGrande } from '../server/demo/loja-grande/loja-grande.ts';
import { createServer } from '../server/server.ts';
import { scan, searchBox, wakeCounter } from '../testing/browser/counter.ts';
import { hasSynchronised, startDesktopHost } from '../testing/browser/desktop-host.ts';
import { logIn as enter } from '../testing/browser/log-in.ts';
import { logIn } from '../testing/server-session.ts';
import { provideChromium } from './chromium.ts';

/**
 * How long a cashier waits at the counter of a shop with 10,000 products and a year of sales, in a real browser. The times are
 * taken inside the page. Run it with: node --import tsx scripts/measure-counter.ts
 * With --desktop it measures the desktop edition instead: with the server, then with the server stopped.
 */
const isDesktop = process.argv.includes('--desktop');
const LIMIT = 100;
const PRODUCTS = 10_000;
const SINGLE_SCANS = 40;
const ROUNDS = 5;

const folder = mkdtempSync(join(tmpdir(), 'tolvarin-counter-'));
console.log('Preparando a interface e uma loja com 10.000 produtos...');
const interfaceFolder = join(folder, 'interface');
await build({ logLevel: 'error', build: { outDir: interfaceFolder } });
const server = createServer({ dataFolder: join(folder, 'dados'), interfaceFolder, largeShop: true });
const address = await server.listen({ port: 0, host: 'localhost' });
const codes = await stockShop();

const { page, close } = await (isDesktop ? openDesktop() : openBrowser());
const lines = page.locator('main tr[aria-selected]');
try {
  await page.setViewportSize({ width: 1366, height: 768 });
  await enter(page);
  if (isDesktop) await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 300_000 }).toBe(true);
  await wakeCounter(page);
  // tsx names the functions that it compiles with a helper, which the page lacks.
  await page.evaluate('globalThis.__name = (named) => named');
  await page.evaluate(startStopwatch);
  await measure(isDesktop ? 'Edição desktop, com o servidor' : 'Navegador');
  if (isDesktop) {
    await server.close();
    await page.getByText('Offline', { exact: true }).waitFor();
    await measure('Edição desktop, sem o servidor');
  }
} finally {
  await close();
  await server.close();
  rmSync(folder, { recursive: true, maxRetries: 5 });
}

interface Station {
  page: Page;
  close(): Promise<void>;
}

async function openBrowser(): Promise<Station> {
  const browser = await chromium.launch({ executablePath: provideChromium() });
  const page = await browser.newPage();
  await page.goto(`${address}/sistema/`);
  return { page, close: () => browser.close() };
}

function openDesktop(): Promise<Station> {
  const startPage = pathToFileURL(join(interfaceFolder, 'index.html')).href;
  return startDesktopHost({ userData: join(folder, 'estacao'), server: address, startPage });
}

async function measure(title: string): Promise<void> {
  const single: number[] = [];
  const linesBefore = await lines.count();
  for (let line = 1; line <= SINGLE_SCANS; line++) single.push(await timeScans(1, linesBefore + line));

  const afterSale: number[] = [];
  const stalls: number[] = [];
  const inARow: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    afterSale.push(await timeSale());
    stalls.push(await page.evaluate(() => stopwatch.longestStall(2000)));
    await leaveFinishedSale();
    inARow.push(await timeScans(10, 11));
  }

  console.log(`\n${title}. Limite de ${LIMIT} ms: mediana, depois o mais lento`);
  report(`Do Enter ao item na tela (${SINGLE_SCANS} leituras)`, single);
  report('Da resposta da venda ao próximo código', afterSale);
  report('Maior travada nos 2 s após a venda', stalls);
  console.log(`\nDez leituras sem pausa, ${ROUNDS} vezes: nenhuma perdida, todas na ordem`);
  report('Do último Enter ao último item na tela', inARow, Number.POSITIVE_INFINITY);
  console.log(`\nCarga da máquina: ${loadavg()[0]?.toFixed(1)} em ${availableParallelism()} núcleos`);
}

/** From the last Enter until its line is drawn. A scan that is lost or overtaken ends the measurement. */
async function timeScans(count: number, linesAfter: number): Promise<number> {
  const scanned = codes.splice(0, count);
  await page.evaluate((awaited) => stopwatch.awaitLines(awaited), linesAfter);
  // A single code comes key after key; those in a row all at once, quicker than any scanner.
  await (count === 1 ? page.keyboard.type(`${scanned[0]}\n`) : Promise.all(scanned.map((code) => scan(page, code))));
  const waited = await page.evaluate(() => stopwatch.time);
  await expect(lines).toHaveCount(linesAfter);
  await expect(lines).toContainText(scanned.map(nameOf));
  return waited;
}

/** From the answer to the sale until the search box takes a code, which must then reach the next cart. */
async function timeSale(): Promise<number> {
  await page.keyboard.press('F2');
  await page.getByRole('dialog').getByText('Pix', { exact: true }).waitFor();
  await page.keyboard.press('2');
  await page.keyboard.press('F2');
  await expect(page.getByRole('button', { name: 'Finalizar' })).toBeEnabled();
  const [next = ''] = codes.splice(0, 1);
  await page.evaluate((code) => stopwatch.scanAfterSale(code), next);
  await page.keyboard.press('F2');
  const waited = await page.evaluate(() => stopwatch.time);
  await expect(lines).toContainText([nameOf(next)]);
  return waited;
}

/** Half a second after a sale its questions come up. */
async function leaveFinishedSale(): Promise<void> {
  await page.getByRole('dialog').waitFor();
  await expect(async () => {
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0, { timeout: 500 });
    await expect(searchBox(page)).toBeFocused({ timeout: 500 });
  }).toPass({ timeout: 10_000 });
}

function report(name: string, times: number[], limit = LIMIT): void {
  const sorted = times.toSorted((one, other) => one - other);
  const [median = 0, slowest = 0] = [sorted[sorted.length >> 1], sorted.at(-1)];
  if (slowest > limit) process.exitCode = 1;
  const figures = [median, slowest].map((time) => `${Math.round(time)} ms`.padStart(8));
  console.log(`${slowest > limit ? '!' : ' '} ${name.padEnd(42)} ${figures.join(' ')}`);
}

/** Fills the large shop up and opens its register. Answers the barcodes of the added products. */
async function stockShop(): Promise<string[]> {
  const owner = await logIn(server, 'demo', lojaGrande);
  await owner('POST', '/auth/salvar-ultima-empresa', { empresa_id: lojaGrande });
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const { total } = (await owner('GET', '/produtos')).body;
  const added = Array.from({ length: PRODUCTS - total }, (_, index) => ean13(500_000 + index));
  for (const code of added) await owner('POST', '/produtos', { nome: nameOf(code), codigo_barras: code, preco: 4.99 });
  expect((await owner('GET', '/produtos')).body.total).toBe(PRODUCTS);
  return added.reverse();
}

function nameOf(code: string): string {
  return `Artigo ${code}`;
}

interface Stopwatch {
  /** Of what was awaited last, in milliseconds. */
  time: Promise<number>;
  awaitLines(count: number): void;
  scanAfterSale(code: string): void;
  /** The longest time for which page or host would have left a key waiting. */
  longestStall(during: number): Promise<number>;
}

declare const stopwatch: Stopwatch;

/** Runs in the page. */
function startStopwatch(): void {
  let enteredAt = 0;
  window.addEventListener('keydown', ({ timeStamp }) => (enteredAt = timeStamp), { capture: true });
  performance.setResourceTimingBufferSize(10_000);

  const firstFrameWhere = (isShown: () => boolean) =>
    new Promise<void>((resolve, reject) => {
      const look = () => (isShown() ? resolve() : requestAnimationFrame(look));
      requestAnimationFrame(look);
      setTimeout(() => reject(new Error('A tela não chegou ao esperado em 10 s.')), 10_000);
    });
  const drawnAt = () => new Promise<number>((resolve) => setTimeout(() => resolve(performance.now())));
  const lineCount = () => document.querySelectorAll('main tr[aria-selected]').length;
  const isSearching = () => document.activeElement?.matches('[data-testid="input-search-products"]') ?? false;

  // Without the server it is the host that answers.
  let hostAnsweredAt = 0;
  const host = globalThis.tolvarinDesktop;
  if (host) {
    const { criarVendaOffline } = host;
    host.criarVendaOffline = (sale) => criarVendaOffline(sale).finally(() => (hostAnsweredAt = performance.now()));
  }
  const answeredAt = () => {
    const sale = performance.getEntriesByType('resource').findLast(({ name }) => name.endsWith('/api/vendas'));
    return hostAnsweredAt || (sale as PerformanceResourceTiming).responseEnd;
  };

  const watch: Stopwatch = {
    time: Promise.resolve(0),
    awaitLines(count) {
      watch.time = firstFrameWhere(() => lineCount() >= count).then(async () => (await drawnAt()) - enteredAt);
    },
    // Typed from inside: keys sent from outside might come later than the questions that follow a sale.
    scanAfterSale(code) {
      watch.time = firstFrameWhere(() => lineCount() === 0 && isSearching()).then(() => {
        const waited = performance.now() - answeredAt();
        document.execCommand('insertText', false, code);
        document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
        return waited;
      });
    },
    async longestStall(during) {
      let longest = 0;
      for (const end = performance.now() + during; performance.now() < end; ) {
        const askedAt = performance.now();
        await host?.getAppInfo();
        longest = Math.max(longest, (await drawnAt()) - askedAt);
      }
      return longest;
    },
  };
  Object.assign(globalThis, { stopwatch: watch });
}
