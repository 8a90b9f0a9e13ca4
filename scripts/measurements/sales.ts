import type { Page } from '@playwright/test';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { startLargeShop } from './frame/large-shop.ts';
import { limits, report } from './frame/report.ts';
import { measureWithServer, openPath } from './frame/station.ts';
import { longestStall, timeUntilShown } from './frame/stopwatch.ts';

// How long an owner waits in the search for sales.
const ROUNDS = 3;
const DAY_LIMIT = 500;
const MONTH_LIMIT = 1000;
const AFTER_ANSWER_LIMIT = 500;

await measureWithServer(await startLargeShop(), async (page) => {
  const [days, months, years, drawings]: [number[], number[], number[], number[]] = [[], [], [], []];
  const readings: number[] = [];
  await openPath(page, '/buscar-vendas');
  await page.getByText(/^\d+ vendas?$/).waitFor();
  await page.getByLabel('Até').fill(daysAgo(1));

  for (let round = 0; round < ROUNDS; round++) {
    // At night the list begins with yesterday by itself.
    days.push(await timeSearch(page, daysAgo(2 + (round % 2))));
    months.push(await timeSearch(page, daysAgo(30 + round)));
    years.push(await timeSearch(page, daysAgo(360 + round)));
    drawings.push(await sinceAnswer(page));
    await page.waitForFunction(() => Number(document.querySelector('li[aria-setsize]')?.ariaSetSize) > 10_000);
    readings.push(await sinceAnswer(page));
    await page.evaluate(() => performance.clearResourceTimings());
  }
  console.log(`  Listadas: ${await page.getByText(/^\d+ vendas$/).textContent()}`);
  report('Da data às vendas de dois ou três dias', days, DAY_LIMIT);
  report('Da data às vendas de um mês', months, MONTH_LIMIT);
  report('Da data às vendas de um ano', years);
  report('Da resposta de um ano aos primeiros cartões', drawings, AFTER_ANSWER_LIMIT);
  report('Da resposta de um ano à lista inteira', readings);
  report('Da marcação ao cartão, com um ano na lista', await timeTicks(page), limits.key);
  report('Maior espera de uma tecla, com um ano na lista', await timeKeys(page), limits.key);
});

function daysAgo(days: number): string {
  return addDays(todaySaoPaulo(), -days);
}

/** Until the list is of another length. */
async function timeSearch(page: Page, since: string): Promise<number> {
  const before = await page.evaluate(() => document.querySelector('li[aria-setsize]')?.ariaSetSize);
  const field = page.getByLabel('De', { exact: true });
  const selector = `li[aria-setsize]:not([aria-setsize="${before}"])`;
  return timeUntilShown(page, { selector }, async () => {
    await field.press('Shift');
    await field.fill(since);
  });
}

function sinceAnswer(page: Page): Promise<number> {
  return page.evaluate(() => {
    const searches = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/vendas/search'));
    const answer = searches.at(-1) as PerformanceResourceTiming;
    return performance.now() - answer.responseEnd;
  });
}

/** Of all sales, of one among them, and back. */
async function timeTicks(page: Page): Promise<number[]> {
  const [all, one] = [page.getByRole('checkbox').nth(0), page.getByRole('checkbox').nth(1)];
  const times: number[] = [];
  for (const [place, box] of [all, one, one, all].entries()) {
    const selector = `li:first-child [role="checkbox"][aria-checked="${place % 2 === 0}"]`;
    times.push(await timeUntilShown(page, { selector }, () => box.click()));
  }
  return times;
}

/** A digit finds thousands of sales, and its removal brings the whole year back. */
async function timeKeys(page: Page): Promise<number[]> {
  const stalls: number[] = [];
  await page.getByRole('searchbox').focus();
  for (const key of ['1', '2', 'Backspace', 'Backspace']) {
    const [stall] = await Promise.all([longestStall(page, 5000), page.keyboard.press(key)]);
    stalls.push(stall);
  }
  return stalls;
}
