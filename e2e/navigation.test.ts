import { expect, test } from './support/fixtures.ts';
import { openAs } from './support/log-in.ts';

test('the menu leads through the system and stays as it was left', async ({ page }) => {
  await openAs(page, 'demo');
  const menu = page.getByRole('navigation', { name: 'Menu' });
  await menu.getByRole('button', { name: 'Financeiro' }).click();
  await menu.getByRole('link', { name: 'Relatórios' }).click();
  await expect(page.getByRole('heading', { name: 'Relatórios' })).toBeVisible();
  await expect(menu.getByRole('link', { name: 'Relatórios' })).toBeInViewport();

  await page.getByRole('button', { name: 'Notificações' }).click();
  await page.getByRole('button', { name: /VENCIDO/ }).click();
  await expect(page.getByRole('heading', { name: 'Clientes' })).toBeVisible();

  await menu.getByRole('link', { name: 'Vender' }).click();
  await expect(menu).not.toBeInViewport();
  await page.reload();
  await page.getByRole('button', { name: 'Abrir menu' }).click();
  await expect(menu.getByRole('link', { name: 'Vender' })).toBeVisible();
});

test('a phone has a home and a bar with what its user may open', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, 'caixa');
  await expect(page.getByRole('heading', { name: /^(Bom dia|Boa tarde|Boa noite), Bianca/ })).toBeVisible();
  await expect(page.getByRole('navigation').getByRole('link')).toHaveText(['Inicio', 'Vender']);

  await page.getByRole('button', { name: 'Mais' }).click();
  const sheet = page.getByRole('dialog', { name: 'Mais opcoes' });
  await expect(sheet.getByRole('link')).toHaveText(['Produtos', 'Comandas', 'Clientes', 'Caixa', 'Conta']);
  await sheet.getByRole('link', { name: 'Produtos' }).click();
  await expect(sheet).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Produtos' })).toBeVisible();
});
