import { demoId } from '../../server/demo/demo-id.ts';
import { mercado } from '../../server/demo/empresas.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import {
  leaveCounter,
  openCounter,
  postedSales,
  pressWhenFocused,
  scan,
  searchBox,
  wakeCounter,
} from '../../testing/browser/counter.ts';
import {
  beans,
  choosePayment,
  declineConsumer,
  lines,
  payByPix,
  pickCustomer,
  rice,
  sellAcrossReload,
  sellEveryKindForCash,
  sellForPixAndCash,
  sellWhileAnotherIsParked,
  successDialog,
} from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('articles of every kind are sold with discounts for cash, and the receipt is printed', async ({ page }) => {
  const posted = postedSales(page);
  await page.addInitScript(() => {
    window.print = () => {
      sessionStorage.printed = document.body.textContent;
      dispatchEvent(new Event('afterprint'));
    };
  });
  await openCounter(page);
  await sellEveryKindForCash(page);

  expect(posted).toMatchObject([
    {
      total: 140,
      desconto_geral_centavos: 513,
      modalidade_venda: 'atacado',
      pagamentos: [{ metodo: 'dinheiro', valor_centavos: 14_000, recebido_centavos: 20_000, troco_centavos: 6000 }],
    },
  ]);
  expect(posted[0]?.items.map(({ tipo, quantidade, total_centavos }) => [tipo, quantidade, total_centavos])).toEqual([
    ['produto', 1, 2790],
    ['produto', 1, 1790],
    ['produto', 0.5, 2345],
    ['produto', 3, 1350],
    ['produto', 1.5, 899],
    ['produto', 1, 499],
    ['produto', 1, 1350],
    ['adicional', 1, 2790],
    ['servico', 1, 700],
  ]);
  await expect.poll(() => page.evaluate(() => sessionStorage.printed)).toMatch(/Misto Quente.*140,00.*60,00/is);

  await scan(page, beans);
  await expect(lines(page)).toHaveText([/Feijão/]);
});

test("a credit sale over the customer's limit waits for the owner's password", async ({ page, server }) => {
  const api = await apiAs('demo', server);
  await api('PATCH', `/clientes/${demoId('cliente', `${mercado} Amanda Torres`)}`, { prazo_vencimento: 0 });
  const posted = postedSales(page);
  await openCounter(page, 'caixa');
  await page.keyboard.type('*11\n');
  await scan(page, rice);
  await choosePayment(page, 'A prazo');
  await pressWhenFocused(page.getByRole('button', { name: 'Selecionar cliente' }));
  await pickCustomer(page, 'Amanda');

  const password = page.getByLabel('Senha do proprietário para autorizar');
  const customer = page.getByRole('button', { name: 'Trocar', exact: true });
  await pressWhenFocused(customer, 'F2');
  await pressWhenFocused(password, 'Escape');
  await pressWhenFocused(customer, 'F2');
  await expect(password).toBeFocused();
  await page.keyboard.type('errada\n');
  await expect(page.getByText('Senha incorreta. Tente novamente.')).toBeVisible();
  expect(posted).toEqual([]);

  await pressWhenFocused(password, 'ControlOrMeta+a');
  await page.keyboard.type('demo1234\n');
  await expect(successDialog(page)).toContainText(/Amanda Torres.*306,90/);
  const payment = { metodo: 'prazo', prazo_pagamento: addDays(todaySaoPaulo(), 30) };
  expect(posted).toMatchObject([{ cliente_id: expect.any(String), pagamentos: [payment] }]);
});

test('a sale is paid partly by PIX and partly in cash', async ({ page }) => {
  const posted = postedSales(page);
  await openCounter(page);
  await sellForPixAndCash(page);
  expect(posted[0]?.pagamentos).toEqual([
    { metodo: 'pix', valor_centavos: 1000, recebido_centavos: 1000, troco_centavos: 0 },
    { metodo: 'dinheiro', valor_centavos: 1790, recebido_centavos: 2000, troco_centavos: 210 },
  ]);
});

test('a parked sale lends nothing to the next one, and comes back whole', async ({ page }) => {
  const posted = postedSales(page);
  await openCounter(page);
  await sellWhileAnotherIsParked(page);
  expect(posted).toMatchObject([
    { total: 8.49, cliente_id: null, cpf_consumidor: null, modalidade_venda: 'varejo' },
    { total: 32.89, cliente_id: expect.any(String), modalidade_venda: 'atacado' },
  ]);
});

test('a sale goes on after a reload', async ({ page }) => {
  const posted = postedSales(page);
  await openCounter(page);
  await sellAcrossReload(page);
  expect(posted).toMatchObject([{ total: 37.88, modalidade_venda: 'atacado' }]);
});

test('a sale whose answer was lost is saved once, however often it is tried', async ({ page, server }) => {
  const posted = postedSales(page);
  await openCounter(page);
  const api = await apiAs(page, server);
  const salesOnServer = () => api<VendaBusca[]>('GET', '/vendas/search');
  const before = await salesOnServer();
  await page.route('**/api/vendas', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await scan(page, rice);
  await payByPix(page);
  await expect(page.getByText('Erro na Finalização')).toBeVisible();

  await page.reload();
  await expect(searchBox(page)).toBeFocused();
  await scan(page, beans);
  await payByPix(page);
  await expect(page.getByText(/foi gravada com R\$\s27,90/)).toBeVisible();
  await declineConsumer(page);
  await page.keyboard.press('Escape');

  await scan(page, beans);
  await payByPix(page);
  await declineConsumer(page);
  const [first, retry, next] = posted.map(({ offline_id }) => offline_id);
  expect(retry).toBe(first);
  expect(next).not.toBe(first);
  expect(await salesOnServer()).toHaveLength(before.length + 2);
});

test('a sale that is saved while the cashier is elsewhere does not come back', async ({ page }) => {
  await openCounter(page);
  await leaveCounter(page);
  await page.getByRole('link', { name: 'Vender' }).click();
  const post = page.waitForRequest('**/api/vendas');
  let answer = () => {};
  await page.route('**/api/vendas', (route) => {
    answer = () => void route.continue();
  });
  await wakeCounter(page);
  await scan(page, rice);
  await payByPix(page);
  await post;
  await page.goBack();
  await expect(searchBox(page)).toBeHidden();
  answer();
  await expect(page.getByText('Venda Finalizada', { exact: true })).toBeVisible();

  await page.goForward();
  await declineConsumer(page);
  await expect(lines(page)).toHaveCount(0);
});

test('the payment goes by the debt and the credit that a customer has now', async ({ page }) => {
  await openCounter(page);
  await scan(page, rice);
  await page.keyboard.press('F10');
  await pickCustomer(page, 'Débora');
  await page.route('**/api/clientes/*', async (route) => {
    const answer = await (await route.fetch()).json();
    const spentElsewhere = { saldo_credito: 5, saldo_credito_centavos: 500 };
    await route.fulfill({ json: { ...(answer.cliente ?? answer), ...spentElsewhere } });
  });
  await choosePayment(page, 'Crédito do cliente');
  await expect(page.getByText('Saldo insuficiente para cobrir o total dessa venda.')).toBeVisible();
});

test('a scan wakes the counter with all its digits, and F10 with its customers; at rest it covers no lines, and keeps who was chosen', async ({
  page,
}) => {
  await page.clock.install();
  const idle = page.getByTestId('idle-overlay');
  await openAs(page, 'caixa', { registerOpen: true });
  await expect(idle).toBeVisible();
  await page.keyboard.press('x');
  await expect(idle).toBeHidden();
  await expect(searchBox(page)).toHaveValue('x');
  await page.keyboard.press('Escape');
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 180_000);
  await expect(idle).toBeVisible();

  await scan(page, rice);
  await page.clock.resume();
  await payByPix(page);
  await declineConsumer(page);
  await page.keyboard.press('Escape');
  await page.keyboard.press('Shift');
  await page.keyboard.type('feij');
  await page.clock.fastForward('02:01');
  await expect(page.getByRole('option', { name: /Feijão/ })).toBeVisible();
  await expect(idle).toBeHidden();

  await page.keyboard.press('Escape');
  await page.clock.fastForward('02:01');
  await expect(idle).toBeVisible();
  await page.keyboard.press('F10');
  await pickCustomer(page, 'Amanda');
  const receipt = page.getByLabel('Cupom', { exact: true });
  await expect(receipt).toContainText('Amanda');
  await page.clock.fastForward('02:01');
  await expect(idle).toBeVisible();
  await scan(page, beans);
  await expect(idle).toBeHidden();
  await expect(receipt).toContainText('Amanda');
});

test('the counter takes keys from the moment it is drawn', async ({ page }) => {
  await openCounter(page);
  await leaveCounter(page);
  await page.evaluate(() => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector('[data-testid="idle-overlay"]')) return;
      observer.disconnect();
      document.body.dispatchEvent(new KeyboardEvent('keydown', { key: '7', bubbles: true }));
    }).observe(document.body, { childList: true, subtree: true });
  });
  await page.getByRole('link', { name: 'Vender' }).click();
  await expect(searchBox(page)).toBeFocused();
  await expect(page.getByTestId('idle-overlay')).toBeHidden();
});
