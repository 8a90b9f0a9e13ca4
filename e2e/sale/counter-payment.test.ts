import type { Page } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { addDays, localDay } from '../../src/renderer/data/days.ts';
import {
  holdLookUps,
  openCounter,
  postedSales,
  pressWhenFocused,
  scan,
  scanKeys,
  searchBox,
} from '../../testing/browser/counter.ts';
import { declineConsumer } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { typeBlind } from '../../testing/browser/keys.ts';
import { holdNext } from '../../testing/browser/ordering.ts';

/** R$ 27,90. */
const rice = ean13(1006);
/** R$ 8,49. */
const beans = ean13(1007);

test.beforeEach(async ({ page }) => {
  await openCounter(page);
  await scan(page, rice);
  await expect(page.getByLabel('Total da Venda')).toContainText('27,90');
});

async function pickCustomer(page: Page, name: string) {
  await expect(page.getByPlaceholder('Digite nome, CPF ou telefone')).toBeFocused();
  await page.keyboard.type(name);
  await expect(page.getByRole('dialog', { name: 'Buscar Cliente' }).getByRole('option')).toHaveText([RegExp(name)]);
  await typeBlind(page, 'Enter Enter');
  await expect(page.getByRole('dialog', { name: 'Buscar Cliente' })).toBeHidden();
}

const dialog = (page: Page) => page.getByRole('dialog', { name: 'Pagamento' });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const sold = (page: Page) => expect(page.getByText('Venda Finalizada').first()).toBeVisible();

test('cash is taken at full speed without a look, and once', async ({ page }) => {
  const sales = postedSales(page);
  await typeBlind(page, 'F2 Enter 5000 Enter Enter F2 F2 3');
  await sold(page);
  expect(sales.map(({ pagamentos }) => pagamentos)).toEqual([
    [{ metodo: 'dinheiro', valor_centavos: 2790, recebido_centavos: 5000, troco_centavos: 2210 }],
  ]);
});

test('whoever hears the screen is told which method the keys choose, also on the second step', async ({ page }) => {
  const told = dialog(page).locator('p[aria-live]');
  for (const [keys, method] of [
    ['F2', 'Dinheiro'],
    ['ArrowRight', 'Pix'],
    ['Enter 4', 'Cartão de débito'],
    ['Escape 7 Enter ArrowRight', 'Pix'],
  ] as const) {
    await typeBlind(page, keys);
    await expect(told).toHaveText(method);
  }
});

test('a small laptop that enlarges all has the total and the change in sight', async ({ page }) => {
  await page.setViewportSize({ width: 874, height: 400 });
  await typeBlind(page, 'F2 1 Enter 5000');
  await expect(page.getByLabel('Troco')).toHaveText('R$ 22,10');
  for (const amount of ['Total a pagar', 'Troco']) {
    await expect(page.getByLabel(amount)).toBeInViewport({ ratio: 1 });
  }
  await typeBlind(page, 'F2');
  await expect((await declineConsumer(page)).getByText('R$ 22,10')).toBeInViewport({ ratio: 1 });
});

test('what is typed while the last scan is still on its way pays the whole sale', async ({ page }) => {
  const sales = postedSales(page);
  let answer = () => {};
  const typed = new Promise<void>((resolve) => {
    answer = resolve;
  });
  await page.route(RegExp(beans), (route) => typed.then(() => route.continue()));
  await typeBlind(page, `${beans} Enter F2 1 Enter 5000 F2`);
  answer();
  await sold(page);
  expect(sales).toMatchObject([{ pagamentos: [{ metodo: 'dinheiro', valor_centavos: 3639, troco_centavos: 1361 }] }]);
});

test('F2 pressed twice chooses no payment method, though the first one waited for a list', async ({ page }) => {
  const sales = postedSales(page);
  const answerSearch = await holdNext(page, '**/produtos?*search=feij*');
  const answerScan = await holdLookUps(page);
  await typeBlind(page, `${beans} Enter`);
  await page.keyboard.type('feij');
  await typeBlind(page, 'ArrowDown Enter F2');
  answerSearch();
  await expect(searchBox(page)).toHaveValue('');
  await typeBlind(page, 'F2 Enter 5000 F2');
  answerScan();
  await sold(page);
  expect(sales).toMatchObject([{ pagamentos: [{ metodo: 'dinheiro', valor_centavos: 4488, troco_centavos: 512 }] }]);
});

test('too little cash is refused, and "Exato" finishes with the discounted total', async ({ page }) => {
  const sales = postedSales(page);
  await typeBlind(page, 'F2 F2');
  await expect(button(page, 'Continuar (Enter)'), 'a bouncing F2 skips no step').toBeVisible();

  await typeBlind(page, '1 Enter 2500 F2');
  await expect(dialog(page)).toContainText('Faltam R$ 2,90 para cobrir o total.');

  await typeBlind(
    page,
    'Enter ArrowDown Enter ArrowDown ArrowDown Enter ArrowUp ArrowRight Enter ArrowDown ArrowRight Enter',
  );
  await expect(dialog(page)).toContainText('≈ 10.00% de desconto');
  await typeBlind(page, 'ArrowDown Escape');
  await expect(button(page, 'Editar desconto')).toBeFocused();
  await expect(page.getByLabel('Troco')).toHaveText('R$ 24,89');

  await typeBlind(page, 'ArrowUp Enter');
  await sold(page);
  expect(sales).toMatchObject([
    {
      desconto_geral_centavos: 279,
      pagamentos: [{ valor_centavos: 2511, recebido_centavos: 2511, troco_centavos: 0 }],
    },
  ]);
});

test('the cash received is typed into its own field, though a discount was left open', async ({ page }) => {
  await typeBlind(page, 'F2 4 Enter Enter ArrowUp 1 5000');
  await expect(page.getByLabel('Valor recebido')).toHaveValue('50,00');
});

test('a credit sale asks for its customer and falls due by their term', async ({ page }) => {
  const sales = postedSales(page);
  await typeBlind(page, 'F2 5 Enter F2');
  await pickCustomer(page, 'Flávia');
  await expect(button(page, 'Trocar')).toBeFocused();

  await typeBlind(page, 'ArrowDown ArrowUp ArrowRight Enter ArrowDown ArrowRight Enter');
  await expect(dialog(page)).toContainText('3x de R$ 9,30');
  await typeBlind(page, 'F2');
  await sold(page);
  const today = localDay(new Date());
  expect(sales[0]?.pagamentos).toMatchObject(
    [15, 45, 75].map((days) => ({ metodo: 'prazo', valor_centavos: 930, prazo_pagamento: addDays(today, days) })),
  );
});

test('in a mixed payment a later discount comes back as change', async ({ page }) => {
  const sales = postedSales(page);
  await typeBlind(page, 'F2 7 Enter 2 1000 Enter 1');
  await expect(page.getByLabel('Valor recebido')).toHaveValue('17,90');
  await typeBlind(page, '2000 Enter');
  await expect(button(page, 'Finalizar (2) — F2')).toBeFocused();

  await typeBlind(page, 'ArrowUp Enter 290 Enter');
  await expect(dialog(page)).toContainText('Recebido: R$ 20,00 · Troco: R$ 5,00');
  await typeBlind(page, 'F2');
  await sold(page);
  expect(sales[0]?.pagamentos).toEqual([
    { metodo: 'pix', valor_centavos: 1000, recebido_centavos: 1000, troco_centavos: 0 },
    { metodo: 'dinheiro', valor_centavos: 1500, recebido_centavos: 2000, troco_centavos: 500 },
  ]);
});

test('a scan leaves the payment as it was, wherever it falls', async ({ page }) => {
  const sales = postedSales(page);
  async function scanInVain() {
    const shown = await dialog(page).ariaSnapshot();
    // One of its digits comes late.
    const scannedAt = Date.now();
    await scanKeys(page, '7561', scannedAt);
    await page.waitForTimeout(150);
    await scan(page, '234100103', scannedAt + 150);
    await expect.poll(() => dialog(page).ariaSnapshot()).toBe(shown);
  }
  await typeBlind(page, 'F10');
  await pickCustomer(page, 'Flávia');

  await typeBlind(page, 'F2 7 Enter 2 1000 Enter 5');
  await expect(page.getByLabel('Valor', { exact: true })).toHaveValue('17,90');
  await button(page, 'Sim').press('Enter');
  await scanInVain();
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await typeBlind(page, 'F2');
  await expect(button(page, 'Finalizar (3) — F2')).toBeFocused();
  await scanInVain();
  await typeBlind(page, '1');
  await expect(button(page, 'Finalizar (3) — F2'), 'a digit too many costs no line').toBeFocused();

  await typeBlind(page, 'Escape');
  await scanInVain();
  await typeBlind(page, 'ArrowUp ArrowUp Enter 5000 ArrowDown ArrowUp');
  await scanInVain();
  await typeBlind(page, 'F2');
  await expect(button(page, 'Dar troco em dinheiro')).toBeFocused();
  await scan(page, beans);
  await typeBlind(page, 'ArrowUp');
  await pressWhenFocused(button(page, 'Adicionar crédito para Flávia Ramos'), 'ArrowDown');
  await typeBlind(page, 'Enter');
  await sold(page);
  expect(sales).toMatchObject([{ total: 27.9, pagamentos: [{ metodo: 'dinheiro', recebido_centavos: 5000 }] }]);
});

test('change becomes credit only once the sale is saved, and a refusal is told', async ({ page }) => {
  const sales = postedSales(page);
  const loads: unknown[] = [];
  await page.route('**/api/vendas', (route) => route.fulfill({ status: 400, json: { mensagem: 'Recusada' } }), {
    times: 1,
  });
  await page.route('**/api/clientes/*/credit', (route) => {
    loads.push(route.request().postDataJSON());
    return route.fulfill({ status: 400, json: {} });
  });
  await typeBlind(page, 'F10');
  await pickCustomer(page, 'Caio');

  await typeBlind(page, 'F2 1 Enter 5000 F2');
  await expect(page.getByRole('alertdialog')).toContainText('Troco de R$ 22,10 para Caio Fontana.');
  await typeBlind(page, '2 Escape');
  await expect(page.getByLabel('Valor recebido'), 'the keys rested beneath the question').toBeFocused();

  await typeBlind(page, 'F2 ArrowUp');
  await pressWhenFocused(button(page, 'Adicionar crédito para Caio Fontana'));
  await expect(page.getByText('Recusada')).toBeVisible();
  await expect(button(page, 'Finalizar (F2)')).toBeEnabled();
  expect(loads).toEqual([]);

  await typeBlind(page, 'F2 ArrowUp Enter');
  await expect(page.getByText('Entregue o troco de R$ 22,10 em dinheiro para Caio Fontana.')).toBeVisible();
  expect(loads).toMatchObject([
    { amount: '22.10', paymentMethod: 'dinheiro', description: 'Troco convertido em crédito' },
  ]);
  expect(sales[1]?.pagamentos).toMatchObject([{ valor_centavos: 2790, troco_centavos: 0 }]);
});
