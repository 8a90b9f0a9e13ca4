import type { WebSocketRoute } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import { dismissRegisterCheck, pressWhenFocused } from '../../testing/browser/counter.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test('the menu leads through the system and stays as it was left', async ({ page }) => {
  await openAs(page, 'demo');
  await dismissRegisterCheck(page);
  const menu = page.getByRole('navigation', { name: 'Menu' });
  await menu.getByRole('button', { name: 'Financeiro' }).click();
  await menu.getByRole('link', { name: 'Relatórios' }).click();
  await expect(page.getByRole('heading', { name: 'Relatórios' })).toBeVisible();
  await expect(menu.getByRole('link', { name: 'Relatórios' })).toBeInViewport();

  await page.getByRole('button', { name: 'Notificações' }).click();
  await page.getByRole('button', { name: /VENCIDO.*Flávia/ }).click();
  await expect(page.getByRole('heading', { name: 'Clientes' })).toBeVisible();

  await menu.getByRole('link', { name: 'Vender' }).click();
  await dismissRegisterCheck(page);
  await expect(menu).not.toBeInViewport();
  await page.reload();
  await dismissRegisterCheck(page);
  await page.getByRole('button', { name: 'Abrir menu' }).click();
  await expect(menu.getByRole('link', { name: 'Vender' })).toBeVisible();
});

test('what was asked before the first company was chosen is asked again', async ({ page }) => {
  await page.route('**/api/avisos', (route) => route.request().headers()['x-company-id'] && route.continue());
  await openAs(page, 'gerente');
  await expect(page.getByRole('button', { name: 'Notificações', includeHidden: true })).toHaveText(/\d/);
});

test('new delivery orders count in the menu and ring until they are opened', async ({ page }) => {
  const channels: WebSocketRoute[] = [];
  await page.routeWebSocket(/delivery\/ws/, (channel) => channels.unshift(channel));
  await openAs(page, 'demo');
  await dismissRegisterCheck(page);
  channels.length = 0;
  await page.goto('colaboradores/12');
  const sounds = await page.evaluateHandle(() => {
    const played: HTMLMediaElement[] = [];
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = function () {
      played.push(this);
      return play.call(this);
    };
    return played;
  });
  const isRinging = () =>
    sounds.evaluate((played) => played.some(({ loop, paused, duration }) => loop && !paused && duration > 0));
  await page.getByRole('link', { name: 'Lembretes' }).click();

  await expect.poll(() => channels.length).toBeGreaterThan(0);
  for (const id of ['1', '2']) channels[0]?.send(JSON.stringify({ type: 'novo_pedido', dados: { id } }));
  const delivery = page.getByRole('link', { name: 'Delivery' });
  await expect(delivery).toHaveText('Delivery2');
  await expect.poll(isRinging).toBe(true);
  await delivery.click();
  await expect(page.getByRole('heading', { name: 'Delivery' })).toBeVisible();
  await expect.poll(isRinging).toBe(false);
  await page.goBack();
  await expect(delivery).toHaveText('Delivery');
});

test('a notice leads to what it tells of, also on the page that is open', async ({ page }) => {
  await openAs(page, 'demo', { path: 'clientes' });
  const debtors = page.getByRole('button', { name: 'Clientes Devedores' });
  // The second time the address stays the same.
  for (const _ of ['first', 'second']) {
    await page.getByRole('button', { name: 'Notificações' }).click();
    await page.getByRole('button', { name: 'VENCIDO' }).first().click();
    await expect(debtors).toHaveAttribute('aria-pressed', 'true');
    await debtors.click();
    await expect(debtors).toHaveAttribute('aria-pressed', 'false');
  }
});

test('nothing leads to a screen that stays closed', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  const rights = { menus: ['Vender'], permissoes: ['vendas:criar'] };
  await page.route('**/api/auth/menus', (route) => route.fulfill({ json: rights }));
  await openAs(page, 'caixa');
  await expect(page.getByText(/produto\(s\) com estoque baixo/)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Ver itens' })).toHaveCount(0);

  await page.getByRole('button', { name: 'Notificações' }).click();
  const notice = page.getByRole('button', { name: 'VENCIDO' }).first();
  await notice.click();
  await expect(notice.getByRole('img', { name: 'Não lida' })).toHaveCount(0);
  await expect(notice).toBeVisible();
});

test('a phone has a home and a bar with what its user may open', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, 'caixa', { company: mercado });
  await expect(page.getByRole('heading', { name: /^(Bom dia|Boa tarde|Boa noite), Bianca/ })).toBeVisible();
  await expect(page.getByRole('navigation').getByRole('link')).toHaveText(['Inicio', 'Vender']);

  await page.getByRole('button', { name: 'Mais' }).click();
  const sheet = page.getByRole('dialog', { name: 'Mais opcoes' });
  const offered = ['Produtos', 'Comandas', 'Clientes', 'Caixa', 'Busca de Vendas', 'Conta'];
  await expect(sheet.getByRole('link')).toHaveText(offered);
  await page.keyboard.press('Escape');
  await pressWhenFocused(page.getByRole('button', { name: 'Mais' }));
  await sheet.getByRole('link', { name: 'Produtos' }).click();
  await expect(sheet).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Produtos', exact: true })).toBeVisible();

  await page.route('**/api/auth/menus', () => {});
  await page.goto('');
  await expect(page.getByRole('navigation').getByRole('link'), 'until the rights are read').toHaveText([
    'Inicio',
    'Vender',
  ]);
});

test('rights that could not be read are not taken for a refusal, and are asked for again', async ({ page }) => {
  let isFailing = false;
  await page.route('**/api/auth/menus', (route) => (isFailing ? route.fulfill({ status: 429 }) : route.continue()));
  await page.clock.install();
  await openAs(page, 'caixa');
  const failure = page.getByRole('alert').filter({ hasText: 'Não foi possível carregar suas permissões' });

  isFailing = true;
  await page.goto('clientes');
  await expect(failure).toBeVisible();
  await Promise.all([
    page.waitForRequest('**/api/auth/menus'),
    failure.getByRole('button', { name: 'Tentar Novamente' }).click(),
  ]);

  await page.goto('lembretes');
  const menu = page.getByRole('navigation', { name: 'Menu' });
  await expect(menu.locator(failure)).toBeVisible();
  isFailing = false;
  await expect
    .poll(async () => {
      await page.clock.fastForward(10_000);
      return menu.getByRole('link', { name: 'Vender' }).isVisible();
    })
    .toBe(true);
});

test('the row of a page opened by its address is in sight', async ({ page }) => {
  await page.setViewportSize({ width: 1366, height: 480 });
  await openAs(page, 'demo', { path: 'lembretes' });
  await expect(page.getByRole('link', { name: 'Lembretes' })).toBeInViewport({ ratio: 1 });
});
