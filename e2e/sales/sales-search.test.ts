import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { read, utils } from '@e965/xlsx';
import type { Page } from '@playwright/test';
import { demoEmpresa } from '../../server/demo/empresas.ts';
import { addDays, todayAfterNight, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

test('an NF-e is issued to a recipient whose record is completed on the way, cancelled and issued anew', async ({
  page,
}) => {
  await openAs(page, 'demo', { company: demoEmpresa('oficina'), path: 'buscar-vendas' });
  await listSince(page, 1);
  const sale = card(page, 32);
  async function chooseNfe() {
    await button(sale, 'Emitir NF').dblclick();
    await button(page, 'NF-e — Nota fiscal').click();
  }

  await chooseNfe();
  await page.getByPlaceholder('Buscar por nome, CPF ou CNPJ...').fill('edu');
  await button(page, 'Eduardo Pires').click();
  await button(page, 'Confirmar').click();
  await button(page, 'Editar Cliente').click();
  await page.getByRole('textbox', { name: 'CPF' }).fill('52998224725');
  await button(page, 'Atualizar Cliente').click();
  await expect(sale).toContainText('Eduardo Pires');
  await chooseNfe();
  await button(dialog(page, 'NF-e Autorizada!'), 'Fechar').click();

  const danfe = page.waitForResponse(/danfe-pdf$/);
  await button(sale, 'DANFE').click();
  expect((await danfe).ok()).toBe(true);
  await button(sale, 'Emitir NF').click();
  await button(dialog(page, 'NFS-e Autorizada!'), 'Fechar').click();
  await expect(sale).toContainText('Nota Gerada');

  await button(sale, 'Ver detalhes').click();
  await page.getByRole('button', { name: /^Cancelar .*NF-e/ }).click();
  await page.getByRole('dialog').last().locator('textarea').fill('Destinatário informado errado');
  await page.getByLabel('Senha do proprietário').fill('demo1234');
  await page.keyboard.press('Enter');
  await expect(page.getByLabel('Senha do proprietário')).toBeHidden();
  await page.keyboard.press('Escape');
  await chooseNfe();
  await expect(button(page, 'Eduardo Pires')).toHaveAttribute('aria-pressed', 'true');
  await button(page, 'Confirmar').click();
  await expect(dialog(page, 'NF-e Autorizada!')).toBeVisible();
});

test('a half-typed year starts no search, and a receipt is printed whole or not at all', async ({ page }) => {
  await openAs(page, 'demo', { path: 'buscar-vendas' });
  const starts: (string | null)[] = [];
  await expect(page.getByText(/^\d+ vendas?$/)).toBeVisible();
  page.on('request', (request) => {
    if (request.url().includes('/vendas/search')) starts.push(new URL(request.url()).searchParams.get('startDate'));
  });
  await page.getByLabel('De', { exact: true }).focus();
  for (const key of ['ArrowRight', 'ArrowRight', ...'2020']) await page.keyboard.press(key);
  await expect.poll(() => starts).toEqual([`2020${todayAfterNight().slice(4)}`]);
  await expect(card(page, 106)).toBeVisible();

  for (const numero of [106, 107]) await card(page, numero).getByRole('checkbox').click();
  await page.route(/\/vendas\/[\da-f-]{36}$/, (route) => route.fulfill({ status: 404, json: {} }), { times: 1 });
  await button(page, 'Imprimir (2)').click();
  await expect(page.getByText('Erro ao imprimir')).toBeVisible();
  await expect(page.locator('iframe')).toHaveCount(0);
  await button(page, 'Imprimir (2)').click();
  await expect(button(page, 'Impresso')).toBeVisible();

  const downloading = page.waitForEvent('download');
  await button(page, 'Exportar (2)').click();
  const sheet = read(readFileSync(await (await downloading).path())).Sheets.Vendas ?? {};
  expect(utils.sheet_to_json(sheet)).toMatchObject([{ Status: 'Estornado' }, { Status: 'Cancelado' }]);
});

test('without the server the search shows and prints a sale as it was cancelled', async ({ ownServer }, {
  outputDir,
}) => {
  test.slow();
  const printer = await startRecordingPrinter();
  const ask = await apiAs('demo', ownServer.address);
  await ask('PATCH', '/empresa/impressao', { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port });
  await ask('POST', '/caixa/abertura', { valor: 100 });
  const paid = await ask<VendaBusca[]>('GET', '/vendas/search?statusFilter=aprovado');
  const { numero_venda } = paid.find(({ clienteId }) => !clienteId) as VendaBusca;
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await logIn(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await page.evaluate(() => {
    if (location.hash) location.hash = '/buscar-vendas';
    else history.pushState(null, '', '/sistema/buscar-vendas');
  });
  await listSince(page, 365);
  await page.getByRole('searchbox').fill(String(numero_venda));
  const sale = card(page, numero_venda);
  await button(sale, 'Ver detalhes').click();
  await button(page, 'Cancelar venda').click();
  await page.getByRole('dialog').last().locator('textarea').fill('Cliente desistiu da compra');
  await page.getByLabel('Senha do proprietário').fill('demo1234');
  await page.keyboard.press('Enter');
  await expect(page.locator('article', { hasText: `#${numero_venda}` })).toContainText('cancelado');

  await ownServer.stop();
  await expect(page.getByText('Offline', { exact: true })).toBeAttached({ timeout: 20_000 });
  await expect(async () => {
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0, { timeout: 500 });
  }).toPass();
  await page.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Canceladas' }).click();
  await button(sale, 'Motivo').click();
  await expect(dialog(page, 'Motivo do Cancelamento')).toContainText('Cliente desistiu da compra');
  await page.keyboard.press('Escape');

  await button(sale, 'Imprimir ou salvar PDF').click();
  await button(page, 'Enviar para a impressora').click();
  await button(page, 'Sim, adicionar').click();
  await page.getByLabel('Nome', { exact: true }).fill('Padaria Sol');
  await button(page, 'Confirmar').click();
  await expectPrinted(printer, /Padaria Sol.*CANCELAD/is);
  await kill();
  printer.close();
});

const button = (within: Pick<Page, 'getByRole'>, name: string) => within.getByRole('button', { name });
const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });
const card = (page: Page, numero: number | string) =>
  page.getByRole('article', { name: `Venda #${numero}`, exact: true });

function listSince(page: Page, daysAgo: number): Promise<void> {
  return page.getByLabel('De', { exact: true }).fill(addDays(todaySaoPaulo(), -daysAgo));
}
