import { pathToFileURL } from 'node:url';
import { chromium } from '@playwright/test';
import { expect, interfaceFolder, test } from './fixtures.ts';

test('the start page opens from the server, also at a deep address', async ({ page }) => {
  for (const address of ['', 'produtos/lista']) {
    await page.goto(address);
    await expect(page.getByRole('heading', { name: 'Tolvarin PDV' })).toBeVisible();
    await expect(page.getByRole('status')).toHaveText('Servidor conectado');
  }
});

test('the start page opens from a file', async ({ launchOptions }) => {
  const browser = await chromium.launch({ ...launchOptions, args: ['--allow-file-access-from-files'] });
  const page = await browser.newPage();
  await page.goto(pathToFileURL(`${interfaceFolder}/index.html`).href);
  await expect(page).toHaveTitle('Tolvarin - Sistema POS');
  await expect(page.getByRole('heading', { name: 'Tolvarin PDV' })).toBeVisible();
  await browser.close();
});
