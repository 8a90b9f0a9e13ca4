import { expect, type Page } from '@playwright/test';
import { OPEN_COMANDAS, startBusyBar } from './frame/busy-bar.ts';
import { limits, report } from './frame/report.ts';
import { measureAtStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long a waiter waits on the Comandas screen.
const ROUNDS = 5;
const KEY_LIMIT = 50;
const TABLE = 'main ul[aria-label="Mesas"] > li';
const COMANDA = 'main ul[aria-label="Comandas"] > li';
const fullPage = { selector: COMANDA, count: OPEN_COMANDAS };

await measureAtStation(await startBusyBar(), async (page) => {
  // Nothing stays from an earlier reading.
  await page.reload();
  const choose = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  const times = { map: [] as number[], tab: [] as number[], key: [] as number[] };
  for (let round = 0; round < ROUNDS; round++) {
    await page.getByRole('link', { name: 'Produtos' }).click();
    await page.getByRole('heading', { name: 'Produtos' }).first().waitFor();
    const menu = page.getByRole('link', { name: 'Comandas' });
    times.map.push(await timeUntilShown(page, { selector: TABLE }, () => menu.click()));
    times.tab.push(await timeUntilShown(page, fullPage, () => choose('Comanda')));
    times.key.push(await timeKey(page));
  }
  report('Mapa de mesas', times.map, limits.screen);
  report('Aba Comanda, abertas', times.tab, limits.screen);
  report('Uma tecla na busca, abertas', times.key, KEY_LIMIT);

  const closed = { selector: `${COMANDA} [title="Fechada"]` };
  report('Primeira leitura de todas', [await timeUntilShown(page, closed, () => choose('Fechada'))]);
  const keys: number[] = [];
  while (keys.length < ROUNDS) keys.push(await timeKey(page));
  report('Uma tecla na busca, todas', keys, KEY_LIMIT);
});

/** The dearest key: the one after which a whole page of tiles is drawn anew. */
async function timeKey(page: Page): Promise<number> {
  await page.getByRole('searchbox').fill('§');
  await expect(page.locator(COMANDA)).toHaveCount(0);
  return timeUntilShown(page, fullPage, () => page.keyboard.press('Backspace'));
}
