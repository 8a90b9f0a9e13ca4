import { readFileSync } from 'node:fs';
import { read, utils, write } from '@e965/xlsx';
import type { Locator, Page } from '@playwright/test';
import { demoEmpresa } from '../../server/demo/empresas.ts';
import type { Produto } from '../../src/renderer/products/produto-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { scan } from '../../testing/browser/counter.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('a note is saved as its cards show it, once, while the shop sells and the line fails', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', { path: 'produtos' });
  const api = await apiAs(page, server);
  const [rice, cheese, beans] = await Promise.all([
    stored(api, 'Arroz Branco'),
    stored(api, 'Queijo Muçarela'),
    stored(api, 'Feijão Carioca'),
  ]);
  const selectedRice = page.getByRole('main').getByRole('article', { name: /^Arroz/ });
  await selectedRice.getByRole('checkbox').click();
  await page.getByRole('searchbox').fill('Feijão');
  await expect(page.getByRole('article')).toHaveCount(2);
  await button(page, 'Importar XML').click();
  await expect(page.getByRole('button', { name: 'Digitar ou bipar chave' })).toBeDisabled();
  await page.getByRole('button', { name: 'Importar arquivo XML' }).click();
  await chooser(page).setInputFiles('testing/samples/nfe-mercado.xml');

  await expect(card(page, 'ARROZ').last()).toContainText(`Novo Estoque: ${rice.estoque + 15}`);
  await expect(card(page, 'ARROZ').last()).toContainText('Margem calculada: 37,78%');
  await expect(card(page, 'QUEIJO')).toContainText('Qtd: 2,35 KG');
  await page.getByRole('switch', { name: 'Atualizar Preço de Venda' }).click();
  await expect(card(page, 'ARROZ').last().getByLabel('Preço:')).toHaveValue('28,97');
  await card(page, 'QUEIJO').getByLabel('Preço:').click();
  await page.keyboard.press('Backspace');
  await page.keyboard.type('4990');
  await expect(card(page, 'Vela')).toContainText(/Só o código coincide, confira.*Feijão Carioca/s);
  await expect(page.getByText('Só o código coincide')).toHaveCount(1);
  await button(card(page, 'Vela'), 'Desvincular').click();
  for (const side of ['Nova categoria', 'Novo fornecedor', 'Vincular']) {
    await button(card(page, 'Vela'), side).click();
    await expect(page.locator('[role=dialog]')).toHaveCount(2);
    await page.keyboard.press('Escape');
    await expect(page.locator('[role=dialog]')).toHaveCount(1);
  }
  await expect(button(page, 'Importar 5 Produto(s)')).toBeDisabled();
  for (const name of ['Goiabada', 'Vela']) {
    await card(page, name).getByLabel('Margem:').fill('35,5');
    await card(page, name).getByRole('combobox', { name: 'Categoria' }).click();
    await page.getByRole('option', { name: 'Mercearia' }).click();
  }
  await expect(card(page, 'Goiabada').getByLabel('Preço:')).toHaveValue('5,65');
  await expect(card(page, 'Goiabada')).toContainText('1 CX = 12 un, a R$ 4,17 cada');

  await api('PATCH', `/produtos/${rice.id}`, { estoque: rice.estoque - 2, nome: 'Arroz Branco Tipo 1' });
  await page.route('**/api/produtos{,/*}', async (route) => {
    if (route.request().method() === 'GET' || route.request().url().endsWith(rice.id)) return route.continue();
    await route.fetch();
    if (route.request().url().endsWith(cheese.id)) {
      await api('POST', '/estoque/movimentos', { productId: cheese.id, type: 'saida', quantity: 0.3, reason: 'Venda' });
    }
    await route.abort();
  });
  await button(page, 'Importar 5 Produto(s)').dblclick();
  await expect(page.getByText('2 produto(s) importado(s) com sucesso. 3 erro(s).')).toBeVisible();
  await expect(page.getByRole('dialog').getByRole('article')).toHaveCount(3);
  await page.unrouteAll();
  await card(page, 'Vela').getByLabel('Preço:').fill('19,90');
  await button(page, 'Importar 3 Produto(s)').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(selectedRice).toContainText('28,97');

  expect(await stored(api, 'Arroz Branco Tipo 1')).toMatchObject({
    custo: 20.25,
    preco: 28.97,
    estoque: rice.estoque + 13,
  });
  expect(await stored(api, 'Queijo Muçarela')).toMatchObject({
    preco: 49.9,
    estoque: expect.closeTo(cheese.estoque + 2.35 - 0.3),
  });
  expect(await stored(api, 'Goiabada')).toMatchObject({
    custo: 4.1666666667,
    preco: 5.65,
    estoque: 12,
    ncm: '20079990',
  });
  expect(await stored(api, 'Vela de Citronela')).toMatchObject({ codigo: null, estoque: 6, preco: 19.9 });
  expect(await stored(api, 'Feijão Carioca')).toEqual(beans);
  expect(await api('GET', `/estoque/movimentos/${cheese.id}`)).toContainEqual(
    expect.objectContaining({
      motivo: 'Compra NF 5731 · Quatro Veredas',
      custo_unitario_centavos: 3190,
      data_compra: '2026-12-01',
    }),
  );

  await button(page, 'Importar XML').click();
  await page.getByRole('button', { name: 'Importar arquivo XML' }).click();
  await chooser(page).setInputFiles('testing/samples/nfe-mercado.xml');
  await expect(page.getByRole('dialog').getByRole('article')).toHaveText(Array(5).fill(/Já importado/));
  await expect(button(page, 'Importar 0 Produto(s)')).toBeDisabled();
  await button(page, 'Selecionar Todos').click();
  await expect(page.getByText('Confira antes de importar: 5 já importado(s)')).toBeVisible();
});

test('a note comes by its key or in an old layout; a broken file or a failed matching brings no lines', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', { path: 'produtos', company: demoEmpresa('loja') });
  await button(page, 'Importar XML').click();
  await page.getByRole('button', { name: 'Digitar ou bipar chave' }).click();
  await page.keyboard.type(`${'1'.repeat(44)}\n`);
  await expect(page.getByText('A SEFAZ não encontrou')).toBeVisible();
  // The next one that is scanned takes its place.
  await button(page, 'Consultar').focus();
  await scan(page, '2'.repeat(44), Date.now() + 500);
  await expect(page.getByLabel('Chave de acesso')).toHaveValue('2'.repeat(44));
  await page.getByLabel('Chave de acesso').fill(SAMPLE_KEY.replace(/\d{4}/g, '$& '));
  await button(page, 'Consultar').click();
  await button(page, 'Desmarcar Todos').click();
  await card(page, 'Retalho').getByRole('checkbox').click();
  await button(card(page, 'Retalho'), 'Vincular').click();
  const picker = page.getByRole('dialog', { name: 'Consulta de Produto' });
  await picker.locator('input').fill('Cinto');
  await picker.getByText('Cinto de Couro').click();
  await button(page, 'Importar 1 Produto(s)').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(await stored(await apiAs(page, server), 'Cinto')).toMatchObject({ custo: 12 });

  await button(page, 'Importar XML').click();
  await page.getByRole('button', { name: 'Importar arquivo XML' }).click();
  const whole = readFileSync('testing/samples/nfe-mercado.xml');
  for (const [before, buffer] of [whole.subarray(0, 3000), Buffer.from('%PDF-1.7')].entries()) {
    await chooser(page).setInputFiles({ name: 'NOTA.XML', mimeType: 'text/xml', buffer });
    await expect(page.getByText('Verifique se o arquivo está válido.')).toHaveCount(before + 1);
  }
  const isProductList = ({ pathname }: URL) => pathname.endsWith('/produtos');
  await page.route(isProductList, (route) => route.fulfill({ status: 500, json: { mensagem: 'Busca fora do ar.' } }));
  await chooser(page).setInputFiles('testing/samples/nfe-mercado.xml');
  await expect(page.getByText('Busca fora do ar.')).toBeVisible();
  await page.unroute(isProductList);
  const inWindows1252 = Buffer.from(`\n${readFileSync('testing/samples/nfe-antiga.xml', 'utf8')}`, 'latin1');
  await chooser(page).setInputFiles({ name: 'nfe-antiga.xml', mimeType: 'text/xml', buffer: inWindows1252 });
  await expect(page.getByRole('dialog').getByRole('article')).toHaveText([/Banana Prata.*Qtd: 0,4 KG/]);
  await card(page, 'Banana').getByLabel('Margem:').fill('50');
  await card(page, 'Banana').getByRole('combobox', { name: 'Categoria' }).click();
  await page.getByRole('option').first().click();
  const creating = page.waitForRequest((request) => request.method() === 'POST' && request.url().endsWith('/produtos'));
  await button(page, 'Importar 1 Produto(s)').click();
  expect((await creating).postDataJSON()).toMatchObject({
    tipo_venda: 'peso',
    movimento_estoque: { motivo: 'Compra NF 57 · Sítio Água & Sol', data_compra: '2013-03-01' },
  });
});

test('the template, filled with good and bad rows, creates its products and their category once', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', { path: 'produtos' });
  const api = await apiAs(page, server);
  await button(page, 'Importar Planilha').click();
  const downloading = page.waitForEvent('download');
  await page.getByRole('button', { name: '1. Baixar modelo' }).click();
  const book = read(readFileSync(await (await downloading).path()));
  expect(book.SheetNames).toEqual(['Produtos', 'Instruções']);
  const rows = [
    ['Salame', 'FRIOS ', '', '30,50', 61, 2],
    ['Sem custo', 'Frios', '', '', 5],
    ['Repetido', 'Bebidas', (await stored(api, 'Sal Refinado')).codigo_barras, 1, 2],
  ];
  utils.sheet_add_aoa(book.Sheets.Produtos ?? {}, rows, { origin: -1 });
  const webPage =
    'Produtos, loja 2<table><tr><td>Nome<td>Categoria<td>Custo<td>Pre&#231;o de venda<tr><td>P&atilde;o<td>Doces<td>1<td>2</table>';
  await chooser(page).setInputFiles({ name: 'de-um-sistema.xls', mimeType: '', buffer: Buffer.from(webPage) });
  await expect(page.getByRole('row', { name: 'Pão' })).toContainText('OK');
  await button(page, 'Voltar').click();
  await chooser(page).setInputFiles({
    name: 'meus.xlsx',
    mimeType: 'application/zip',
    buffer: write(book, { type: 'buffer' }),
  });

  await expect(page.getByRole('list', { name: 'Resumo' }).getByRole('listitem')).toHaveText([
    '5 linhas lidas',
    '3 prontas',
    '2 com erro',
    '1 categorias novas',
  ]);
  await expect(page.getByRole('row', { name: 'Repetido' })).toContainText('"Sal Refinado');
  await api('POST', '/produtos', { nome: 'Coca-Cola 350ml', preco: 5 });
  await button(page, 'Importar 3 produto(s)').dblclick();
  await expect(page.getByText('2 produto(s) importado(s) · 1 erro(s)')).toBeVisible();
  await expect(page.getByText(/Linha 2 \(Coca-Cola 350ml\): já importado/)).toBeVisible();
  const cheese = await stored(api, 'Queijo Mussarela');
  expect(cheese).toMatchObject({ tipo_venda: 'peso', categoria: 'Frios' });
  expect(await stored(api, 'Salame')).toMatchObject({ custo: 30.5, margem: 100, categoria_id: cheese.categoria_id });
});

const SAMPLE_KEY = '35261299999001000159550010000022081407182634';

const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });
const card = (page: Page, name: string) => page.getByRole('dialog').getByRole('article', { name });
const chooser = (page: Page) => page.locator('input[type=file]');

/** The one product that a search finds. */
async function stored(api: CallApi, search: string): Promise<Produto> {
  const { data } = await api<{ data: Produto[] }>('GET', `/produtos?search=${encodeURIComponent(search)}`);
  expect(data).toHaveLength(1);
  return data[0] as Produto;
}
