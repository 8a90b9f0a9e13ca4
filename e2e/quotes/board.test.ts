import type { Page } from '@playwright/test';
import { assistencia } from '../../server/demo/empresas.ts';
import type { Pedido } from '../../src/renderer/quotes/board/pedido-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { dragByMouse, dragByTouch } from '../../testing/browser/dragging.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test.use({ viewport: { width: 2400, height: 900 }, hasTouch: true });

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const column = (page: Page, name: string) => page.getByRole('region', { name, exact: true });
const cardIn = (page: Page, status: string, cliente: string) =>
  column(page, status).getByRole('group', { name: cliente });
const columnNames = (page: Page) => page.getByRole('region').getByRole('heading', { level: 2 });

test('a job goes from its first contact to a service order, and is deleted with all of it', async ({
  page,
  server,
}) => {
  const ask = await apiAs('demo', server, assistencia);
  const ofNewCustomer = async () =>
    (await ask<{ data: Pedido[] }>('GET', '/pedidos?search=Iracema')).data.map(({ id }) => id);
  await openAs(page, 'demo', { company: assistencia, path: 'pedidos' });

  await button(page, 'Novo Pedido').click();
  await button(page, 'Novo cliente').click();
  await page.getByLabel('Nome').first().fill('Iracema Duarte');
  await button(page, 'Criar Cliente').click();
  await expect(page.getByRole('dialog', { name: 'Novo Pedido' })).toContainText('Iracema Duarte');
  await page.getByLabel('Descrição do pedido').fill('Tela do notebook quebrada');
  await doubleClick(button(page, 'Criar Pedido'));
  await expect(cardIn(page, 'Novo', 'Iracema')).toContainText('Tela do notebook quebrada');
  expect(await ofNewCustomer()).toHaveLength(1);

  await dragByMouse(cardIn(page, 'Novo', 'Iracema'), column(page, 'Orçamento'));
  await cardIn(page, 'Orçamento', 'Iracema').getByRole('button', { name: 'Orçamento' }).click();
  await button(page, 'Criar orçamento').click();
  await button(page, 'Continuar').click();
  await button(page, 'Manual').click();
  await page.getByLabel('Descrição').fill('Troca de tela');
  await page.getByLabel('Valor unitário').fill('45000');
  await button(page, 'Adicionar').click();
  await button(page, 'Continuar').click();
  await page.getByRole('combobox').click();
  await page.getByRole('option', { name: 'PIX' }).first().click();
  await button(page, 'Continuar').click();
  await doubleClick(button(page, 'Finalizar'));

  // The list from before, which is shown until then, knows of no quote.
  await expect(page.getByText('Sincronizado')).toBeVisible();
  await dragByTouch(cardIn(page, 'Orçamento', 'Iracema'), column(page, 'Aprovado'));
  await cardIn(page, 'Aprovado', 'Iracema').getByRole('button', { name: 'OS' }).click();
  await button(page, 'Converter').click();
  await expect(page.getByRole('dialog')).toContainText('Este orçamento foi convertido em Ordem de Serviço.');
  await press(page, 'Escape');
  await expect(cardIn(page, 'Produção', 'Iracema')).toBeVisible();

  const [id] = await ofNewCustomer();
  const { orcamento_id, os_id } = await ask<Pedido>('GET', `/pedidos/${id}`);
  await cardIn(page, 'Produção', 'Iracema').getByRole('button', { name: 'Excluir' }).click();
  await page.getByRole('checkbox', { name: 'Excluir orçamento vinculado' }).click();
  await page.getByRole('checkbox', { name: 'Excluir ordem de serviço vinculada' }).click();
  await button(page, 'Excluir pedido').click();
  await expect(cardIn(page, 'Produção', 'Iracema')).toHaveCount(0);
  expect(await ofNewCustomer()).toEqual([]);
  await expect(ask('GET', `/orcamentos/${orcamento_id}`)).rejects.toThrow();
  await expect(ask('GET', `/ordens-servico/${os_id}`)).rejects.toThrow();
});

test('a card moves by keyboard, goes back when the server is away, and opens by a double click', async ({ page }) => {
  await openAs(page, 'demo', { company: assistencia, path: 'pedidos' });
  const card = page.getByRole('group', { name: 'Flávia Ramos' });
  await card.focus();
  await press(page, 'Space');
  await expect(card).toHaveAttribute('data-dragging');
  // The drag listens for arrows from the page's next timer on.
  await page.evaluate(() => new Promise((done) => setTimeout(done)));
  for (const status of ['Orçamento', 'Aprovado']) {
    await press(page, 'ArrowRight');
    await expect(column(page, status)).toHaveAttribute('data-over');
  }
  await press(page, 'Space');
  await expect(cardIn(page, 'Aprovado', 'Flávia Ramos')).toBeFocused();

  await page.route('**/api/pedidos/*', (route) => route.abort());
  await dragByMouse(card, column(page, 'Orçamento'));
  await expect(page.getByText('Erro ao mover')).toBeVisible();
  await expect(cardIn(page, 'Aprovado', 'Flávia Ramos')).toBeVisible();
  await page.unroute('**/api/pedidos/*');

  // The wheel, pressed and held, scrolls.
  await dragByMouse(card, column(page, 'Orçamento'), 'middle');
  await card.getByText('Flávia Ramos').dblclick();
  await page.getByLabel('Descrição do pedido').fill('Só a película');
  await button(page, 'Atualizar Pedido').click();
  await expect(cardIn(page, 'Aprovado', 'Flávia Ramos')).toContainText('Só a película');
});

test('who writes no quotes is offered none for a job that has none yet', async ({ page }) => {
  const rights = { menus: ['Pedidos'], permissoes: ['pedidos:listar'] };
  await page.route('**/api/auth/menus', (route) => route.fulfill({ json: rights }));
  await openAs(page, 'tecnico', { company: assistencia, path: 'pedidos' });
  const quoteOf = (cliente: string) => cardIn(page, 'Orçamento', cliente).getByRole('button', { name: 'Orçamento' });
  await expect(quoteOf('Débora Salles')).toBeVisible();
  await expect(cardIn(page, 'Orçamento', 'Escola Pequeno Jardim')).toBeVisible();
  await expect(quoteOf('Escola Pequeno Jardim')).toHaveCount(0);
});

test('a column of one’s own is made, dragged to its place and stays there', async ({ page }) => {
  await openAs(page, 'demo', { company: assistencia, path: 'pedidos' });
  await button(page, 'Gerenciar Status').click();
  await button(page, 'Novo Status').click();
  await page.getByLabel('Nome do Status').fill('  Em garantia ');
  await press(page, 'Enter');
  await expect(page.getByRole('listitem').filter({ hasText: 'Em garantia' })).toBeVisible();
  await press(page, 'Escape');

  const saved = page.waitForResponse('**/pedidos/status-ordem');
  await dragByMouse(button(page, 'Arrastar para reordenar: Em garantia'), column(page, 'Orçamento'));
  const order = ['Novo', 'Em garantia', 'Orçamento', 'Aprovado', 'Aguardando peça', 'Produção', 'Finalizado'];
  await expect(columnNames(page)).toHaveText(order);
  await expect(page.getByText('Sincronizado')).toBeVisible();
  await saved;
  await page.reload();
  await expect(columnNames(page)).toHaveText(order);

  await page.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Em garantia' }).click();
  await expect(columnNames(page)).toHaveText(['Em garantia']);
  await button(page, 'Gerenciar Status').click();
  await page
    .getByRole('listitem')
    .filter({ hasText: 'Em garantia' })
    .getByRole('button', { name: 'Excluir status' })
    .click();
  await button(page, 'Excluir').click();
  await press(page, 'Escape');
  await expect(columnNames(page)).toHaveText(order.filter((name) => name !== 'Em garantia'));
});
