import type { Page } from '@playwright/test';
import {
  holdLookUps,
  openCounter,
  postedSales,
  pressWhenFocused,
  scan,
  scanKeys,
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
  successDialog,
} from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { typeBlind } from '../../testing/browser/keys.ts';
import { logIn } from '../../testing/browser/log-in.ts';

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const slowDownSaving = (page: Page) =>
  page.route('**/api/vendas', (route) => new Promise((resume) => setTimeout(resume, 600)).then(() => route.continue()));

test.beforeEach(async ({ page }) => {
  await openCounter(page);
  await scan(page, rice);
  await expect(lines(page)).toHaveCount(1);
});

test('a credit sale whose answer was lost is not taken for the cash sale that follows it', async ({ page }) => {
  await page.route('**/api/vendas', (route) => route.fetch().then(() => route.fulfill({ status: 504 })), { times: 1 });
  await page.keyboard.press('F10');
  await pickCustomer(page, 'Flávia');
  await typeBlind(page, 'F2 5 Enter F2');
  await expect(page.getByText('Erro na Finalização')).toBeVisible();

  await pressWhenFocused(button(page, 'Trocar'), 'Escape');
  await typeBlind(page, '1 Enter 2790 F2');
  await expect(successDialog(page)).toContainText(/Flávia Ramos.*prazo.*tentativa anterior/s);
  await expect(page.getByText(/foi gravada com R\$\s27,90 para Flávia Ramos: A prazo/)).toBeVisible();
  await expect(page.getByText('Venda Finalizada', { exact: true })).toHaveCount(0);
});

test('whoever gives up a sale that may have been saved is led to the second copy', async ({ page }) => {
  await page.route('**/api/vendas', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await payByPix(page);
  await expect(page.getByText('Erro na Finalização')).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await button(page, 'Cancelar').click();
  await expect(page.getByText(/A tentativa de R\$\s27,90 ficou sem resposta/)).toBeVisible();
  await button(page, 'Conferir').click();
  await expect(dialog(page, '2ª Via de Venda')).toBeVisible();
});

test('a session that ends or a reload leaves the sale and its waiting codes, and a logout drops it', async ({
  page,
}) => {
  const answer = await holdLookUps(page);
  await scan(page, beans);
  await scan(page, rice);
  await page.reload();
  answer();
  await expect(lines(page)).toHaveText([/Arroz.*55,80/, /Feijão.*8,49/]);

  await page.evaluate(() => localStorage.setItem('token', 'vencido'));
  await wakeCounter(page);
  await scan(page, beans);
  const renewal = dialog(page, 'Sessão expirada');
  const password = renewal.getByLabel('Senha', { exact: true });
  await expect(password).toBeFocused();
  await scan(page, rice);
  await expect(password).toHaveValue('');
  await page.keyboard.type('demo1234\n', { delay: 60 });
  await expect(lines(page)).toHaveText([/Arroz.*83,70/, /Feijão.*16,98/]);

  await page.evaluate(() => localStorage.setItem('token', 'vencido'));
  await scan(page, beans);
  await renewal.getByRole('button', { name: 'Sair' }).click();
  await logIn(page);
  await expect(lines(page)).toHaveText([/Arroz.*83,70/, /Feijão.*25,47/]);
  await wakeCounter(page);

  await button(page, 'Sair').click();
  // The login page is shown for a moment before it is loaded anew.
  const loadedAnew = page.waitForEvent('domcontentloaded');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Sair' }).click();
  await loadedAnew;
  await logIn(page);
  await wakeCounter(page);
  await expect(lines(page)).toHaveCount(0);
});

test('a multiplier ends with the next line, and with the sale', async ({ page }) => {
  const badge = page.getByText('×6');
  async function arm() {
    await expect(searchBox(page)).toBeFocused();
    await page.keyboard.type('*6\n');
    await expect(badge).toBeVisible();
  }
  await arm();
  await page.keyboard.press('F8');
  await expect(page.getByLabel('Pesquisar produto')).toBeFocused();
  await scan(page, beans);
  // Right after a scan, Enter would be the scanner's second one.
  await pressWhenFocused(button(page, 'Adicionar (Enter)'), 'Shift');
  await page.keyboard.press('Enter');
  await expect(lines(page)).toHaveText([/Arroz/, /Feijão.*6/]);
  await expect(badge).toBeHidden();

  await arm();
  await payByPix(page);
  await declineConsumer(page);
  await expect(badge).toBeHidden();
});

test('on a slow line only those rows of an earlier text stay that match the present one', async ({ page }) => {
  await page.keyboard.type('sa');
  await expect(page.getByRole('option').first()).toContainText('Água Sanitária');
  await page.route(/sabon/, () => {});
  await page.keyboard.type('bon');
  await typeBlind(page, 'ArrowDown Enter');
  await expect(lines(page)).toHaveText([/Arroz/, /Sabonete/]);
});

test('on a slow line, keys that are quicker than a list or the options still mean them', async ({ page }) => {
  await page.route(/api\/(produtos|clientes)/, (route) => setTimeout(() => route.continue(), 300));
  await page.keyboard.type('feij');
  await typeBlind(page, 'ArrowDown Enter');
  await page.keyboard.type('feij', { delay: 50 });
  await typeBlind(page, 'ArrowDown Enter F2 Enter');
  await expect(dialog(page, 'Pagamento')).toContainText(/Total.*44,88/);
  await typeBlind(page, 'Escape Escape');
  await typeBlind(page, '1501 Enter ArrowDown Enter F2');
  await expect(lines(page)).toHaveText([/Arroz/, /Feijão/, /Misto Quente.*Pão integral/]);
  await page.keyboard.type('sabon');
  await typeBlind(page, 'ArrowDown Enter');
  await scan(page, beans);
  await expect(lines(page)).toHaveText([/Arroz/, /Feijão.*25,47/, /Misto/, /Sabonete/]);

  await page.keyboard.press('F10');
  await expect(dialog(page, 'Buscar Cliente').getByRole('combobox')).toBeFocused();
  await page.keyboard.type('ana');
  await typeBlind(page, 'ArrowDown Enter Enter');
  await expect(page.getByText('Pedro Quintana adicionado ao cupom')).toBeVisible();
});

test('the second press of the Enter that asks for a customer chooses none', async ({ page }) => {
  await page.route('**/api/clientes*', (route) => setTimeout(() => route.continue(), 300));
  await choosePayment(page, 'A prazo');
  await expect(button(page, 'Selecionar cliente')).toBeFocused();
  await scanKeys(page, '\n\n');
  await expect(dialog(page, 'Buscar Cliente').getByText('Clientes disponíveis')).toBeVisible();
});

test('the second Enter of a scanner that sends two finishes no sale', async ({ page }) => {
  await choosePayment(page, 'Dinheiro');
  await button(page, 'Exato').focus();
  await scan(page, `${beans}\n`);
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Continuar (Enter)')).toBeVisible();
});

test('a scan neither parks the cart nor names the consumer', async ({ page }) => {
  await page.keyboard.press('F3');
  const name = page.getByLabel('Nome da pré-venda');
  await expect(name).toBeFocused();
  await page.keyboard.type('Rosa');
  await scan(page, beans);
  await expect(name).toHaveValue('Rosa');
  await page.keyboard.press('Escape');
  await expect(lines(page)).toHaveText([/Arroz/, /Feijão/]);

  await payByPix(page);
  await pressWhenFocused(button(page, 'Sim, adicionar'));
  for (const field of [page.getByPlaceholder('Nome do cliente'), page.getByPlaceholder('000.000.000-00')]) {
    await field.click();
    await scan(page, beans);
    await expect(field).toHaveValue('');
  }
  await scan(page, '90010090851');
  await expect(successDialog(page)).toContainText('900.100.908-51');
  await page.keyboard.press('Escape');
  await expect(lines(page)).toHaveText([/Feijão.*16,98/]);
});

test('a refused code drops the keys that were typed ahead', async ({ page }) => {
  const sales = postedSales(page);
  const answer = await holdLookUps(page);
  await typeBlind(page, '7890000000017 Enter F2 1 Enter 5000 F2');
  answer();
  await expect(page.getByText('Produto não encontrado')).toBeVisible();
  await expect(button(page, 'Continuar (Enter)')).toBeVisible();
  expect(sales).toEqual([]);
});

test("a scan that the sale's answer cuts in two is taken whole", async ({ page }) => {
  const post = new Promise<() => void>((held) => page.route('**/api/vendas', (route) => held(() => route.continue())));
  await payByPix(page);
  const answer = await post;
  // The dialogs that follow the sale stay away.
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 10_000);
  const scannedAt = Date.now();
  await scanKeys(page, beans.slice(0, -3), scannedAt);
  answer();
  await expect(dialog(page, 'Pagamento')).toBeHidden();
  await scan(page, beans.slice(-3), scannedAt);
  await expect(lines(page)).toHaveText([/Feijão/]);
  await expect(searchBox(page)).toHaveValue('');
});

test('what is typed from the saving of a sale on stands whole in the search box, and the dialog waits', async ({
  page,
}) => {
  await slowDownSaving(page);
  await payByPix(page);
  await page.keyboard.type('arroz branco', { delay: 150 });
  await expect(searchBox(page)).toHaveValue('arroz branco');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await declineConsumer(page);
});

test('F10 over the dialogs that follow a sale leads to the next customer', async ({ page }) => {
  await payByPix(page);
  await expect(dialog(page, 'Dados do cliente no cupom')).toBeVisible();
  await expect(page.getByTestId('idle-overlay')).toBeVisible();
  await page.keyboard.press('F10');
  await pickCustomer(page, 'Flávia');
  await expect(page.getByText(/Venda \d+ finalizada/)).toBeVisible();
  await scan(page, beans);
  await payByPix(page);
  await expect(successDialog(page)).toContainText('Flávia Ramos');
  await page.keyboard.press('F10');
  await expect(dialog(page, 'Buscar Cliente')).toBeVisible();
});

test('two articles that are scanned while a sale is being saved begin the next one', async ({ page }) => {
  await slowDownSaving(page);
  await payByPix(page);
  await scan(page, beans);
  await scan(page, rice);
  await expect(lines(page)).toHaveText([/Feijão/, /Arroz/]);
  await expect(searchBox(page)).toHaveValue('');
});

test('what is typed while a sale is being saved begins the next one, article and customer', async ({ page }) => {
  await slowDownSaving(page);
  await payByPix(page);
  await page.keyboard.type('*3\ncaf');
  await typeBlind(page, 'ArrowDown Enter F10');
  await page.keyboard.type('ana');
  await typeBlind(page, 'ArrowDown Enter Enter');
  await expect(lines(page)).toHaveText([/Café.*3/]);
  await expect(page.getByText('Pedro Quintana adicionado ao cupom')).toBeVisible();
});

test('a sale that was cancelled by a slip comes back', async ({ page }) => {
  await button(page, 'Cancelar').click();
  await expect(lines(page)).toHaveCount(0);
  await button(page, 'Desfazer').click();
  await expect(lines(page)).toHaveText([/Arroz/]);
});

test('two tabs that show the same PIX Online record one sale', async ({ page, context }) => {
  const other = await context.newPage();
  const sales = [postedSales(page), postedSales(other)];
  await choosePayment(page, 'Pix online');
  await page.keyboard.press('F2');
  await page.getByLabel('CPF obrigatório').fill('90010090851');
  await page.keyboard.press('Enter');
  await expect(page.getByAltText('QR Code Pix')).toBeVisible();
  await other.goto(page.url());
  await expect(other.getByAltText('QR Code Pix')).toBeVisible();
  await button(page, 'Confirmar pagamento').click();
  for (const tab of [page, other]) {
    await expect(tab.getByAltText('QR Code Pix')).toHaveCount(0);
    await expect(lines(tab)).toHaveCount(0);
  }
  expect(new Set(sales.flat().map(({ offline_id }) => offline_id)).size).toBe(1);
});

test('a PIX Online outlives a reload, before and after it is paid', async ({ page }) => {
  const sales = postedSales(page);
  await choosePayment(page, 'Pix online');
  await page.keyboard.press('F2');
  await page.getByLabel('CPF obrigatório').fill('90010090851');
  await page.keyboard.press('Enter');
  await expect(page.getByAltText('QR Code Pix')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('alertdialog')).toContainText('O cliente ainda pode pagar');
  await expect(button(page, 'Voltar')).toBeFocused();
  // It would be in the sale, and not in what the customer pays.
  await scan(page, beans, Date.now() - 500);
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await pressWhenFocused(button(page, 'Voltar'));
  await page.reload();

  await page.route('**/api/vendas', (route) => route.abort(), { times: 1 });
  await button(page, 'Confirmar pagamento').click();
  await expect(button(page, 'Registrar novamente')).toBeEnabled();
  await page.reload();
  await slowDownSaving(page);
  await button(page, 'Registrar novamente').click();
  await page.keyboard.type('arroz');
  await expect(searchBox(page)).toHaveValue('arroz');
  await page.keyboard.press('Escape');
  await declineConsumer(page);
  expect(sales).toMatchObject([
    { total: 27.9, cpf_consumidor: '90010090851', pagamentos: [{ metodo: 'pix_online' }] },
    sales[0],
  ]);
});

test('in a window that becomes narrow the counter stays until its payment has ended', async ({ page }) => {
  await choosePayment(page, 'Dinheiro');
  await page.keyboard.type('5000');
  await page.setViewportSize({ width: 600, height: 800 });
  await expect(lines(page), 'the table has given way to cards').toHaveCount(0);
  await expect(page.getByLabel('Valor recebido')).toHaveValue('50,00');
  await page.keyboard.press('F2');
  await expect(await declineConsumer(page)).toContainText('22,10');
  await page.keyboard.press('Escape');
  await expect(searchBox(page)).toHaveCount(0);
});
