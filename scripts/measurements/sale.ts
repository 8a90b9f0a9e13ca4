import { expect, type Page } from '@playwright/test';
import { scan, wakeCounter } from '../../testing/browser/counter.ts';
import { productName, startLargeShop } from './frame/large-shop.ts';
import { limits, report } from './frame/report.ts';
import { measureAtStation } from './frame/station.ts';
import { longestStall, type Stopwatch, timeUntilShown } from './frame/stopwatch.ts';

// How long a cashier waits at the counter.
const SINGLE_SCANS = 40;
const ROUNDS = 5;
const LINE = 'main tr[aria-selected]';

const shop = await startLargeShop();
await measureAtStation(shop, async (page) => {
  await wakeCounter(page);
  const single: number[] = [];
  while (single.length < SINGLE_SCANS) single.push(await timeScans(page, 1));

  const afterSale: number[] = [];
  const stalls: number[] = [];
  const inARow: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    afterSale.push(await timeSale(page));
    stalls.push(await longestStall(page, 2000));
    inARow.push(await timeScans(page, 10));
  }

  report(`Do Enter ao item na tela (${SINGLE_SCANS} leituras)`, single, limits.key);
  report('Da resposta da venda ao próximo código', afterSale, limits.key);
  report('Maior travada nos 2 s após a venda', stalls, limits.key);
  report('Dez leituras sem pausa, do último Enter ao último item', inARow);
});

/** From the last Enter until its line is drawn. A scan that is lost or overtaken ends the measurement. */
async function timeScans(page: Page, scans: number): Promise<number> {
  const codes = shop.codes.splice(0, scans);
  const lines = page.locator(LINE);
  const count = (await lines.count()) + scans;
  // A single code comes key after key; those in a row all at once, quicker than any scanner.
  const waited = await timeUntilShown(page, { selector: LINE, count }, () =>
    scans === 1 ? page.keyboard.type(`${codes[0]}\n`) : Promise.all(codes.map((code) => scan(page, code))),
  );
  await expect(lines).toHaveCount(count);
  await expect(lines).toContainText(codes.map(productName));
  return waited;
}

/** From the answer to the sale until the search box takes a code, which must then reach the next cart. */
async function timeSale(page: Page): Promise<number> {
  await page.keyboard.press('F2');
  await page.getByRole('dialog').getByText('Pix', { exact: true }).waitFor();
  await page.keyboard.press('2');
  await page.keyboard.press('F2');
  await expect(page.getByRole('button', { name: 'Finalizar' })).toBeEnabled();
  const [code = ''] = shop.codes.splice(0, 1);
  await page.evaluate(scanAfterSale, { code, line: LINE });
  await page.keyboard.press('F2');
  const waited = await page.evaluate(() => stopwatch.time);
  await expect(page.locator(LINE)).toContainText([productName(code)]);
  return waited;
}

declare const stopwatch: Stopwatch;

/** Runs in the page: keys sent from outside might come later than the questions that follow a sale. */
function scanAfterSale({ code, line }: { code: string; line: string }): void {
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

  const takesCodes = () =>
    !document.querySelector(line) && Boolean(document.activeElement?.matches('[data-testid="input-search-products"]'));
  stopwatch.time = stopwatch.firstFrameWhere(takesCodes).then(() => {
    const waited = performance.now() - answeredAt();
    document.execCommand('insertText', false, code);
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
    return waited;
  });
}
