import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { demoEmpresa, mercado } from '../../server/demo/empresas.ts';
import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const loja = demoEmpresa('loja');
const button = (page: Page, name: string) => page.getByRole('button', { name });

test('the owner publishes the catalogue and hides a product; a phone opens the copied link without a login', async ({
  page,
  browser,
  server,
}) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openAs(page, 'demo', { company: mercado, path: 'catalogo' });
  await page.getByPlaceholder('Buscar produto...').fill('ARROZ');
  const rice = page.getByRole('listitem').filter({ hasText: 'Arroz' }).first();
  const riceName = await rice.getByRole('heading').innerText();
  await page.route('**/produtos/*/catalogo', (route) => route.abort(), { times: 1 });
  await rice.getByRole('switch').click();
  await expect(page.getByText('Não foi possível atualizar o produto.')).toBeVisible();
  await expect(rice).toContainText('Visível');
  await rice.getByRole('switch').press('Space');
  await expect(rice.getByRole('switch', { checked: false })).toHaveAttribute('aria-busy', 'false');

  await button(page, 'Configurações do catálogo').press('Enter');
  await page.getByRole('switch', { name: 'Catálogo público ativo' }).click();
  await button(page, 'Salvar configurações').press('Enter');
  await expect(page.getByText('Informe um slug para o catálogo.')).toBeVisible();
  await page.getByLabel('Link público').fill('Varal de Linho');
  await button(page, 'Salvar configurações').press('Enter');
  await expect(page.getByText('Este endereço de catálogo já está em uso.')).toBeVisible();
  await page.getByLabel('Link público').fill('Mercado da Conceição');
  await button(page, 'Salvar configurações').press('Enter');
  await expect(page.getByText('Configurações salvas')).toBeVisible();
  await expect(page.getByText('Salve para aplicar o novo link.')).toBeHidden();
  await button(page, 'Copiar link').press('Enter');
  const link = `${server}/sistema/catalogo/mercado-da-conceicao`;
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe(link);

  const phone = await browser.newPage({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true });
  const asked: string[] = [];
  phone.on('request', (request) => asked.push(request.url()));
  const answer = phone.waitForResponse('**/api/catalogo/*');
  await phone.goto(link);
  expect(await (await answer).text()).not.toMatch(/"(custo|margem|estoque)/);
  await expect(phone.getByRole('heading', { name: /^Feijão/ }).first()).toBeAttached();
  await expect(phone.getByText(riceName)).toHaveCount(0);
  const search = phone.getByLabel('Buscar produto');
  await search.fill('feijão');
  await phone.goBack();
  await expect(search, 'the way back leads to the whole catalogue').toHaveValue('');
  expect(asked.filter((url) => /private-screens|logged-in-services|admin|\/api\/(?!catalogo\/)/.test(url))).toEqual([]);

  await (await apiAs(page, server))('PATCH', '/empresa/catalogo', {
    catalogo_ativo: false,
    slug_catalogo: 'mercado-da-conceicao',
  });
  await phone.reload();
  await expect(phone.getByText('Catálogo indisponível')).toBeVisible();
  await phone.goto(`${server}/sistema/catalogo/..%2Fprodutos`);
  await expect(phone.getByText('Catálogo não encontrado')).toBeVisible();
  await phone.close();
});

test('a promotion shows in the public catalogue for as long as it runs', async ({ page, server }) => {
  const owner = await apiAs('demo', server, loja);
  const id = demoId('produto', `${loja} Cinto de Couro`);
  await owner('POST', `/produtos/${id}/promocao`, { preco_promocional: 51.92, data_inicio: todaySaoPaulo() });
  await page.goto(`${server}/sistema/catalogo/varal-de-linho`);
  const belt = page.getByRole('listitem').filter({ hasText: 'Cinto' });
  await expect(belt).toContainText(/R\$\s51,92R\$\s64,90-20%$/);

  await owner('DELETE', `/produtos/promocao/${id}`);
  await page.reload();
  await expect(belt).toContainText(/latão\.R\$\s64,90$/);
});

test("settings that could not be read can't be saved over the live ones", async ({ page }) => {
  await page.route('**/empresa/catalogo', (route) => route.fulfill({ status: 429, json: {} }), { times: 1 });
  await openAs(page, 'demo', { company: loja, path: 'catalogo' });
  await button(page, 'Configurações do catálogo').click();
  await expect(page.getByText('Não foi possível carregar as configurações.')).toBeVisible();
  await expect(button(page, 'Salvar configurações')).toBeDisabled();
  await button(page, 'Tentar Novamente').press('Enter');
  await expect(page.getByLabel('Link público')).toHaveValue('varal-de-linho');
  await expect(page.getByRole('switch', { name: 'Catálogo público ativo' })).toBeChecked();
});
