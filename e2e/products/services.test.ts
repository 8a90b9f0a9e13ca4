import type { Page } from '@playwright/test';
import { demoEmpresa } from '../../server/demo/empresas.ts';
import { postedSales, searchBox, wakeCounter } from '../../testing/browser/counter.ts';
import { declineConsumer, payByPix } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const taxCode = (page: Page) => page.getByRole('combobox', { name: 'Código de Tributação Nacional' });
const workshop = { company: demoEmpresa('oficina'), path: 'servicos' };

test('a service with a new category and a national code is sold at the counter', async ({ page }) => {
  const sales = postedSales(page);
  await openAs(page, 'demo', { path: 'servicos', registerOpen: true });
  await button(page, 'Novo Serviço').click();
  await page.getByLabel('Nome do Serviço').fill('Afiação de facas');
  await button(page, 'Nova Categoria').click();
  await expect(page.getByLabel('Nome da Categoria')).toBeFocused();
  await page.keyboard.type('Cutelaria\n');
  await expect(button(page, 'Nova Categoria')).toBeFocused();
  await page.getByRole('combobox', { name: 'Categoria', exact: true }).click();
  await page.getByRole('option', { name: 'Cutelaria' }).click();

  const codeSearch = page.getByPlaceholder('Pesquisar por código ou descrição...');
  await taxCode(page).press('ArrowDown');
  await codeSearch.fill('xyz');
  await expect(page.getByText('Nenhum código encontrado.')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(taxCode(page)).toBeFocused();
  await page.keyboard.press('Space');
  await expect(codeSearch).toBeFocused();
  await page.keyboard.type('CONSERTO lubrificacao\n');
  await expect(taxCode(page)).toContainText('140101');
  await expect(taxCode(page)).toBeFocused();

  const created = page.waitForRequest((request) => request.method() === 'POST');
  await page.getByLabel('Preço de Venda').pressSequentially('1250');
  await page.getByLabel('Tempo Estimado (minutos)').fill('75');
  await button(page, 'Criar Serviço').click();
  expect((await created).postDataJSON()).toMatchObject({ codigo_tributacao_nacional: '140101' });
  await expect(page.getByRole('article', { name: 'Afiação de facas' })).toContainText(/12,50.*Cutelaria.*1h 15min/);

  await page.getByRole('link', { name: 'Vender' }).click();
  await wakeCounter(page);
  await searchBox(page).fill('afia');
  await page.getByRole('option', { name: /Afiação de facas/ }).click();
  await expect(page.getByLabel('Total da Venda')).toContainText('12,50');
  await payByPix(page);
  await declineConsumer(page);
  expect(sales).toHaveLength(1);
});

test('on a phone a service is found, and its new price is all that is sent', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, 'demo', workshop);
  await page.getByPlaceholder('Buscar serviços...').fill('freios');
  await expect(page.getByRole('article')).toHaveCount(1);
  await button(page, 'Editar').click();
  await taxCode(page).click();
  await expect(page.getByRole('option', { selected: true })).toBeInViewport();
  await page.keyboard.press('Escape');
  await page.getByLabel('Preço de Venda').click();
  await page.keyboard.type('19990');

  const saved = page.waitForRequest((request) => request.method() === 'PATCH');
  await button(page, 'Atualizar Serviço').click();
  expect((await saved).postDataJSON()).toEqual({ preco: 199.9 });
  await expect(page.getByRole('article')).toContainText('199,90');
});

test('a filter ends the selection, and a partly failed deletion leaves only what is still there', async ({ page }) => {
  await openAs(page, 'demo', workshop);
  await page.getByRole('checkbox', { name: 'Selecionar', exact: true }).last().click();
  await page.getByRole('combobox', { name: 'Categoria' }).click();
  await page.getByRole('option', { name: 'Mecânica' }).click();
  await expect(page.getByRole('article')).toHaveCount(3);
  await page.getByText('Selecionar todos').click();

  await page.route('**/api/servicos/*', (route) => route.fulfill({ status: 500, json: {} }), { times: 1 });
  await button(page, 'Excluir selecionados').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Excluir' }).click();
  await expect(page.getByText('Não foi possível remover os serviços selecionados.')).toBeVisible();
  await expect(page.getByRole('article')).toHaveCount(1);
  await expect(page.getByText('1 selecionado', { exact: true })).toBeVisible();
});
