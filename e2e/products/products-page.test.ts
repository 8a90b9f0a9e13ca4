import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { read, utils } from '@e965/xlsx';
import type { Page } from '@playwright/test';
import { apiAs } from '../../testing/browser/api.ts';
import { dismissRegisterCheck } from '../../testing/browser/counter.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name: `Marcar ${name}`, exact: true }).click();

test('a product selected on another page shows what an edit made of it', async ({ page }) => {
  await openAs(page, 'demo', { path: 'produtos' });
  await tick(page, 'Banana Prata');
  await button(page, 'Ir para a próxima página').click();
  await expect(page.getByRole('article', { name: 'Pão de Queijo' })).toBeVisible();
  const card = page.getByRole('article', { name: 'Banana' });
  const before = await card.innerText();
  await card.getByRole('button', { name: 'Editar', exact: true }).click();
  await page.getByRole('dialog').getByLabel(/^Nome/).fill('Banana Ouro');
  await button(page, 'Atualizar Produto').click();
  await expect.poll(() => card.innerText()).toBe(before.replace('Prata', 'Ouro'));
});

test('a selection across pages is exported whole, and what a deletion leaves stays selected', async ({ page }) => {
  // Stands in for the print dialog, which a browser without a window doesn't have.
  await page.context().addInitScript(() => {
    window.print = () => {};
  });
  await openAs(page, 'demo', { path: 'produtos' });
  await tick(page, 'Banana Prata');
  await tick(page, 'Arroz Branco 5 kg');
  await button(page, 'Ir para a próxima página').click();
  await tick(page, 'Xampu 325 ml');
  const names = ['Arroz Branco 5 kg', 'Banana Prata', 'Xampu 325 ml'];

  await button(page, 'Exportar').click();
  const downloading = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Exportar em Excel' }).click();
  const sheet = read(readFileSync(await (await downloading).path())).Sheets.Produtos ?? {};
  expect(utils.sheet_to_json(sheet)).toMatchObject(names.map((Produto) => ({ Produto, Custo: expect.any(Number) })));
  for (const name of ['Exportar para PDF', 'Imprimir lista']) {
    const opening = page.waitForEvent('popup');
    await page.getByRole('button', { name }).click();
    const printed = await opening;
    await expect(printed.locator('td:first-child')).toHaveText(names);
    await printed.close();
  }
  await button(page, 'Fechar').click();

  let deletions = 0;
  await page.route('**/api/produtos/*', (route) =>
    route.request().method() === 'DELETE' && ++deletions === 1
      ? route.fulfill({ status: 409, json: { mensagem: 'Produto em uso.' } })
      : route.fallback(),
  );
  await button(page, 'Excluir').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Excluir' }).click();
  await expect(page.getByText('Produto em uso.')).toBeVisible();
  await expect(page.getByText('1 selecionado')).toBeVisible();
  await expect(page.getByRole('article', { name: /Arroz Branco|Banana Prata|Xampu/ })).toHaveText([/Banana Prata/]);
});

test('without the server the list is filtered, printed and deleted from', async ({ ownServer }, { outputDir }) => {
  const printer = await startRecordingPrinter();
  const ask = await apiAs('demo', ownServer.address);
  await ask('PATCH', '/empresa/impressao', { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await logIn(page);
  await dismissRegisterCheck(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await ownServer.stop();
  await page.getByRole('link', { name: 'Produtos' }).click();

  await page.getByRole('combobox', { name: 'Categoria' }).click();
  await page.getByRole('option', { name: 'Bebidas' }).click();
  await expect(page.getByRole('article')).toHaveCount(5);
  await button(page, 'Exportar').click();
  await button(page, 'Imprimir lista').click();
  await expect(page.getByText(/A impressora Documentos A4 nao esta configurada/)).toBeVisible();
  await page.getByRole('radio', { name: 'Térmica' }).click();
  await button(page, 'Imprimir lista').click();
  await expectPrinted(printer, /TOTAL DE PRODUTOS: 5 .*Cerveja Pilsen.* 3,99 .*Suco de Uva.*FIM/);
  await button(page, 'Fechar').click();

  await button(page, 'Mais ações de Chá Mate 1,5 L').click();
  await page.getByRole('menuitem', { name: 'Excluir' }).click();
  await button(page, 'Excluir').click();
  await expect(page.getByText('Produto removido com sucesso.')).toBeVisible();
  await expect(page.getByRole('article')).toHaveCount(4);

  await ownServer.restart();
  await page.reload();
  await expect.poll(() => ask('GET', '/produtos?search=Chá Mate'), { timeout: 30_000 }).toMatchObject({ total: 0 });
  printer.close();
  await kill();
});
