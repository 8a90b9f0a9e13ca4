import type { Page } from '@playwright/test';
import { scan, scanKeys } from '../../testing/browser/counter.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';
import { press } from '../../testing/browser/keys.ts';

declare const tested: typeof import('../../testing/pages/dialogs-page.tsx');

test.beforeEach(async ({ page }) => {
  await page.goto('/api/health');
  await loadInPage(page, 'dialogs-page.tsx');
  await page.evaluate(() => tested.showDialogs());
});

const done = (page: Page) => page.evaluate(() => tested.done);

test('a dialog over a dialog keeps its keys from the one beneath', async ({ page }) => {
  await page.getByRole('button', { name: 'Novo Produto' }).press('Enter');
  await page.getByRole('button', { name: 'Nova Categoria' }).focus();
  await press(page, 'Space');
  await expect(page.getByLabel('Nome da categoria')).toBeFocused();

  await press(page, 'Enter');
  await expect(page.getByLabel('Observação'), 'Enter walks past the button').toBeFocused();
  await press(page, 'a', 'Enter', 'b');
  await expect(page.getByLabel('Observação')).toHaveValue('a\nb');
  expect(await done(page)).toEqual([]);

  await press(page, 'Escape');
  await expect(page.getByRole('dialog', { name: 'Produto' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Nova Categoria' })).toBeFocused();
  await press(page, 'Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Novo Produto' })).toBeFocused();
  expect(await done(page)).toEqual(['categoria fechada', 'produto cancelado']);
});

test('a key that is faster than the returning focus goes on from there', async ({ page }) => {
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.getByRole('button', { name: 'Novo Produto' }).press('Enter');
  await expect(page.getByLabel('Nome do produto')).toBeFocused();
  await press(page, 'Escape', 'Tab');
  await page.clock.runFor(1000);
  await expect(page.getByRole('button', { name: 'Pagamento' })).toBeFocused();
});

test('a confirmation counts as an open dialog and answers alone', async ({ page }) => {
  expect(await page.evaluate(() => tested.isDialogOpen())).toBe(false);
  await page.getByRole('button', { name: 'Novo Produto' }).press('Enter');
  await page.getByRole('button', { name: 'Nova Categoria' }).press('Space');
  await page.getByRole('button', { name: 'Limpar' }).press('Space');
  const question = page.getByRole('alertdialog', { name: 'Limpar os campos' });
  await expect(question).toHaveClass(/dialog-content/);

  await press(page, 'Escape');
  await expect(question).toHaveCount(0);
  await page.getByRole('button', { name: 'Limpar' }).press('Space');
  await question.getByRole('button', { name: 'Confirmar' }).press('Enter');
  await expect(question).toHaveCount(0);
  await expect(page.getByRole('dialog', { name: 'Categoria' })).toBeVisible();
  expect(await done(page)).toEqual(['campos limpos']);
});

test('Enter walks through the form, chooses in an open list, and saves once', async ({ page }) => {
  await page.getByRole('button', { name: 'Novo Produto' }).press('Enter');
  await press(page, 'Enter');
  const brand = page.getByRole('combobox', { name: 'Marca' });
  await expect(brand).toBeFocused();
  await press(page, 'ArrowDown', 'ArrowDown', 'Escape');
  await expect(page.getByRole('listbox')).toHaveCount(0);
  await press(page, 'ArrowDown', 'ArrowDown', 'Enter');
  await expect(brand).toHaveText('Serrana');
  expect(await done(page)).toEqual([]);

  // A double press.
  await scanKeys(page, '\n\n');
  expect(await done(page)).toEqual(['produto salvo']);

  // Another key in between tells that the next Enter is no second press.
  await press(page, 'Shift', 'Enter', 'Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(await done(page)).toEqual(['produto salvo', 'impresso', 'sucesso fechado']);
  await expect(page.getByRole('button', { name: 'Novo Produto' })).toBeFocused();
});

test('content with an Escape of its own keeps the dialog open', async ({ page }) => {
  await page.getByRole('button', { name: 'Pagamento' }).press('Enter');
  await press(page, 'Escape');
  await expect(page.getByText('Etapa 1')).toBeVisible();
  await press(page, 'Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(await done(page)).toEqual(['pagamento fechado']);
});

test('the focus returns to the opener of a form that takes it at once, and to no next step', async ({ page }) => {
  const note = page.getByRole('button', { name: 'Observação do pedido' });
  await note.press('Enter');
  await expect(page.getByLabel('Texto da nota')).toBeFocused();
  await press(page, 'Escape');
  await expect(note).toBeFocused();

  await page.getByRole('button', { name: 'Aceitar' }).press('Enter');
  await expect(page.getByRole('dialog')).toBeVisible();
  await press(page, 'Shift', 'Enter');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.locator('section:focus')).toBeVisible();
  await press(page, 'Enter');
  expect(await done(page)).toEqual(['pedido: Aceitar']);
  await press(page, 'Tab', 'Tab');
  await expect(page.getByRole('button', { name: 'Entregar' })).toBeFocused();

  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.getByRole('button', { name: 'Encerrar' }).press('Enter');
  await press(page, 'Shift');
  await page.getByRole('button', { name: 'Confirmar' }).press('Enter');
  await page.clock.runFor(100);
  await expect(page.getByRole('button', { name: 'Encerrar' })).toBeFocused();
  await page.clock.runFor(300);
  await expect(page.getByRole('button', { name: 'Reabrir' })).not.toBeFocused();
  await expect(page.locator('section:focus')).toBeVisible();
});

test("the Enter after a form's button begins the next one, unless it is the second of a double press", async ({
  page,
}) => {
  const opener = page.getByRole('button', { name: 'Observação do pedido' });
  const form = page.getByRole('dialog', { name: 'Nota' });
  await opener.press('Enter');
  await form.getByRole('button', { name: 'Cancelar' }).focus();
  const closedAt = Date.now() + 1000;
  await scanKeys(page, '\n', closedAt);
  await expect(opener).toBeFocused();
  await scanKeys(page, '\n', closedAt + 150);
  await expect(form).toHaveCount(0);
  await scanKeys(page, '\n', closedAt + 300);
  await expect(form).toBeVisible();
});

test("a dialog's own Enter is a hand's, and no scanner's, held or second one", async ({ page }) => {
  const opener = page.getByRole('button', { name: 'Levar tudo' });
  const question = page.getByRole('dialog', { name: 'Levar tudo?' });
  const { keyboard } = page;
  await opener.focus();
  await keyboard.down('Enter');
  await expect(question).toBeVisible();
  await keyboard.down('Enter');
  await keyboard.up('Enter');
  await press(page, 'Escape');

  const openedAt = Date.now() + 1000;
  await expect(opener).toBeFocused();
  await scanKeys(page, '\n', openedAt);
  await expect(question).toBeVisible();
  await scanKeys(page, '\n', openedAt + 300);
  await scan(page, '7891234567895', openedAt + 1000);
  expect(await done(page)).toEqual(['lido: 7891234567895']);

  await scanKeys(page, '\n', openedAt + 2000);
  expect(await done(page)).toEqual(['lido: 7891234567895', 'tudo levado']);
});
