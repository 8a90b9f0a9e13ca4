import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import type { Produto } from '../../src/renderer/products/produto-record.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { openRegister, postedSales, scan } from '../../testing/browser/counter.ts';
import { rice } from '../../testing/browser/counter-flows.ts';
import { startSynchronisedHost } from '../../testing/browser/desktop-settings.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { button, dialog } from '../../testing/browser/ordering.ts';
import { pdfPageSizes } from '../../testing/browser/pdf-page-sizes.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

test('a change of all prices of a search, and its undoing, spare what others edited', async ({ page, server }) => {
  const api = await apiAs('demo', server);
  for (let size = 10; size < 44; size++) await api('POST', '/produtos', { nome: `Parafuso ${size}`, preco: 9.99 });
  await api('POST', '/produtos', { nome: 'Parafuso 44', preco: 9.99, preco_atacado: 8 });
  const screws = () => productsCalled(api, 'Parafuso');
  await openAs(page, 'demo', { path: 'produtos' });
  await selectFound(page, 'Parafuso', 30);
  await button(page, 'Alterar preço').click();

  const wholesale = page.getByText('Os preços de atacado não mudam.');
  await page.getByLabel('Preço novo de Parafuso 10').clear();
  await expect(wholesale).toBeHidden();
  await button(page, 'Incluir todos os 35 da busca').click();
  await expect(dialog(page, 'Alterar preços')).toContainText(/35 produtos.*Tem preço vazio ou zerado na lista/);
  await expect(wholesale).toBeVisible();
  await page.getByRole('radio', { name: '%' }).click();
  await page.getByLabel('Percentual para todos').pressSequentially('10\n');
  await expect(dialog(page, 'Alterar preços')).toContainText('era R$ 9,99R$+10%');
  await api('PATCH', `/produtos/${(await screws())[34]?.id}`, { preco: 12 });
  await button(page, 'Salvar 35 preços').click();
  await expect(page.getByText('Parafuso 44 custa agora R$ 12,00.')).toBeVisible();
  await page.route('**/precos-em-lote', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await button(page, 'Salvar 34 preços').click();
  await expect(page.getByText('Alterar preços precisa de internet.')).toBeVisible();
  await button(page, 'Salvar 34 preços').press('Enter');
  await expect(page.getByText('34 produtos com preço novo.')).toBeVisible();
  await expect(page.locator('article').first()).toContainText('10,99');

  await api('PATCH', `/produtos/${(await screws())[0]?.id}`, { preco: 12 });
  await button(page, 'Desfazer').click();
  await expect(page.getByText('33 produtos voltaram ao preço anterior. 1 foram alterados de novo')).toBeVisible();
  expect((await screws()).map(({ preco }) => preco)).toEqual([12, ...Array(33).fill(9.99), 12]);
  await button(page, 'Pronto').click();
  await expect(page.getByText('Selecionar todos')).toBeVisible();
});

test('tickets paid by PIX Online are sold once it is paid, and a browser prints all twenty', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server);
  await addStallGoods(api);
  await openAs(page, 'demo', { path: 'produtos', registerOpen: true });
  const posted = postedSales(page);
  await selectFound(page, 'Barraca', 2);
  await button(page, 'Fichas').click();
  await page.getByLabel('Qtd. de fichas: Barraca Pastel').fill('19');
  await payBy(page, /Pix online/i);
  const pastry = `/produtos/${(await productsCalled(api, 'Barraca'))[0]?.id}`;
  await api('PATCH', pastry, { estoque: 18 });
  await page.getByRole('button', { name: 'Gerar Pix' }).click();
  await expect(page.getByText('está sem estoque suficiente (disponível: 18).')).toBeVisible();
  await api('PATCH', pastry, { estoque: 30 });
  await page.getByRole('button', { name: 'Gerar Pix' }).press('Enter');
  await page.getByLabel('CPF obrigatório').pressSequentially('90010090851\n');
  await expect(page.getByAltText('QR Code Pix')).toBeVisible();
  expect(posted).toEqual([]);
  await page.reload();

  await page.getByRole('button', { name: 'Confirmar pagamento' }).click();
  await button(page, 'Imprimir 20 Fichas').waitFor();
  const paid = { metodo: 'pix_online', valor_centavos: 15_750, externo_id: expect.any(String) };
  expect(posted).toMatchObject([{ venda_ficha: true, pagamentos: [paid] }]);
  expect((await productsCalled(api, 'Barraca')).map(({ estoque }) => estoque)).toEqual([11, 1]);
  await page.reload();
  await button(page, 'Imprimir 20 Fichas').waitFor();

  const printed = page.evaluate(
    () =>
      new Promise((tell) => {
        const look = () => document.querySelector('iframe')?.contentDocument?.querySelectorAll('.receipt-root').length;
        new MutationObserver(() => look() && tell(look())).observe(document.body, { childList: true });
      }),
  );
  await button(page, 'Imprimir 20 Fichas').click();
  expect(await printed).toBe(20);
  await button(page, 'Imprimir de novo').waitFor();
  await expect(dialog(page, 'Venda Realizada!'), 'another Enter prints nothing').toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('tickets are paid into an open register, and after a lost answer only those sold can be printed', async ({
  page,
  server,
}) => {
  await addStallGoods(await apiAs('demo', server));
  await openAs(page, 'demo', { path: 'produtos' });
  await page.getByRole('searchbox').fill('Barraca');
  await expect(page.getByRole('article')).toHaveCount(2);
  await page.getByRole('button', { name: 'Mais ações de Barraca Pastel' }).click();
  await page.getByRole('menuitem', { name: 'Fichas de evento' }).click();
  await page.route('**/vendas', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await button(page, '5').click();
  await payBy(page, /Pix(?! online)/i);
  await page.getByRole('button', { name: 'Finalizar' }).click();
  await button(page, 'Abrir caixa').click();
  await page.getByLabel('Valor inicial em caixa').pressSequentially('5000\n');
  await expect(page.getByText('Erro ao criar venda')).toBeVisible();

  await button(page.getByRole('dialog'), 'Fechar').click();
  await button(page, '10').click();
  await payBy(page, /Pix(?! online)/i);
  await page.getByRole('button', { name: 'Finalizar' }).click();
  await expect(button(page, 'Imprimir 5 Fichas')).toBeVisible();
  await expect(page.getByText('Venda já registrada na tentativa anterior')).toBeVisible();
});

test('the desktop edition prints labels of every size, and sells tickets without the server', async ({ ownServer }, {
  outputDir,
}) => {
  test.slow();
  const printer = await startRecordingPrinter();
  const api = await apiAs('demo', ownServer.address);
  await addStallGoods(api);
  await api('PATCH', '/empresa/impressao', { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port });
  const userData = join(outputDir, 'user-data');
  const { page, kill } = await startSynchronisedHost({ userData, server: ownServer.address });
  await openRegister(page);
  await page.evaluate(() => location.assign('#/produtos'));
  await selectFound(page, 'Barraca', 2);
  await button(page, 'Etiquetas').click();
  await expect(dialog(page, 'Imprimir Etiquetas (32)')).toBeVisible();
  await page.getByLabel('Qtd. de etiquetas: Barraca Pastel').fill('2');
  await page.getByLabel('Qtd. de etiquetas: Barraca Suco').fill('1');
  await button(page, 'Imprimir 3 Etiqueta(s)').click();
  await expect(page.getByText('Confira a impressora de Etiqueta em Configurações → Impressão.')).toBeVisible();

  const station = await apiAs(page, ownServer.address);
  const device_id = await page.evaluate(() => localStorage.getItem('tolvarin_device_id'));
  await station('PATCH', '/empresa/impressao', { device_id, impressora_etiqueta_nome: 'Impressora de recibos' });
  for (const size of [/^50 x 30/, /^105 x 30/, /^50 x 75/]) {
    await page.getByLabel('Tamanho da Etiqueta').click();
    await page.getByRole('option', { name: size }).click();
    await button(page, 'Imprimir 3 Etiqueta(s)').click();
    await button(page, 'Imprimindo...').waitFor({ state: 'detached' });
  }
  // The next article's code prints no more labels of this one, and is no number of them.
  const pastries = page.getByLabel('Qtd. de etiquetas: Barraca Pastel');
  await button(page, 'Imprimir 3 Etiqueta(s)').focus();
  await scan(page, rice);
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await pastries.click();
  await scan(page, rice, Date.now() + 500);
  await expect(pastries).toHaveValue('2');
  const folder = join(userData, 'impressoes');
  const jobs = () => readdirSync(folder).map((job) => pdfPageSizes(readFileSync(join(folder, job))));
  await expect.poll(jobs).toEqual([Array(3).fill('50x30'), Array(3).fill('105x30'), Array(2).fill('100x75')]);
  await page.keyboard.press('Escape');

  await ownServer.stop();
  await expect(page.getByText('Offline', { exact: true })).toBeVisible({ timeout: 20_000 });
  await button(page, 'Fichas').click();
  await page.getByLabel('Qtd. de fichas: Barraca Pastel').fill('2');
  await payBy(page, /Dinheiro/);
  await page.getByLabel('Valor recebido').pressSequentially('5000');
  await page.getByRole('button', { name: 'Finalizar' }).click();
  await button(page, 'Imprimir 3 Fichas').click();
  await dialog(page, 'Venda Realizada!').waitFor({ state: 'detached' });
  await expectPrinted(printer, /VALE 1.*Barraca Suco/);
  expect(printer.jobs).toHaveLength(3);
  const marked = await page.evaluate(async () => {
    const companyId = localStorage.getItem('companyId');
    return tolvarinDesktop?.readOfflineTables({ table: 'vendas', companyId, where: { venda_ficha: [1] } });
  });
  expect(marked).toHaveLength(1);

  await ownServer.restart();
  await page.reload();
  const ticketSales = async () => (await api<VendaBusca[]>('GET', '/vendas/search')).filter((sale) => sale.venda_ficha);
  await expect.poll(ticketSales, { timeout: 30_000 }).toMatchObject([{ valorTotal: 21.5 }]);
  await kill();
  printer.close();
});

async function addStallGoods(api: CallApi) {
  const pastry = 'Barraca Pastel de Carne & Queijo <grande> com Azeitona, Ovo e Cheiro-Verde';
  await api('POST', '/produtos', {
    nome: pastry,
    preco: 8,
    estoque: 30,
    codigo_barras: '7891234567895',
    codigo: 'P-1',
  });
  await api('POST', '/produtos', { nome: 'Barraca Suco', preco: 5.5, estoque: 2, codigo_barras: '789123456788' });
}

async function productsCalled(api: CallApi, search: string): Promise<Produto[]> {
  return (await api<{ data: Produto[] }>('GET', `/produtos?search=${search}&perPage=200`)).data;
}

async function selectFound(page: Page, search: string, count: number) {
  await page.getByPlaceholder('Buscar produtos...').fill(search);
  await expect(page.getByRole('article', { name: search })).toHaveCount(count);
  await expect(page.getByRole('article')).toHaveCount(count);
  await page.getByRole('checkbox', { name: 'Marcar todos da tela' }).click();
}

async function payBy(page: Page, method: RegExp) {
  await button(page, 'Ir para Pagamento').click();
  await dialog(page, 'Pagamento — Fichas de Evento').getByRole('button', { name: method }).click();
  await page.getByRole('button', { name: 'Continuar' }).click();
}
