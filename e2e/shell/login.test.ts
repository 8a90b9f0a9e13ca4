import { pathToFileURL } from 'node:url';
import { chromium, type Page } from '@playwright/test';
import { bar, mercado } from '../../server/demo/empresas.ts';
import { dismissRegisterCheck } from '../../testing/browser/counter.ts';
import { expect, interfaceFolder, test } from '../../testing/browser/fixtures.ts';
import { expectInside, openAs } from '../../testing/browser/log-in.ts';

test('the login page opens from the server, also at a deep address', async ({ page }) => {
  for (const address of ['', 'produtos/lista']) {
    await page.goto(address);
    await expect(page.getByRole('heading', { name: 'Bem-vindo de volta' })).toBeVisible();
  }
});

test('the login page opens from a file', async ({ launchOptions }) => {
  const browser = await chromium.launch({ ...launchOptions, args: ['--allow-file-access-from-files'] });
  const page = await browser.newPage();
  await page.goto(pathToFileURL(`${interfaceFolder}/index.html`).href);
  await expect(page).toHaveTitle('Tolvarin - Sistema POS');
  await expect(page.getByRole('heading', { name: 'Bem-vindo de volta' })).toBeVisible();
  await browser.close();
});

test('a system that fails to load after the login is loaded anew once, then says so, and loads at the next try', async ({
  page,
  server,
}) => {
  const pages: string[] = [];
  page.on('domcontentloaded', () => pages.push(page.url()));
  await page.route('**/private-screens-*.js', (script) => script.abort());
  await page.goto(await handoffTo('demo', server));
  await expect.poll(() => pages).toHaveLength(2);
  await expect(page.getByText('Não foi possível abrir esta tela')).toBeVisible();
  await page.unrouteAll();
  await page.getByRole('button', { name: 'Tentar Novamente' }).click();
  await expectInside(page);
});

test('staff reach only what they may use, whatever address they type', async ({ page }) => {
  await page.goto('');
  await expect(page.getByLabel('Usuário, e-mail ou CPF')).toBeFocused();
  await page.keyboard.type('caixa');
  await page.keyboard.press('Enter');
  await page.keyboard.type('errada');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('Senha incorreta');
  await page.getByLabel('Senha', { exact: true }).click();
  await page.keyboard.type('demo1234\n');
  await expectInside(page);

  for (const [address, refusal] of [
    ['patrimonio/', 'Papel atual: colaborador'],
    ['Colaboradores/12', 'Papel atual: colaborador'],
    ['relatorios', 'Permissões necessárias: dashboard:overview'],
  ] as const) {
    await page.goto(address);
    await expect(page.getByRole('heading', { name: 'Acesso Negado' })).toBeVisible();
    await expect(page.getByText(refusal)).toBeVisible();
  }
  await page.getByRole('button', { name: 'Voltar para o Sistema' }).click();
  await expectInside(page);
  await page.goto('produtos');
  await expect(page.getByRole('heading', { name: 'Produtos', exact: true })).toBeVisible();
  await page.goto('nada');
  await expect(page.getByRole('heading', { name: '404 Página Não Encontrada' })).toBeVisible();
});

test("a login handed on in a link replaces someone else's only when asked to", async ({ page, server }) => {
  const userName = () => page.evaluate(() => JSON.parse(localStorage.user).nome_usuario);
  await page.goto(await handoffTo('caixa', server));
  await expectInside(page);
  expect(page.url()).toBe(`${server}/sistema/`);

  const toManager = await handoffTo('gerente', server);
  // The counter may be drawn before the question has been loaded.
  await page.route('**/handoff-question-*.js', (route) => expectInside(page).then(() => route.continue()));
  await page.goto(toManager);
  await page.getByRole('button', { name: 'Continuar como estou' }).click();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  expect(page.url()).toBe(`${server}/sistema/`);
  expect(await userName()).toBe('caixa');

  // Whoever makes the link can say that it is the same user's.
  const { id } = await page.evaluate(() => JSON.parse(localStorage.user));
  await page.unrouteAll();
  await page.goto(await handoffTo('gerente', server, { user: { id, nome: 'Caixa' } }));
  await expect(page.getByRole('alertdialog', { name: 'Entrar como Rafael Nogueira?' })).toBeVisible();
  await page.getByRole('button', { name: 'Trocar de usuário' }).click();
  await expect.poll(userName).toBe('gerente');
});

test('a login that ends takes no typed work along', async ({ page, context, server }) => {
  await openAs(page, 'demo', { path: 'clientes' });
  await page.getByRole('button', { name: 'Novo Cliente' }).click();
  await page.getByLabel('Nome do Cliente').fill('Otávio Brandão');
  await endLogin(page, server);

  // Another window has nothing to lose. It notices first, and the two share their login.
  const other = await context.newPage();
  await other.goto('');
  await expect(other.getByText('Sessão expirada. Faça login novamente.')).toBeVisible();

  const renewal = page.getByRole('dialog', { name: 'Sessão expirada' });
  const password = renewal.getByLabel('Senha', { exact: true });
  await renewal.getByLabel('Usuário, e-mail ou CPF').fill('caixa');
  await password.fill('demo1234');
  await password.press('Enter');
  await expect(renewal.getByRole('alert')).toContainText('Este login é de outra pessoa');
  await renewal.getByLabel('Usuário, e-mail ou CPF').fill('demo');
  await password.press('Enter');
  await expect(renewal).toBeHidden();
  await page.getByRole('button', { name: 'Criar Cliente' }).click();
  await expect(page.getByText('Cliente criado com sucesso')).toBeVisible();
  await expectInside(other);
});

test('a kitchen board stays when its login ends, and rings for somebody who logs in', async ({ page, server }) => {
  await openAs(page, 'demo', { company: bar });
  await page.goto('cozinha');
  await expect(page.getByRole('heading', { name: 'Cozinha' })).toBeVisible();
  const ring = page.waitForRequest(/novo_cozinha_pedido/);
  await endLogin(page, server);
  await ring;
  await page.getByRole('dialog', { name: 'Sessão expirada' }).getByLabel('Senha', { exact: true }).fill('demo1234');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page).toHaveURL(/\/cozinha$/);
});

test('a window follows when another one goes on to a different company, unless something is typed in it', async ({
  page,
  context,
  server,
}) => {
  await page.goto(await handoffTo('demo', server));
  await dismissRegisterCheck(page);
  await expect(page.getByRole('button', { name: 'Mercado Três Ipês' })).toBeVisible();

  const other = await context.newPage();
  await other.goto('');
  await dismissRegisterCheck(other);
  await other.getByRole('button', { name: 'Mercado Três Ipês' }).click();
  await other.getByRole('menuitemradio', { name: 'Tamarindo Bar e Cozinha' }).click();
  await expect(page.getByRole('button', { name: 'Tamarindo Bar e Cozinha', includeHidden: true })).toBeVisible();

  await page.goto('clientes');
  await page.getByRole('button', { name: 'Novo Cliente' }).click();
  await page.getByLabel('Nome do Cliente').fill('Otávio Brandão');
  const companies = new Set<string | undefined>();
  page.on('request', (request) => companies.add(request.headers()['x-company-id']));
  await other.goto(await handoffTo('demo', server, { companyId: mercado }));
  await dismissRegisterCheck(other);
  await page.getByRole('button', { name: 'Criar Cliente' }).click();
  await expect(page.getByText('Cliente criado com sucesso')).toBeVisible();
  expect([...companies].filter(Boolean)).toEqual([bar]);

  await other.getByRole('button', { name: 'Mercado Três Ipês' }).click();
  await other.getByRole('menuitemradio', { name: 'Barbearia Figueira Torta' }).click();
  await expect(page.getByRole('button', { name: 'Barbearia Figueira Torta' })).toBeVisible();
});

async function handoffTo(nome_usuario: string, server: string, claims?: object): Promise<string> {
  const answer = await fetch(`${server}/api/auth/login`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ nome_usuario, senha: 'demo1234' }),
  });
  const login = { ...(await answer.json()), ...claims };
  return `?auth=${Buffer.from(JSON.stringify(login)).toString('base64url')}`;
}

async function endLogin(page: Page, server: string): Promise<void> {
  const token = await page.evaluate(() => localStorage.token);
  await fetch(`${server}/api/auth/logout`, { method: 'POST', headers: { authorization: `Bearer ${token}` } });
}
