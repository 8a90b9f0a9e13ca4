import type { Page, WebSocketRoute } from '@playwright/test';
import { bar } from '../../server/demo/empresas.ts';
import type { PreparationItem } from '../../src/renderer/comandas/preparo-record.ts';
import type { DeliveryOrder } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import type { PublicDeliveryOrder } from '../../src/renderer/delivery/storefront/api/public-order-record.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs, apiWithoutLogin } from '../../testing/browser/api.ts';
import { orderSkewers } from '../../testing/browser/delivery-orders.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const card = (page: Page, numero: number) => page.getByRole('button', { name: new RegExp(`^#${numero}\\b`) });

async function openPanel(page: Page, server: string) {
  await openAs(page, 'demo', { company: bar, path: 'comandas' });
  await page.goto('delivery');
  await expect(page.getByText('Dona Lourdes').first()).toBeVisible();
  return { shop: await apiAs(page, server), visitor: apiWithoutLogin(server) };
}

for (const [screen, viewport] of [
  ['beside the list', { width: 1366, height: 768 }],
  ['in the sheet of a phone', { width: 360, height: 740 }],
] as const) {
  test(`an order goes from its ringing to its sale, ${screen}`, async ({ page, server }) => {
    await page.setViewportSize(viewport);
    const { shop, visitor } = await openPanel(page, server);
    const { id, numero_pedido, tracking_token } = await orderSkewers(visitor);
    const ringing = card(page, numero_pedido).getByTitle('Som tocando — clique para silenciar');
    // Sooner than the panel would ask by itself.
    await expect(ringing).toBeVisible({ timeout: 4000 });
    await card(page, numero_pedido).click();
    await expect(ringing).toBeHidden();

    const take = async (step: string, done: string) => {
      await doubleClick(button(page, step));
      await expect(page.getByRole('dialog', { name: done })).toContainText(`Pedido #${numero_pedido}`);
      await page.keyboard.press('Enter');
    };
    await take('Aceitar', 'Pedido Aceito!');
    const dishes = () => shop<PreparationItem[]>('GET', `/itens-preparo?delivery_pedido_id=${id}`);
    expect(await dishes()).toMatchObject([{ descricao: 'Espeto de Carne', quantidade: 2, status_preparo: 'pendente' }]);
    await take('Iniciar preparo', 'Pedido Em Preparo');
    await take('Pronto para Retirada', 'Pedido Saiu para Entrega');

    await button(page, 'Retirado').click();
    await button(page, 'Abrir caixa').click();
    await page.getByLabel('Valor inicial em caixa').press('Enter');
    await expect(page.getByRole('dialog', { name: 'Pedido Entregue' })).toBeVisible();
    const [sale] = await shop<VendaBusca[]>('GET', '/vendas/search');
    expect(sale).toMatchObject({ origemVenda: 'delivery', valorTotal: 28, nomeConsumidor: 'Lia Prado' });
    const path = `/delivery/publico/pedidos/${id}/tamarindo?tracking_token=${tracking_token}`;
    expect((await visitor<PublicDeliveryOrder>('GET', path)).status).toBe('entregue');
  });
}

test('the order that was on the screen is refused, although another comes meanwhile', async ({ page, server }) => {
  const { shop, visitor } = await openPanel(page, server);
  // With an order of another day chosen, this day shows its first one, and goes on to when a newer one comes.
  await button(page, 'Dia anterior').click();
  await page.getByRole('button', { name: /Caio Bernardes/ }).click();
  await button(page, 'Próximo dia').click();
  const shown = page.getByRole('region', { name: /^Pedido #/ });
  await expect(shown).not.toContainText('Caio');
  const first = String(await shown.getAttribute('aria-label'));
  const paid = await orderSkewers(visitor, 'dinheiro', 'Ana Paula', { observacao: 'Sem sal.\n'.repeat(20) });
  await expect(card(page, paid.numero_pedido)).toBeVisible();
  await expect(shown).toHaveAccessibleName(first);

  await card(page, paid.numero_pedido).click();
  await expect(shown.getByText('Espeto de Carne')).toBeInViewport();
  await button(page, 'Aceitar').click();
  await expect(page.getByRole('dialog', { name: 'Pedido Aceito!' })).toBeVisible();
  await page.keyboard.press('Enter');

  await button(page, 'Cancelar').click();
  await expect(page.getByLabel('Motivo da recusa:')).toBeFocused();
  await page.keyboard.type('  ');
  await expect(button(page, 'Recusar')).toBeDisabled();
  const later = await orderSkewers(visitor, 'dinheiro', 'Beto');
  await expect(page.getByText('Beto').first()).toBeVisible();
  await page.keyboard.type('Acabou o carvão');
  await page.keyboard.press('Escape');
  await button(page, 'Recusar').click();
  await expect(page.getByRole('dialog', { name: 'Pedido Recusado!' })).toContainText(`#${paid.numero_pedido}`);

  const statusOf = async (id: string) => (await shop<DeliveryOrder>('GET', `/delivery/pedidos/${id}`)).status;
  expect([await statusOf(paid.id), await statusOf(later.id)]).toEqual(['recusado', 'novo']);
  expect(await shop('GET', `/itens-preparo?delivery_pedido_id=${paid.id}`)).toMatchObject([
    { status_preparo: 'cancelado' },
  ]);
});

test('an order rings also when the live channel could not tell of it', async ({ page, server }) => {
  const channels: WebSocketRoute[] = [];
  let isDown = false;
  await page.routeWebSocket(/delivery\/ws/, (channel) => {
    if (isDown) return void channel.close();
    channel.connectToServer();
    channels.unshift(channel);
  });
  const { visitor } = await openPanel(page, server);
  isDown = true;
  await channels[0]?.close();
  const listed = await orderSkewers(visitor);
  const ringing = card(page, listed.numero_pedido).getByTitle('Som tocando — clique para silenciar');
  await expect(ringing).toBeVisible();
  await card(page, listed.numero_pedido).click();
  await expect(ringing).toBeHidden();

  // On another screen no list is read before the channel is back.
  await page.getByRole('link', { name: 'Voltar' }).click();
  const menu = page.getByRole('link', { name: /^Delivery/, includeHidden: true });
  const waiting = Number((await menu.innerText()).replace(/\D/g, ''));
  await orderSkewers(visitor, 'dinheiro', 'Beto');
  isDown = false;
  await expect(menu).toHaveText(`Delivery${waiting + 1}`);
});

test('a panel that opened by itself tells that its orders are not heard', async ({ page, server }) => {
  // Browsers refuse sounds until the first touch, but take each call of a test for one.
  await page.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = () => Promise.reject(new DOMException('', 'NotAllowedError'));
    const allow = () => Object.assign(HTMLMediaElement.prototype, { play });
    for (const event of ['click', 'keydown']) addEventListener(event, allow, { capture: true });
  });
  await openPanel(page, server);
  const message = page.getByText('Toque nesta página para ouvir os pedidos novos.');
  // It lies over an order's buttons, and takes the click in their place.
  await message.click();
  await expect(message).toBeHidden();

  await page.reload();
  await expect(message).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(message).toBeHidden();
});

test('what waits rings and counts after a reload, and is one press away from another day', async ({ page, server }) => {
  const { visitor } = await openPanel(page, server);
  await button(page, 'Dia anterior').click();
  const { numero_pedido } = await orderSkewers(visitor);
  await page.getByRole('button', { name: /fora desta lista/ }).click();
  await expect(card(page, numero_pedido)).toBeVisible();

  await page.goto('lembretes');
  await expect(page.getByRole('link', { name: /^Delivery/ })).toHaveText(/^Delivery[1-9]/);
  await page.getByRole('link', { name: /^Delivery/ }).click();
  await expect(card(page, numero_pedido)).toBeVisible();
  await expect(card(page, numero_pedido).getByTitle('Som tocando — clique para silenciar')).toBeHidden();
});

test('a press that was meant for a step which another screen has just taken does not take the next one', async ({
  page,
  server,
}) => {
  const { shop, visitor } = await openPanel(page, server);
  const { id, numero_pedido } = await orderSkewers(visitor);
  await card(page, numero_pedido).click();
  await button(page, 'Aceitar').evaluate((pressed: HTMLElement) => {
    new MutationObserver(() => pressed.click()).observe(pressed, { childList: true });
  });
  await shop('POST', `/delivery/pedidos/${id}/aceitar`);
  await expect(button(page, 'Iniciar preparo')).toBeVisible();
  // The time in which a press that counts would have moved the order.
  await page.waitForTimeout(1000);
  expect((await shop<DeliveryOrder>('GET', `/delivery/pedidos/${id}`)).status).toBe('aceito');
});

test('without the server the list stays and says so, and catches up by itself', async ({ page, server }) => {
  const { visitor } = await openPanel(page, server);
  await page.route('**/api/delivery/**', (route) => route.abort());
  await expect(page.getByText('Falha ao atualizar')).toBeVisible();
  await expect(page.getByText('Dona Lourdes').first()).toBeVisible();
  await button(page, 'Aceitar').click();
  await expect(page.getByRole('dialog', { name: 'Erro ao Aceitar' })).toContainText(
    'Confira o status do pedido antes de tentar de novo. Se ele já estiver aceito, imprima-o por aqui.',
  );
  await page.keyboard.press('Escape');
  // The three days before are known: their orders may still wait.
  for (let day = 0; day < 4; day++) await button(page, 'Dia anterior').click();
  await expect(page.getByText('Não foi possível carregar os pedidos')).toBeVisible();
  for (let day = 0; day < 4; day++) await button(page, 'Próximo dia').click();

  const { numero_pedido } = await orderSkewers(visitor);
  await page.unroute('**/api/delivery/**');
  await expect(card(page, numero_pedido)).toBeVisible();
  await expect(page.getByText('Falha ao atualizar')).toBeHidden();
});
