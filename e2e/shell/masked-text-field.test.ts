import type { Locator } from '@playwright/test';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';

declare const tested: typeof import('../../testing/pages/masked-text-field-page.tsx');

test.beforeEach(async ({ page }) => {
  await page.goto('/api/health');
  await loadInPage(page, 'masked-text-field-page.tsx');
  await page.evaluate(() => tested.showFields());
});

/** The field's text with the cursor in it. */
const written = (field: Locator) =>
  field.evaluate((input: HTMLInputElement) => {
    const cursor = input.selectionEnd ?? 0;
    return `${input.value.slice(0, cursor)}|${input.value.slice(cursor)}`;
  });

test('digits are typed and deleted as if there were no punctuation', async ({ page }) => {
  for (const { name, keys, text } of [
    { name: 'CPF', keys: ['12345678901'], text: '123.456.789-01|' },
    { name: 'CPF', keys: ['12'], text: '12| .   .   -' },
    { name: 'CPF', keys: ['123456789', 'ArrowDown', 'Backspace'], text: '123.456.78| -' },
    { name: 'CPF', keys: ['12345678901', 'ArrowUp', 'Delete'], text: '|234.567.890-1' },
    {
      name: 'CPF',
      keys: ['123456', 'ArrowUp', 'ArrowRight', 'ArrowRight', 'ArrowRight', 'Delete'],
      text: '123|.56 .   -',
    },
    { name: 'CEP', keys: ['01310', 'ArrowDown', 'Backspace'], text: '0131| -' },
    { name: 'CEP', keys: ['1', 'Backspace'], text: '|' },
    { name: 'CEP', keys: ['x'], text: '|' },
    { name: 'Telefone', keys: ['11', 'ArrowDown', 'Backspace', 'Backspace'], text: '|' },
    { name: 'Telefone', keys: ['1198765432', 'ArrowLeft', 'ArrowLeft', 'x', '0'], text: '(11) 98765-40|32' },
  ]) {
    const field = page.getByLabel(name);
    await field.fill('');
    for (const key of keys) await (/^(x|\d+)$/.test(key) ? page.keyboard.type(key) : page.keyboard.press(key));
    expect(await written(field), `${name}: ${keys.join(' ')}`).toBe(text);
  }
});

test('the same number pasted over itself keeps all its digits', async ({ page }) => {
  const field = page.getByLabel('CPF');
  await field.fill('123.456.789-01');
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.insertText('12345678901');
  await expect(field).toHaveValue('123.456.789-01');
});

test('a pasted phone number loses its country', async ({ page }) => {
  const field = page.getByLabel('Telefone');
  await field.focus();
  await page.keyboard.insertText('+55 (11) 98765-4321');
  await expect(field).toHaveValue('(11) 98765-4321');
});
