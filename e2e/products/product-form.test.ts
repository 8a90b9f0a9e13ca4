import type { Locator, Page, Route } from '@playwright/test';
import type { ImagemProduto, Produto } from '../../src/renderer/products/produto-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { pressWhenFocused, scan, scanKeys, wakeCounter } from '../../testing/browser/counter.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('a product entered by keyboard is sold at once, and so are its new prices', async ({ page }) => {
  const { keyboard } = page;
  await openAs(page, 'demo', { registerOpen: true, path: 'produtos' });
  await button(page, 'Novo Produto').press('Enter');
  await expect(page.getByLabel('Nome do Produto')).toBeFocused();
  await keyboard.type('Tapioca da Casa');
  await tabTo(button(page, 'Gerar código interno'), 'Enter');
  await expect(page.getByLabel('Código Interno (SKU)')).toHaveValue(/^\d{4}$/);
  await tabTo(button(page, 'Gerar código de barras'), 'Enter');
  const barcodeField = page.getByLabel('Código de Barras', { exact: true });
  await expect(barcodeField).toHaveValue(/^\d{13}$/);
  // A packaging's own code, scanned over it, takes its place.
  const barcode = '7891234567895';
  await barcodeField.click();
  await scan(page, barcode);
  await expect(barcodeField).toHaveValue(barcode);
  await barcodeField.fill('2045');
  await scan(page, '78930544');
  await expect(barcodeField).toHaveValue('78930544');
  // One of its digits may come late.
  await barcodeField.fill('');
  const scannedAt = Date.now();
  await scanKeys(page, barcode.slice(0, 4), scannedAt);
  await scan(page, barcode.slice(4), scannedAt + 150);
  await expect(barcodeField).toHaveValue(barcode);
  // The next click corrects a digit.
  await barcodeField.click();
  await keyboard.press('Backspace');
  await keyboard.type(barcode.slice(-1));
  await expect(barcodeField).toHaveValue(barcode);

  for (const [registry, name] of [
    ['Categoria', 'Tapiocas'],
    ['Marca', 'Dona Zefa'],
  ] as const) {
    await tabTo(button(page, `Nova ${registry}`), 'Enter');
    await page.getByLabel(`Nome da ${registry}`).pressSequentially(name);
    await tabTo(button(page, `Criar ${registry}`), 'Enter');
    await pressWhenFocused(button(page, `Nova ${registry}`), 'Shift+Tab');
    await keyboard.type(`${name}\n`);
    await expect(page.getByRole('combobox', { name: registry })).toHaveText(name);
  }

  // A refused save leads on to the prices.
  await tabTo(button(page, 'Criar Produto'), 'Enter');
  await expect(page.getByLabel('Custo (R$)')).toBeFocused();
  await keyboard.type('600\n50');
  await expect(page.getByLabel('Preço de Venda')).toHaveValue('9,00');
  const cost = page.getByLabel('Custo (R$)');
  await cost.click();
  const { width = 0 } = (await cost.boundingBox()) ?? {};
  await cost.dragTo(page.getByLabel('Preço de Venda'), { sourcePosition: { x: width - 25, y: 20 } });
  await expect(cost, 'a selected amount stays in its field').toHaveValue('6,00');
  await page.getByLabel('Estoque Atual').fill('2,0,0');
  await tabTo(button(page, 'Informações Adicionais'), 'Enter');
  await expect(page.getByText('Número inválido')).toBeVisible();
  await page.getByLabel('Estoque Atual').fill('20');
  await tabTo(button(page, 'Informações Adicionais'), 'Enter');
  await pick(button(page, 'Imagem Principal'), 1);
  await expect(page.getByText('Imagem selecionada', { exact: true })).toBeVisible();

  await tabTo(button(page, 'Componentes do Produto'), 'Enter');
  await pressWhenFocused(button(page, 'Novo grupo'));
  await page.getByLabel('Nome do grupo').pressSequentially('Recheio');
  await page.getByPlaceholder('Ex: Nutella').pressSequentially('Coco\n\n200');
  await tabTo(button(page, 'Criar Grupo'), 'Enter');
  await pressWhenFocused(button(page, 'Novo grupo'), 'Tab');
  await keyboard.type('Recheio\n');
  await tabTo(button(page, 'Vincular grupo'), 'Enter');
  await pressWhenFocused(page.getByRole('checkbox', { name: 'Exigir escolha' }), 'Space');
  await tabTo(button(page, 'Criar Produto'), 'Enter');
  await expect(page.getByText('Produto criado com sucesso!')).toBeVisible();

  async function expectCounterToSell(price: string, withOption: string) {
    await page.getByRole('link', { name: 'Vender' }).click();
    await wakeCounter(page);
    await keyboard.type('tapioca da');
    await expect(page.getByRole('option')).toContainText(price);
    await keyboard.press('ControlOrMeta+a');
    await keyboard.type(`${barcode}\n`);
    await page.getByRole('dialog').getByText('Coco').click();
    await keyboard.press('F2');
    await expect(page.locator('main tr[aria-selected]').filter({ hasText: withOption })).toContainText('Coco');
  }
  await expectCounterToSell('9,00', '11,00');

  await button(page, 'Abrir menu').click();
  await page.getByRole('link', { name: 'Produtos' }).click();
  await openForm(page, 'Tapioca da Casa');
  await setPrice(page, '1000');
  await button(page, 'Componentes do Produto').click();
  await button(page, 'Editar grupo').click();
  await page.getByLabel('Preco adicional').fill('350');
  await button(page, 'Salvar Grupo').click();
  await save(page);
  await expectCounterToSell('10,00', '13,50');
});

test('a cashier changes a price, and neither the stock sold meanwhile nor the hidden cost', async ({
  page,
  server,
}) => {
  const owner = await apiAs('demo', server);
  const { id } = await stored(owner, cheese);
  await openAs(page, 'caixa', { path: 'produtos' });
  await openForm(page, cheese);
  await setPrice(page, '4990');
  await expect(page.getByLabel('Estoque Atual')).toHaveValue('11,2');
  await expect(page.getByLabel('Custo (R$)')).toHaveValue('---');
  await owner('PATCH', `/produtos/${id}`, { estoque: 10.7 });

  const writes = writesOf(page);
  await save(page);
  expect(writes).toEqual([[`PATCH /produtos/${id}`, { preco: 49.9 }]]);
  expect(await stored(owner, cheese)).toMatchObject({ estoque: 10.7, custo: 29.9, preco: 49.9 });

  await openForm(page, cheese, 'Duplicar');
  await button(page, 'Preços e Estoque').click();
  await expect(page.getByLabel('Custo (R$)')).toBeEmpty();
});

test('a copy is created once, though an answer is lost and its links fail', async ({ page, server }) => {
  await openAs(page, 'demo', { path: 'produtos' });
  await openForm(page, cheese, 'Duplicar');
  await page.getByLabel('Nome do Produto').fill('Queijo Defumado');
  await button(page, 'Componentes do Produto').click();
  await page.getByLabel('Vincular grupo existente').click();
  await page.getByRole('option').first().click();
  await button(page, 'Vincular grupo').click();

  await page.route('**/api/produtos', loseAnswer, { times: 1 });
  await button(page, 'Criar Produto').click();
  await expect(page.getByText('Erro ao salvar produto. Tente novamente.')).toBeVisible();
  await page.route('**/api/produtos/*/componentes', (route) => route.fulfill({ status: 500 }), { times: 1 });
  await button(page, 'Criar Produto').press('Enter');
  await expect(page.getByText('Produto salvo, mas os componentes não foram salvos.')).toBeVisible();
  await save(page);
  expect(await stored(await apiAs('demo', server), 'Queijo Defumado')).toMatchObject({ tem_componentes: true });
});

test('a price typed back after a lost answer is stored', async ({ page, server }) => {
  await openAs(page, 'demo', { path: 'produtos' });
  await openForm(page, cheese);
  const owner = await apiAs('demo', server);
  const { id, preco } = await stored(owner, cheese);
  await setPrice(page, '100');
  await page.route(`**/produtos/${id}`, loseAnswer, { times: 1 });
  await button(page, 'Atualizar Produto').click();
  await expect(page.getByText('Erro ao salvar produto. Tente novamente.')).toBeVisible();
  await page.getByLabel('Preço de Venda').fill(preco.toFixed(2));
  await save(page);
  expect(await stored(owner, cheese)).toMatchObject({ preco });
});

test('the pictures follow the server through a failed upload, a failed swap and a lost answer', async ({
  page,
  server,
}) => {
  const owner = await apiAs('demo', server);
  await openAs(page, 'demo', { path: 'produtos' });
  await openForm(page, cheese);
  await button(page, 'Informações Adicionais').click();
  const refusal = { status: 400, json: { mensagem: 'Envie uma imagem JPG.' } };
  await page.route('**/uploads/imagem?*', (route) => route.fulfill(refusal), { times: 1 });
  await pick(button(page, 'Adicionar'), 3);
  await expect(page.getByText('Envie uma imagem JPG.')).toBeVisible();
  await expect(page.getByText('(2/6)')).toBeVisible();

  await page.route('**/principal', (route) => route.fulfill({ status: 500 }), { times: 1 });
  await button(page, 'Tornar principal').first().press('Enter');
  await expect(page.getByText('Não foi possível trocar a imagem principal.')).toBeVisible();
  await expect(page.getByText('Nenhuma imagem selecionada')).toBeVisible();

  // A new main picture gives way to one of the gallery without being lost, and a removed one doesn't come back.
  await pick(button(page, 'Imagem Principal'), 1);
  await expect(page.getByText('Imagem selecionada')).toBeVisible();
  await page.route('**/principal', loseAnswer, { times: 1 });
  await button(page, 'Tornar principal').first().press('Enter');
  await expect(page.getByText('(3/6)')).toBeVisible();
  await expect(button(page, 'Tornar principal')).toHaveCount(2);
  await button(page, 'Remover imagem').click();
  await button(page, 'Tornar principal').first().press('Enter');
  await expect(button(page, 'Tornar principal')).toHaveCount(1);

  // The form opened without a main picture, and ends without one: the removal is a change all the same.
  await button(page, 'Remover imagem').click();
  await save(page);
  const { id, url_imagem } = await stored(owner, cheese);
  expect(url_imagem).toBeNull();
  expect(await owner<ImagemProduto[]>('GET', `/produtos/${id}/imagens`)).toHaveLength(1);
});

const cheese = 'Queijo Muçarela';

const button = (page: Page, name: string) => page.getByRole('button', { name });

const loseAnswer = (route: Route) => route.fetch().then(() => route.fulfill({ status: 500 }));

async function tabTo(control: Locator, thenPress: string): Promise<void> {
  await expect(async () => {
    await control.page().keyboard.press('Tab');
    expect(await control.evaluate((element) => element.matches(':focus'))).toBe(true);
  }).toPass({ intervals: [0], timeout: 10_000 });
  await control.page().keyboard.press(thenPress);
}

async function pick(picker: Locator, pictures: number): Promise<void> {
  const page = picker.page();
  const buffer = await page.screenshot({ clip: { x: 0, y: 0, width: 64, height: 64 } });
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), picker.press('Enter')]);
  await chooser.setFiles(Array(pictures).fill({ name: 'foto.png', mimeType: 'image/png', buffer }));
}

async function openForm(page: Page, name: string, action = 'Editar'): Promise<void> {
  await page.getByRole('searchbox').fill(name);
  const card = page.getByRole('article');
  await expect(card).toHaveText([new RegExp(name)]);
  if (action === 'Duplicar') await button(page, 'Mais ações').click();
  await page.getByRole(action === 'Editar' ? 'button' : 'menuitem', { name: action, exact: true }).click();
  await expect(page.getByLabel('Nome do Produto')).toHaveValue(name);
}

async function setPrice(page: Page, digits: string): Promise<void> {
  await button(page, 'Preços e Estoque').click();
  await page.getByLabel('Preço de Venda').fill(digits);
}

async function save(page: Page): Promise<void> {
  await button(page, 'Atualizar Produto').click();
  await expect(page.getByText('Produto atualizado com sucesso!')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/** The only product of that name. */
async function stored(ask: CallApi, name: string): Promise<Produto> {
  const { data } = await ask<{ data: [Produto] }>('GET', `/produtos?search=${encodeURIComponent(name)}`);
  expect(data).toHaveLength(1);
  return data[0];
}

function writesOf(page: Page): unknown[] {
  const writes: unknown[] = [];
  page.on('request', (request) => {
    const path = request.url().split('/api')[1];
    if (request.method() !== 'GET') writes.push([`${request.method()} ${path}`, request.postDataJSON()]);
  });
  return writes;
}
