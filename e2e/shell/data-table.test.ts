import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';

declare const tested: typeof import('../../testing/pages/data-table-page.tsx');

test.beforeEach(async ({ page }) => {
  await page.goto('/api/health');
  await loadInPage(page, 'data-table-page.tsx');
  await page.evaluate(() => tested.showTable());
});

test('a row opens by a click, not by a drag nor by its own buttons', async ({ page }) => {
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
  await expect(page.getByText('Mostrando 1 a 10 de 25 registros')).toBeVisible();
  await page.getByRole('button', { name: '3', exact: true }).click();
  await expect(page.getByText('Mostrando 21 a 25 de 25 registros')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Ir para a próxima página' })).toBeDisabled();
  await page.getByRole('button', { name: 'Filtrar' }).click();
  await expect(page.getByText('Mostrando 1 a 10 de 24 registros')).toBeVisible();
});
