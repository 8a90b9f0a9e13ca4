import type { Page } from '@playwright/test';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';

declare const tested: typeof import('../../testing/pages/data-table-page.tsx');

test.beforeEach(async ({ page }) => {
  await page.goto('/api/health');
  await loadInPage(page, 'data-table-page.tsx');
});

test('a row opens by a click, not by a drag nor by its own buttons', async ({ page }) => {
  await page.evaluate(() => tested.showLoadedList());
  const name = page.getByText('Linha 2', { exact: true });
  const { x, y } = (await name.boundingBox()) ?? { x: 0, y: 0 };
  const drag = async (distance: number) => {
    await page.mouse.move(x + 200, y + 5);
    await page.mouse.down();
    await page.mouse.move(x + 200 - distance, y + 5, { steps: 4 });
    await page.mouse.up();
  };

  await drag(120);
  const scrolled = await page.locator('div:has(> table)').evaluate((box) => box.scrollLeft);
  expect(scrolled).toBe(120);
  await page.getByRole('button', { name: 'Editar 2', exact: true }).click();
  expect(await page.evaluate(() => tested.opened)).toEqual([]);

  await drag(4);
  expect(await page.evaluate(() => tested.opened)).toEqual([2]);
});

test('another number of rows leads back to the first page', async ({ page }) => {
  await page.evaluate(() => tested.showLoadedList());
  await expect(page.getByText('Mostrando 1 a 10 de 25 registros')).toBeVisible();
  await page.getByRole('button', { name: '3', exact: true }).click();
  await expect(page.getByText('Mostrando 21 a 25 de 25 registros')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Ir para a próxima página' })).toBeDisabled();
  await page.getByRole('button', { name: 'Filtrar' }).click();
  await expect(page.getByText('Mostrando 1 a 10 de 24 registros')).toBeVisible();
});

test('after a partly failed bulk deletion only the refused row stays, listed and selected', async ({ page }) => {
  const server = await showServedList(page, 5);
  await page.getByRole('checkbox', { name: 'Marcar todos da tela' }).click();
  await nextPage(page, 'Linha 4');
  await row(page, 4).getByRole('checkbox').click();
  await expect(page.getByText('4 selecionados')).toBeVisible();

  server.refused = 2;
  server.ids.delete(3);
  await page.getByRole('button', { name: 'Excluir' }).click();
  await answer(page, 'Excluir');

  await expect(page.getByText('Linha em uso.')).toBeVisible();
  await expect(page.getByText('Página 1 de 1 · 2 linha(s)')).toBeVisible();
  await expect(page.getByText('1 selecionado', { exact: true })).toBeVisible();
  await expect(row(page, 2).getByRole('checkbox')).toBeChecked();
  await expect(page.getByText('Removido')).toHaveCount(0);
  expect(server.deletions.toSorted()).toEqual([1, 2, 3, 4]);
});

test("a row's menu asks first, and deleting the last page's last row leads to the page before", async ({ page }) => {
  const server = await showServedList(page, 7);
  await nextPage(page, 'Linha 4');
  await nextPage(page, 'Linha 7');
  await row(page, 7).getByRole('checkbox').click();
  const menu = row(page, 7).getByRole('button', { name: 'Ações' });

  await menu.click();
  await page.getByRole('menuitem', { name: 'Excluir' }).click();
  await page.getByText('Excluir 7?').click();
  await answer(page, 'Cancelar');
  await expect(menu).toBeFocused();
  expect(server.deletions).toEqual([]);

  await menu.click();
  await page.getByRole('menuitem', { name: 'Excluir' }).click();
  await answer(page, 'Excluir');
  await expect(page.getByText('Removido')).toBeVisible();
  await expect(page.getByText('Página 2 de 2 · 6 linha(s)')).toBeVisible();
  await expect(page.getByText('Selecionar todos')).toBeVisible();
  expect(await page.evaluate(() => tested.opened)).toEqual([]);
});

test('a search begins on its first page, selects no rows of the one before, and one that fails is no empty list', async ({
  page,
}) => {
  const server = await showServedList(page, 7);
  await nextPage(page, 'Linha 4');
  server.isDown = true;
  let answerSearch = () => {};
  server.pause = new Promise<void>((resolve) => {
    answerSearch = resolve;
  });
  await page.getByLabel('Buscar').fill('a');
  await expect(page.getByRole('checkbox', { name: 'Marcar todos da tela' })).toBeDisabled();
  await expect(row(page, 4).getByRole('checkbox')).toBeDisabled();
  answerSearch();
  await expect(page.getByText('Erro no servidor')).toBeVisible();

  server.isDown = false;
  await page.getByRole('button', { name: 'Tentar Novamente' }).click();
  await expect(row(page, 1)).toBeVisible();
  expect(server.reads).toEqual(['?search=&page=1', '?search=&page=2', '?search=a&page=1', '?search=a&page=1']);
});

test('a list that is answered while its screen is still drawn is asked for once', async ({ page }) => {
  await page.evaluate(() => tested.showInstantList());
  await expect(row(page, 3)).toBeVisible();
  expect(await page.evaluate(() => tested.asked)).toEqual([1]);
});

async function showServedList(page: Page, count: number) {
  const ids = new Set(Array.from({ length: count }, (_, index) => index + 1));
  const server = {
    ids,
    refused: 0,
    isDown: false,
    pause: Promise.resolve(),
    reads: [] as string[],
    deletions: [] as number[],
  };
  await page.route(/\/linhas\?/, async (route) => {
    const { search, searchParams } = new URL(route.request().url());
    const end = Number(searchParams.get('page')) * 3;
    server.reads.push(search);
    await server.pause;
    if (server.isDown) return route.fulfill({ status: 400 });
    return route.fulfill({ json: { data: [...ids].slice(end - 3, end).map((id) => ({ id })), total: ids.size } });
  });
  await page.route('**/linhas/*', (route) => {
    const id = Number(route.request().url().split('/').at(-1));
    server.deletions.push(id);
    if (id === server.refused) return route.fulfill({ status: 409, json: { mensagem: 'Linha em uso.' } });
    return route.fulfill({ status: ids.delete(id) ? 204 : 404 });
  });
  await page.evaluate(() => tested.showServedList());
  return server;
}

async function nextPage(page: Page, firstRow: string) {
  await page.getByRole('button', { name: 'Ir para a próxima página' }).click();
  await expect(page.getByText(firstRow)).toBeVisible();
}

const row = (page: Page, id: number) => page.getByRole('row').filter({ hasText: `Linha ${id}` });
const answer = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', { name }).click();
