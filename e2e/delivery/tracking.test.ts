import { bar } from '../../server/demo/empresas.ts';
import type { PublicDeliveryOrder } from '../../src/renderer/delivery/storefront/api/public-order-record.ts';
import { apiAs, apiWithoutLogin } from '../../testing/browser/api.ts';
import { orderSkewers } from '../../testing/browser/delivery-orders.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';

test.use({ viewport: { width: 360, height: 740 } });

test('the page follows an order step by step, also in another browser, and rests at the end', async ({
  page,
  browser,
  server,
}) => {
  const [visitor, shop] = [apiWithoutLogin(server), await apiAs('demo', server, bar)];
  const { id, tracking_token, tracking_code } = await orderSkewers(visitor, 'dinheiro');
  let reads = 0;
  page.on('request', (request) => {
    if (request.url().includes('/delivery/publico/pedidos/')) reads++;
  });
  await page.clock.install();
  const opened = page.waitForEvent('websocket', (socket) => socket.url().includes('/delivery/ws/publico'));
  await page.goto(`${server}/sistema/delivery/rastreamento/${id}/tamarindo?token=${tracking_token}`);
  const socket = await opened;
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
  expect(page.url()).not.toContain(String(tracking_token));

  await shop('POST', `/delivery/pedidos/${id}/aceitar`);
  // Sooner than the page would ask by itself.
  await expect(page.getByText('Seu pedido está sendo preparado')).toBeVisible({ timeout: 10_000 });
  await shop('PATCH', `/delivery/pedidos/${id}/status`, { novo_status: 'preparando' });
  await shop('PATCH', `/delivery/pedidos/${id}/status`, { novo_status: 'saiu_entrega' });
  await expect(page.getByText('Pode ir buscar na loja.')).toBeVisible();

  const phone = await browser.newPage();
  await phone.goto(`${server}/sistema/delivery/rastreamento/${tracking_code}`);
  await expect(phone.getByText('Pode ir buscar na loja.')).toBeVisible();

  const closed = socket.waitForEvent('close');
  await shop('POST', '/caixa/abertura', { valor: 100 });
  await shop('PATCH', `/delivery/pedidos/${id}/status`, { novo_status: 'entregue' });
  await expect(page.getByRole('link', { name: 'Pedir de novo' })).toBeVisible();
  await closed;
  const readsAtTheEnd = reads;
  await page.clock.runFor(60_000);
  expect(reads).toBe(readsAtTheEnd);
  await phone.close();
});

test('who has paid reads why the shop refused, and that the money comes back', async ({ page, server }) => {
  const [visitor, shop] = [apiWithoutLogin(server), await apiAs('demo', server, bar)];
  const { id, tracking_token, tracking_code } = await orderSkewers(visitor, 'pix_online');
  await page.goto(`${server}/sistema/delivery/rastreamento/${tracking_code}`);
  await expect(page.getByText('Aguardando o pagamento')).toBeVisible();

  const path = `/delivery/publico/pedidos/${id}/tamarindo`;
  await visitor('POST', `${path}/confirmar-pagamento-sandbox?tracking_token=${tracking_token}`, {});
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
  await shop('POST', `/delivery/pedidos/${id}/recusar`, { motivo_recusa: 'Acabou o gás' });
  await expect(page.getByRole('alert')).toContainText(/Motivo: Acabou o gás.*o valor é devolvido/);
  expect((await visitor<PublicDeliveryOrder>('GET', `${path}?tracking_token=${tracking_token}`)).status).toBe(
    'recusado',
  );
});
