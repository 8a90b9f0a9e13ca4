import { expect, type Locator, type Page } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { ContaPagar } from '../../src/renderer/payables/conta-pagar-record.ts';
import { CARD, timeCardDrops } from './frame/card-drops.ts';
import { limits, report } from './frame/report.ts';
import { serveCompany } from './frame/serve-company.ts';
import { measureWithServer } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long an owner with 3,000 bills in two years waits for the board.
const BILLS = 3000;
const ROUNDS = 5;
const BOARD_MS = 500;

const shop = await serveCompany(mercado);
await storeBills();
await shop.owner('POST', '/caixa/abertura', { valor: 100 });
await measureWithServer(shop, async (page) => {
  await page.waitForLoadState('networkidle');
  const menu = page.getByRole('link', { name: 'Contas a Pagar' });
  report('Do menu às contas do mês', [await timeUntilShown(page, { selector: CARD }, () => menu.click())], BOARD_MS);
  report(
    'De soltar o cartão ao cartão na coluna',
    await timeCardDrops(page, ROUNDS, await mostUrgent(page)),
    limits.key,
  );

  const keys: number[] = [];
  await page.getByRole('searchbox').focus();
  for (const typed of ['A', 'Al', 'Alu', 'Alug', 'Alugu']) {
    const shown = { selector: `main input[type=search][value="${typed}"]` };
    keys.push(await timeUntilShown(page, shown, () => page.keyboard.press(typed.at(-1) ?? '')));
  }
  report('Da tecla ao campo de busca', keys, limits.key);
  await expect(page.getByRole('searchbox')).toBeFocused();
  await page.getByRole('searchbox').fill('');
  await page.waitForLoadState('networkidle');

  await choose(page, 'Ano', 'Todos os anos');
  const everyMonth = () => choose(page, 'Mês', 'Todos os meses');
  report(`Da escolha às ${BILLS} contas`, [await timeUntilShown(page, { selector: CARD, count: BILLS }, everyMonth)]);
  report('De soltar o cartão entre todas', await timeCardDrops(page, ROUNDS, await mostUrgent(page)));
});

async function choose(page: Page, filter: string, option: string): Promise<void> {
  await page.getByRole('combobox', { name: filter }).click();
  await page.getByRole('option', { name: option }).click();
}

/** The open bill that is due first stands near the top of any column. Further down, only cards in view are drawn. */
async function mostUrgent(page: Page): Promise<Locator> {
  const drawn = await page.locator(CARD).evaluateAll((cards) => cards.map((card) => card.getAttribute('data-card')));
  const { body } = await shop.owner('GET', '/contas-pagar');
  const bill = body.find(({ id, status }: ContaPagar) => status !== 'pago' && drawn.includes(id));
  return page.locator(`[data-card="${bill.id}"]`);
}

/** Half of them are paid. */
async function storeBills(): Promise<void> {
  const first = addDays(todaySaoPaulo(), -365);
  const links = { categoria_id: null, fornecedor_id: null, colaborador_id: null, observacoes: null };
  for (let place = 0; place < BILLS; place++) {
    const { status, body } = await shop.owner('POST', '/contas-pagar', {
      ...{ ...links, descricao: `Conta ${place}`, valor: 150.5, tipo_conta: 'operacional' },
      vencimento: addDays(first, Math.floor((place * 730) / BILLS)),
    });
    expect(status, JSON.stringify(body)).toBeLessThan(300);
    if (place % 2 === 0) await shop.owner('PATCH', `/contas-pagar/${body.id}/status`, { status: 'pago' });
  }
}
