import type { Page } from '@playwright/test';
import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { MEMBERS, SALES_TODAY, startBusyBarbershop } from './frame/busy-barbershop.ts';
import { liftFocused } from './frame/card-drops.ts';
import { heading, limits, report } from './frame/report.ts';
import { openStation } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long a receptionist waits for the agenda of a busy barbershop.
const ROUNDS = 5;
const AGENDA_MS = 1000;
const DAY_SALES_MS = 2000;
const CARD = '[data-drag-item]';
const COLUMN = '[data-drop-place]';

const page = await openStation(await startBusyBarbershop());
const openings: number[] = [];
while (openings.length < ROUNDS) {
  const agenda = page.getByRole('link', { name: 'Agendamento' });
  openings.push(await timeUntilShown(page, { selector: CARD }, () => agenda.click()));
  if (openings.length === ROUNDS) break;
  await page.goto(page.url().replace(/agendamento.*/, 'lembretes'));
  await agenda.waitFor();
}
heading(`Agenda com ${MEMBERS} colaboradores`);
report('Do menu à agenda', openings, AGENDA_MS);
report('De um dia ao outro', await timeDays(page), limits.key);
report('Da escolha no filtro à agenda filtrada', await timeFilters(page), limits.key);
const { steps, drops } = await timeMoves(page);
report('De uma seta ao cartão no novo horário', steps, limits.key);
report('De soltar o cartão ao cartão no lugar', drops, limits.key);
report(`Às ${SALES_TODAY} vendas do dia`, await timeDaySales(page), DAY_SALES_MS);

async function timeDays(page: Page): Promise<number[]> {
  const waited: number[] = [];
  while (waited.length < 2 * ROUNDS) {
    await page.locator(CARD).evaluateAll(markSeen);
    const turn = page.getByRole('button', { name: waited.length % 2 ? 'Próximo dia' : 'Dia anterior' });
    waited.push(await timeUntilShown(page, { selector: `${CARD}:not([data-seen])` }, () => turn.click()));
  }
  return waited;
}

/** Runs in the page. */
function markSeen(cards: Element[]): void {
  for (const card of cards) card.setAttribute('data-seen', '');
}

async function timeFilters(page: Page): Promise<number[]> {
  const filter = page.getByRole('combobox', { name: 'Colaborador' });
  const waited: number[] = [];
  while (waited.length < ROUNDS) {
    await filter.click();
    const member = page.getByRole('option').nth(waited.length + 1);
    const single = { selector: `main:not(:has(${COLUMN} ~ ${COLUMN}))` };
    waited.push(await timeUntilShown(page, single, () => member.click()));
    await filter.click();
    const all = { selector: COLUMN, count: MEMBERS };
    waited.push(await timeUntilShown(page, all, () => page.getByRole('option').first().click()));
  }
  return waited;
}

/** By keyboard, which takes the same way as the mouse. */
async function timeMoves(page: Page): Promise<{ steps: number[]; drops: number[] }> {
  const [steps, drops]: [number[], number[]] = [[], []];
  // Another day of this month, in which all appointments are.
  const isFirst = todaySaoPaulo().endsWith('-01');
  await page.getByRole('button', { name: isFirst ? 'Próximo dia' : 'Dia anterior' }).click();
  const card = page.locator(`${CARD}[title^="09:00"]`).first();
  const item = `[data-drag-item="${await card.getAttribute('data-drag-item')}"]`;
  // What is half out of sight can't be moved by keys.
  await page.locator(item).scrollIntoViewIfNeeded();
  await page.locator(item).focus();
  while (drops.length < ROUNDS) {
    await liftFocused(page, `${item}.cursor-grabbing`);
    const isBack = drops.length % 2 === 1;
    const moved = { selector: `${item}[title^="${isBack ? '09:00' : '09:30'}"]` };
    steps.push(await timeUntilShown(page, moved, () => page.keyboard.press(isBack ? 'ArrowUp' : 'ArrowDown')));
    const dropped = { selector: `${item}:not(.cursor-grabbing)` };
    drops.push(await timeUntilShown(page, dropped, () => page.keyboard.press('Space')));
    await page.waitForLoadState('networkidle');
  }
  return { steps, drops };
}

/** With none of the sales in the browser's memory. */
async function timeDaySales(page: Page): Promise<number[]> {
  const products = { selector: '[role=tabpanel] button:not([role]) + button' };
  const waited: number[] = [];
  while (waited.length < ROUNDS) {
    await page.reload();
    await page.locator(COLUMN).first().waitFor();
    await page.waitForLoadState('networkidle');
    await page.getByRole('button', { name: 'Comandas', exact: true }).click();
    const tab = page.getByRole('tab', { name: 'Vendas do Dia' });
    waited.push(await timeUntilShown(page, products, () => tab.click()));
  }
  return waited;
}
