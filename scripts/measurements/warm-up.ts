import { expect, type Page } from '@playwright/test';
import { wakeCounter } from '../../testing/browser/counter.ts';
import { hasSynchronised } from '../../testing/browser/desktop-host.ts';
import { productName, startLargeShop } from './frame/large-shop.ts';
import { processorTimesOfTasks } from './frame/processor-times.ts';
import { heading, report } from './frame/report.ts';
import { openStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long a cashier waits while the desktop edition loads the day's data behind the counter.
const LONGEST_TASK = 150;
const LONGEST_SCAN = 400;
const PAUSE_BETWEEN_SCANS = 100;
const LINE = 'main tr[aria-selected]';

const shop = await startLargeShop();
const page = await openStation(shop, 'desktop');
await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 300_000 }).toBe(true);

await wakeCounter(page);
await timeScan(page);

// A new day has begun when the line comes back.
await page.evaluate(forgetWarmUpDay);
await page.context().setOffline(true);
await page.getByText('Offline', { exact: true }).waitFor();

const scans: number[] = [];
let watched = { total: 0, tasks: [0], hostWaits: [0] };
const processorTimes = await processorTimesOfTasks(page, async () => {
  await Promise.all([page.waitForRequest('**/sync/empresa', { timeout: 60_000 }), page.context().setOffline(false)]);
  const watching = page.evaluate(watchWarmUp).then((figures) => (watched = figures));
  const pause = () => page.waitForTimeout(PAUSE_BETWEEN_SCANS);
  while (!(await Promise.race([watching, pause()]))) scans.push(await timeScan(page));
});
const { total, tasks, hostWaits } = watched;

heading('Edição desktop, durante a carga do dia');
report('Ao todo', [total]);
report('Tarefas longas da página', tasks, LONGEST_TASK);
report('Tempo de processador de cada tarefa da página', processorTimes, LONGEST_TASK);
report(`Do Enter ao item na tela (${scans.length} leituras)`, scans, LONGEST_SCAN);
report(`Espera de ${hostWaits.length} chamadas ao programa`, hostWaits);

async function timeScan(page: Page): Promise<number> {
  const [code = ''] = shop.codes.splice(0, 1);
  const count = (await page.locator(LINE).count()) + 1;
  const waited = await timeUntilShown(page, { selector: LINE, count }, () => page.keyboard.type(`${code}\n`));
  await expect(page.locator(LINE).filter({ hasText: productName(code) })).toHaveCount(1);
  return waited;
}

function forgetWarmUpDay() {
  return tolvarinDesktop?.setConfigLocal({ chave: `cache_sync_dia:${localStorage.companyId}`, valor: null });
}

/** Runs in the page, until the warm-up has marked the day. Browsers report tasks from 50 ms. */
async function watchWarmUp() {
  const tasks = [0];
  new PerformanceObserver((list) => tasks.push(...list.getEntries().map(({ duration }) => duration))).observe({
    type: 'longtask',
  });
  const startedAt = performance.now();
  const hostWaits: number[] = [];
  for (let day: unknown; !day; await new Promise((resolve) => setTimeout(resolve, 20))) {
    const askedAt = performance.now();
    day = await tolvarinDesktop?.getConfigLocal({ chave: `cache_sync_dia:${localStorage.companyId}` });
    hostWaits.push(performance.now() - askedAt);
  }
  return { total: performance.now() - startedAt, tasks, hostWaits };
}
