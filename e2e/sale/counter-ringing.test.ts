import type { Page } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { apiAs } from '../../testing/browser/api.ts';
import {
  holdLookUps,
  openCounter,
  pressWhenFocused,
  scan,
  scanKeys,
  searchBox,
  wakeCounter,
} from '../../testing/browser/counter.ts';
import { declineConsumer, payByPix, successDialog } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const rice = ean13(1006);
const beans = ean13(1007);
const coffee = ean13(1009);
const milk = ean13(1021);
const toastie = ean13(1501);
const pizza = ean13(1502);
const unknown = '7890000000017';

const lines = (page: Page) => page.getByRole('main').locator('tbody tr[aria-selected]');
const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });

async function chooseByName(page: Page, typed: string, name: string) {
  await page.keyboard.type(typed);
  await expect(page.getByRole('option')).toHaveText([new RegExp(name)]);
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Enter');
}

test('articles of every kind are rung up by code, label and name', async ({ page }) => {
  await openCounter(page);
  await page.keyboard.type('*3\n');
  await expect(page.getByText('×3')).toBeVisible();
  await page.keyboard.type(`${coffee}\n2000301011730\n*2\n2000203022500\n`);
  await expect(page.getByText('5 un — R$ 22,50')).toBeVisible();
  await chooseByName(page, 'da manha', 'Café da Manhã');
  await chooseByName(page, 'embrulho', 'Embrulho');

  await chooseByName(page, 'acai no', 'Açaí');
  await expect(page.getByLabel('Digite o Peso')).toBeFocused();
  await page.keyboard.type('350\n');
  await pressWhenFocused(page.getByRole('checkbox', { name: 'Granola' }));
  await page.keyboard.press('F2');

  await expect(lines(page)).toHaveText([
    /Café Torrado.*3.*17,90.*53,70/,
    /Queijo Muçarela.*250 g.*11,73/,
    /Sonho de Creme.*10.*4,50.*45,00/,
    /Café da Manhã.*27,90/,
    /Embrulho.*5,00/,
    /Açaí no Copo.*Granola.*350 g.*19,47/,
  ]);
  await expect(searchBox(page)).toBeFocused();
});

test('a code that all sizes of a shoe share lists them, at the counter and in the picker', async ({ page, server }) => {
  await openCounter(page);
  const api = await apiAs(page, server);
  for (const tamanho of ['38', '39']) {
    const size = { tamanho, cor: 'Preto', preco: 199, estoque: 5 };
    await api('POST', '/produtos', { ...size, nome: `Tênis ${tamanho}`, codigo: '4410' });
    await api('POST', '/produtos', { ...size, nome: `Bota ${tamanho}`, codigo: '4411' });
  }
  const sizes = page.getByRole('option');
  await page.keyboard.type('4410\n');
  await expect(sizes).toHaveText([/Preto.*38/, /Preto.*39/]);
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Enter');
  await expect(lines(page)).toHaveText([/Tênis 39/]);

  // Who goes on without a choice has not sold the shoe.
  const told = page.getByText('4410: mais de um produto tem este código.');
  await page.keyboard.type('4410\n');
  await expect(sizes).toHaveCount(2);
  await page.keyboard.press('Escape');
  await scan(page, rice);
  await expect(lines(page)).toHaveCount(2);
  await expect(told).toHaveCount(0);
  await page.keyboard.type('4410\n');
  await expect(sizes).toHaveCount(2);
  await scan(page, beans);
  await expect(told).toHaveCount(1);
  const answer = await holdLookUps(page);
  await page.keyboard.type(`4410\n${coffee}\n`);
  answer();
  await expect(told).toHaveCount(2);
  await expect(lines(page)).toHaveCount(4);
  await page.keyboard.type('4411\n');
  await expect(sizes).toHaveCount(2);
  await page.keyboard.press('F2');
  await expect(page.getByText('4411: mais de um produto tem este código.')).toBeVisible();
  await expect(dialog(page, 'Pagamento')).toBeVisible();
  await page.keyboard.press('Escape');

  for (const size of ['G', 'M']) await api('POST', '/produtos', { nome: `Camisa Azul-${size}`, preco: 50, estoque: 5 });
  await page.keyboard.type('azul m');
  await expect(sizes).toHaveText([/Azul-M/, /Azul-G/]);
  await page.keyboard.press('Escape');

  await page.keyboard.press('F8');
  await page.keyboard.type('camisa m');
  await expect(sizes).toHaveText([/Azul-M/, /Azul-G/]);
  await page.keyboard.press('Control+a');
  await page.keyboard.type('4410\n');
  await expect(sizes).toHaveText([/Preto.*38/, /Preto.*39/]);
  // While the code is looked up, arrows do nothing.
  await expect(dialog(page, 'Consulta de Produto').getByRole('button', { name: 'Buscar' })).toBeVisible();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(dialog(page, 'Confirmar produto')).toContainText('Tênis 38');
});

test('scans outrun a slow server: none is lost, an unknown one is named, and the payment waits', async ({ page }) => {
  await openCounter(page);
  const answer = await holdLookUps(page);
  await page.keyboard.type(`${rice}\n${unknown}\n${beans}\n${rice}\n`);
  await page.keyboard.press('F2');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  answer();
  await expect(page.getByText(`${unknown} — Código inválido ou não cadastrado.`)).toBeVisible();
  await expect(dialog(page, 'Pagamento')).toBeVisible();
  await expect(page.getByLabel('Total da Venda')).toHaveText('R$ 64,29');
  await expect(searchBox(page)).toHaveValue('');
});

test('a code that rang nothing up stays selected until the next scan, or the end of the sale', async ({ page }) => {
  await openCounter(page);
  await page.route(`**/barcode/${beans}`, (route) => route.fulfill({ status: 500 }));
  for (const [code, told] of [
    [unknown, `${unknown} — Código inválido`],
    ['ABC-1', 'ABC-1 — Código inválido'],
    ['ABC78912345', 'ABC78912345 — Código inválido'],
    ['*0', '*0 — Código inválido'],
    [beans, 'Não foi possível consultar o código.'],
  ] as const) {
    await page.keyboard.type(`${code}\n`);
    await expect(page.getByText(told)).toBeVisible();
    await expect(searchBox(page)).toHaveValue(code);
  }
  await page.keyboard.type('*2\nfarinha\n');
  await expect(page.getByRole('option')).toHaveCount(1);
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(lines(page)).toHaveText([/Farinha.*10,38/]);

  await scan(page, unknown);
  await expect(searchBox(page)).toHaveValue(unknown);
  await payByPix(page);
  await declineConsumer(page);
  await expect(searchBox(page)).toHaveValue('');
});

test('a scan under a question answers nothing and waits for its turn', async ({ page }) => {
  await openCounter(page);

  // The question opens in the middle of the next scan.
  const answer = await holdLookUps(page);
  const scannedAt = Date.now();
  await scanKeys(page, `${milk}\n${rice.slice(0, 6)}`, scannedAt);
  answer();
  await expect(dialog(page, 'Modalidade da venda').getByRole('radiogroup')).toBeFocused();
  await scan(page, rice.slice(6), scannedAt);
  await expect(searchBox(page)).toHaveValue('');
  await scan(page, pizza);
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');

  const filter = page.getByPlaceholder('Buscar sabor ou adicional...');
  await expect(filter).toBeFocused();
  await page.keyboard.type('mu');
  await scan(page, beans);
  await expect(filter).toHaveValue('mu');
  await page.keyboard.press('Escape');
  await expect(lines(page)).toHaveText([/Leite.*4,99/, /Arroz/, /Feijão/]);

  await page.keyboard.type('101\n');
  const weight = page.getByLabel('Digite o Peso');
  await expect(weight).toBeFocused();
  await page.keyboard.type('500');
  // A hand needs a moment from the keyboard to the scanner.
  await scan(page, coffee, Date.now() + 500);
  await expect(weight).toHaveValue('0.500');
  // Right after a scan, Enter would be the scanner's second one.
  await press(page, 'Shift', 'Enter');
  await expect(lines(page)).toHaveText([/Leite/, /Arroz/, /Feijão/, /Banana.*500 g.*5,99.*3,00/, /Café/]);
});

test("the next customer's scans wait for a dialog that is being filled in, and no other", async ({ page }) => {
  await openCounter(page);
  await scan(page, coffee);
  await payByPix(page);
  await pressWhenFocused(page.getByRole('button', { name: 'Sim, adicionar' }));
  await expect(page.getByLabel('Nome', { exact: true })).toBeFocused();
  await scan(page, beans);
  await expect(page.getByText('Código lido')).toBeVisible();
  await page.keyboard.press('Escape');
  await pressWhenFocused(successDialog(page), 'Escape');
  await expect(lines(page)).toHaveText([/Feijão/]);

  await payByPix(page);
  await declineConsumer(page);
  await scan(page, rice);
  await expect(lines(page)).toHaveText([/Arroz/]);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Imprimir Cupom' })).toBeVisible();
});

test('a weight that is typed before the dialog opens is its own, not the next article', async ({ page }) => {
  await openCounter(page);
  const answer = await holdLookUps(page);
  await page.keyboard.type('101\n500\n101\n1,');
  answer();
  await expect(page.getByLabel('Digite o Peso')).toHaveValue('0.001');
  await page.keyboard.type('5\n');
  await expect(lines(page)).toHaveText([/Banana.*500 g/, /Banana.*1,5 kg/]);
});

test('a price that is typed before its dialog opens is whole, and goes with an unknown article', async ({ page }) => {
  await openCounter(page);
  const answer = await holdLookUps(page);
  await scan(page, rice);
  await page.keyboard.press('Control+p');
  await page.keyboard.type('10');
  answer();
  await expect(page.getByLabel('Novo preço unitário (R$)')).toHaveValue('0,10');
  await page.keyboard.type('50\n');
  await expect(lines(page)).toHaveText([/Arroz.*10,50/]);

  const refuse = await holdLookUps(page);
  await scan(page, unknown);
  await page.keyboard.press('Control+p');
  await page.keyboard.type('850\n');
  refuse();
  await expect(page.getByText('Produto não encontrado').first()).toBeVisible();
  await expect(lines(page)).toHaveText([/Arroz.*10,50/]);
});

test('a look-up that hangs is given up, and the payment opens', async ({ page }) => {
  await openCounter(page);
  await page.route(`**/barcode/${beans}`, () => {});
  await page.keyboard.type(`${beans}\n${rice}\n`);
  await page.keyboard.press('F2');
  await expect(page.getByText('Não foi possível consultar o código.')).toBeVisible({ timeout: 30_000 });
  await expect(dialog(page, 'Pagamento')).toBeVisible();
  await expect(page.getByLabel('Total da Venda')).toHaveText('R$ 27,90');
});

test("options are chosen by keys, and are the product's own when the server fails", async ({ page }) => {
  await openCounter(page);
  await page.route('**/componentes?*', (route) => route.fulfill({ status: 500 }));
  await page.keyboard.type(`${toastie}\n`);
  await pressWhenFocused(page.getByRole('radio', { name: 'Pão francês' }), 'F2');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await pressWhenFocused(page.getByRole('checkbox', { name: 'Ovo' }));
  await page.keyboard.press('F2');
  await expect(lines(page)).toHaveText([/Misto Quente.*Pão integral, Ovo.*16,00/]);

  await page.route(`**/barcode/${pizza}`, async (route) => {
    const { data } = await (await route.fetch()).json();
    await route.fulfill({ json: { data: { ...data, grupos_componentes: undefined } } });
  });
  await page.keyboard.type(`${pizza}\n`);
  await expect(page.getByText('Não foi possível carregar os adicionais')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Adicionar ao carrinho' })).toBeDisabled();
  await page.unroute('**/componentes?*');
  await pressWhenFocused(page.getByRole('button', { name: 'Tentar Novamente' }), 'Shift');
  await page.keyboard.press('Enter');
  await expect(page.getByPlaceholder('Buscar sabor ou adicional...')).toBeFocused();
});

test('a closed register takes nothing, and keeps no modality', async ({ page }) => {
  await openAs(page, 'demo');
  await pressWhenFocused(page.getByRole('button', { name: 'Abrir Novo Caixa' }), 'Escape');
  await wakeCounter(page);
  for (const refusals of [1, 2]) {
    await page.keyboard.type(`${milk}\n`);
    await pressWhenFocused(page.getByRole('radiogroup'), 'Shift');
    await page.keyboard.press('Enter');
    await expect(page.getByText('Caixa obrigatório')).toHaveCount(refusals);
  }
  await expect(lines(page)).toHaveCount(0);
});

test('the picker finds by name and by code, weighs by amount and confirms', async ({ page }) => {
  await openCounter(page);
  await page.keyboard.press('F8');
  const field = page.getByPlaceholder('Nome, código de barras, código interno ou cor...');
  await expect(page.getByText(/mostrando 20 de \d+/)).toBeVisible();
  await page.keyboard.type(`${unknown}\n`);
  await expect(page.getByText(`Código: ${unknown}`)).toBeVisible();

  await page.keyboard.type('2000203022500\n');
  await expect(dialog(page, 'Confirmar produto')).toContainText('5 un × R$ 4,50/un');
  await page.keyboard.press('Escape');
  await expect(field).toBeFocused();

  // The next article is scanned behind a name that was typed to see its price.
  await page.keyboard.type('leite');
  await scan(page, beans, Date.now() + 500);
  await expect(dialog(page, 'Confirmar produto')).toContainText('Feijão');
  await page.keyboard.press('Escape');
  await expect(field).toBeFocused();

  await page.keyboard.type('presunto\n');
  await pressWhenFocused(page.getByLabel('Digite o Peso'), 'Shift+Tab');
  await page.keyboard.press('Enter');
  await page.keyboard.type('10,0');
  await expect(page.getByText('287 g')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(dialog(page, 'Confirmar produto')).toContainText('0.287 kg × R$ 34,90/kg');
  await pressWhenFocused(page.getByRole('button', { name: 'Adicionar (Enter)' }));
  await expect(lines(page)).toHaveText([/Presunto.*10,00/]);
  await expect(searchBox(page)).toBeFocused();
});

test('an article that is scanned while the picker still reads the last one is rung up, though the picker is left', async ({
  page,
}) => {
  await openCounter(page);
  await page.keyboard.press('F8');
  await expect(page.getByText(/mostrando 20 de \d+/)).toBeVisible();
  const answer = await holdLookUps(page);
  await page.keyboard.type(`${rice}\n`);
  await scan(page, beans, Date.now() + 1000);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  answer();
  await expect(lines(page)).toHaveText([/Feijão/]);
});

test('on the empty counter an F2 too many loses no article that is scanned behind it, nor one that the answer cuts in two', async ({
  page,
}) => {
  await openCounter(page);
  const answer = await holdLookUps(page);
  const scannedAt = Date.now();
  await scan(page, unknown, scannedAt);
  await page.keyboard.press('F2');
  await scan(page, rice, scannedAt + 1000);
  await scanKeys(page, beans.slice(0, -3), scannedAt + 2000);
  answer();
  await expect(lines(page)).toHaveText([/Arroz/]);
  await scan(page, beans.slice(-3), scannedAt + 2000);
  await expect(lines(page)).toHaveText([/Arroz/, /Feijão/]);
});
