import type { Page } from '@playwright/test';
import { bar } from '../../server/demo/empresas.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const select = (page: Page, name: string) => page.getByRole('combobox', { name, exact: true });

test('the product form makes, renames and deletes what it refers to, and keeps its own choices', async ({ page }) => {
  await openAs(page, 'demo', { company: bar, path: 'produtos' });
  await button(page, 'Novo Produto').click();

  await button(page, 'Nova Marca').press('Enter');
  await expect(page.getByLabel('Nome da Marca')).toBeFocused();
  await page.keyboard.type('Serra Azul\n');
  await expect(button(page, 'Nova Marca')).toBeFocused();
  await expect(select(page, 'Marca')).toHaveText('Selecione uma marca...');
  await select(page, 'Marca').pressSequentially('S\n');
  await button(page, 'Editar Marca').click();
  await page.getByLabel('Nome da Marca').fill('Serra Alta');
  await page.keyboard.press('Enter');
  await expect(select(page, 'Marca')).toHaveText('Serra Alta');
  await button(page, 'Excluir Marca').click();
  await expect(page.getByRole('alertdialog')).toContainText('excluir a marca "Serra Alta"?');
  await button(page, 'Excluir').click();
  await expect(select(page, 'Marca')).toBeFocused();
  await expect(button(page, 'Excluir Marca')).toBeHidden();

  await select(page, 'Categoria').pressSequentially('Pet\n');
  await button(page, 'Excluir Categoria').click();
  await button(page, 'Excluir').click();
  await expect(page.getByText('Esta categoria é usada por 3 cadastro(s).')).toBeVisible();
  await expect(select(page, 'Categoria')).toHaveText('Petiscos');

  await select(page, 'Tipo de Produto').pressSequentially('Com\n');
  const station = select(page, 'Destino de Preparo');
  await station.click();
  await page.getByRole('option', { name: 'Nova Estação' }).click();
  await expect(page.getByLabel('Nome da Estação')).toBeFocused();
  await page.keyboard.type('Chapa\n');
  await expect(station).toHaveText('Chapa');
  await button(page, 'Excluir Estação').click();
  await button(page, 'Excluir').click();
  await expect(station).toHaveText('Cozinha');
});

test('a category takes no position that another holds, and its rename sends the name alone', async ({ page }) => {
  await openAs(page, 'demo', { company: bar, path: 'produtos' });
  await button(page, 'Categorias').click();
  await page.getByPlaceholder('Buscar categorias...').fill('prat');
  await expect(page.getByText('1 categoria encontrada')).toBeVisible();
  await button(page, 'Editar categoria').click();

  const position = page.getByLabel('Posição de Exibição (opcional)');
  await position.click();
  await page.getByRole('option', { name: '1° - Primeiro Petiscos' }).click();
  await expect(page.getByText('Posição ocupada por "Petiscos". Troque-a antes de salvar.')).toBeVisible();
  await expect(button(page, 'Atualizar Categoria')).toBeDisabled();
  await position.click();
  await page.getByRole('option', { name: '2° - Segundo' }).click();

  const saved = page.waitForRequest((request) => request.method() === 'PATCH');
  await page.getByLabel('Nome da Categoria').fill(' Pratos do Dia ');
  await page.keyboard.press('Enter');
  expect((await saved).postDataJSON()).toEqual({ descricao: 'Pratos do Dia' });
  await expect(page.getByRole('dialog', { name: 'Gerenciar Categorias' })).toContainText('Pratos do Dia');
});
