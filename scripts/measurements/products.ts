import { readFileSync } from 'node:fs';
import { read, utils } from '@e965/xlsx';
import { expect, type Page } from '@playwright/test';
import { productName, startLargeShop } from './frame/large-shop.ts';
import { limits, report, timesOf } from './frame/report.ts';
import { askedEdition, measureAtStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long an owner waits on the products page.
const ROUNDS = 5;
const PER_PAGE = 30;
const SEARCH_PAUSE = 300;
const SPREADSHEET_LIMIT = 5000;

const shop = await startLargeShop();
await measureAtStation(shop, async (page) => {
  await page.getByRole('link', { name: 'Produtos' }).click();
  // The cards below the first screen follow.
  await page
    .getByRole('article')
    .nth(PER_PAGE - 1)
    .waitFor();

  const pages: number[] = [];
  const searches: number[] = [];
  const filters: number[] = [];
  const turn = () => page.getByRole('button', { name: 'Ir para a próxima página' }).click();
  while (pages.length < ROUNDS) pages.push(await timeOtherCards(page, turn));
  for (const code of shop.codes.splice(0, ROUNDS)) searches.push(await timeSearch(page, code));
  await timeOtherCards(page, () => page.getByRole('searchbox').clear());
  for (let place = 1; place <= ROUNDS; place++) filters.push(await timeFilter(page, 'Categoria', place));
  await timeFilter(page, 'Categoria', 0);
  filters.push(await timeFilter(page, 'Status', -1));
  await timeFilter(page, 'Status', 0);

  report('Do clique à próxima página', pages, limits.screen);
  report('Do fim da pausa da busca ao produto', searches, limits.screen);
  report('Da escolha de um filtro à lista', filters, limits.screen);
  // The desktop edition's host takes the downloads itself.
  if (askedEdition === 'browser') {
    report('De "Exportar" à planilha de 10.000 produtos', await timeSpreadsheet(page), SPREADSHEET_LIMIT);
  }
});

/** Until a card is drawn that wasn't there before. */
async function timeOtherCards(page: Page, act: () => Promise<unknown>): Promise<number> {
  await page.getByRole('article').evaluateAll((cards) => {
    for (const card of cards) card.setAttribute('data-seen', '');
  });
  return timeUntilShown(page, { selector: 'article:not([data-seen])' }, act);
}

async function timeSearch(page: Page, code: string): Promise<number> {
  await page.getByRole('searchbox').selectText();
  const selector = `article[aria-label="${productName(code)}"]:only-child`;
  return (await timeUntilShown(page, { selector }, () => page.keyboard.type(code))) - SEARCH_PAUSE;
}

async function timeFilter(page: Page, name: string, place: number): Promise<number> {
  await page.getByRole('combobox', { name }).click();
  return timeOtherCards(page, () => page.getByRole('option').nth(place).click());
}

async function timeSpreadsheet(page: Page): Promise<number[]> {
  const downloading = page.waitForEvent('download');
  const times = await timesOf(async () => {
    await page.getByRole('button', { name: 'Exportar' }).click();
    await page.getByRole('button', { name: 'Exportar em Excel' }).click();
    await downloading;
  });
  const sheet = read(readFileSync(await (await downloading).path())).Sheets.Produtos ?? {};
  expect(utils.sheet_to_json(sheet)).toHaveLength(10_000);
  await page.getByRole('button', { name: 'Fechar' }).click();
  return times;
}
