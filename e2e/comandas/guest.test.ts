import type { Page, WebSocketRoute } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { bar } from '../../server/demo/empresas.ts';
import type { Comanda } from '../../src/renderer/comandas/comanda-record.ts';
import type { PreparationItem } from '../../src/renderer/comandas/preparo-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { goBackWithin } from '../../testing/browser/way-back.ts';

const mesaId = demoId('mesa', '3');

test.use({ viewport: { width: 360, height: 740 } });

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

async function openMarinasComanda(page: Page): Promise<void> {
  await page.getByPlaceholder('0000').fill('4121');
  await button(page, 'Entrar').click();
  await button(page, /Marina/).click();
  await expect(page.getByText('Total da comanda')).toBeVisible();
}

test('a guest gets in by the PIN, orders once, follows the kitchen and sees the comanda close', async ({
  page,
  server,
}) => {
  const staff = await apiAs('demo', server, bar);
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  await page.goto(`${server}/sistema/mesa/${mesaId}`);

  await expect(page.getByPlaceholder('0000')).toBeFocused();
  await page.keyboard.type('1a2b345\n');
  await expect(page.getByText('PIN incorreto. Verifique com o garçom.')).toBeVisible();
  await expect(page.getByPlaceholder('0000')).toHaveValue('');
  await openMarinasComanda(page);

  await button(page, 'Fazer pedido').click();
  await button(page, 'Adicionar Chope 300 ml').dblclick();
  await button(page, 'Adicionar Pizza Meio a Meio').click();
  await button(page, 'Calabresa').click();
  await expect(button(page, 'Adicionar ao carrinho')).toBeDisabled();
  await button(page, 'Carne-seca').click();
  await button(page, /Adicionar ao carrinho · R\$\s58,50/).click();
  // Told by screen readers, as is that the order was sent.
  await expect(page.getByRole('listitem').filter({ hasText: 'Pizza' }).locator('[aria-live]')).toHaveText('1');
  await button(page, /Ver pedido: 3 · R\$\s78,50/).press('Enter');
  // The server takes the first try, whose answer is lost.
  await page.route('**/pedido', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await button(page, 'Confirmar pedido').press('Enter');
  await expect(page.getByText('Não foi possível enviar o pedido. Tente novamente.')).toBeVisible();
  await button(page, 'Confirmar pedido').press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Pedido enviado! Aguarde a preparação.');

  const pizza = page.getByRole('listitem').filter({ hasText: 'Pizza' });
  await expect(pizza).toContainText('Aguardando');
  const units = await staff<PreparationItem[]>('GET', '/itens-preparo');
  const pizzas = units.filter((unit) => unit.origem === 'comanda' && unit.descricao === 'Pizza Meio a Meio');
  expect(pizzas).toMatchObject([{ mesa_numero_snapshot: '3', observacoes: expect.stringContaining('Carne-seca') }]);
  await staff('PATCH', `/itens-preparo/${pizzas[0]?.id}/status`, { status_preparo: 'pronto' });
  await expect(pizza).toContainText('Pronto!');

  await button(page, 'Cardápio').click();
  await staff('PATCH', `/produtos/${demoId('produto', `${bar} Pudim de Leite`)}`, { preco: 17.25 });
  await expect(page.getByRole('listitem').filter({ hasText: 'Pudim' })).toContainText('17,25');

  const path = `/comandas/${pizzas[0]?.comanda_id}`;
  const { total_centavos } = await staff<Comanda>('GET', path);
  expect(total_centavos).toBe(18_400 + 7850);
  await staff('POST', '/comandas', { mesa_id: mesaId, cliente_nome: 'Rita' });
  await staff('POST', '/caixa/abertura', { valor: 0 });
  await staff('POST', `${path}/fechar`, { pagamentos: [{ metodo: 'pix', valor_centavos: total_centavos }] });
  await expect(page.getByText('Sua comanda foi fechada ou mudou de mesa. Fale com o garçom.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Selecione sua comanda' })).toBeVisible();

  expect(
    asked.filter((url) => /private-screens|logged-in-services|\/api\/(?!comandas\/publico|uploads)/.test(url)),
  ).toEqual([]);
});

test.describe('with a finger', () => {
  test.use({ hasTouch: true, isMobile: true });

  test('the back gesture leads from a search to the menu, the comanda and the list, and the order is kept', async ({
    page,
    server,
  }) => {
    await page.goto(`${server}/sistema/mesa/${mesaId}`);
    await openMarinasComanda(page);
    await button(page, 'Cardápio').click();
    await page.getByLabel('Buscar produto').fill('chope');
    await button(page, 'Adicionar Chope 300 ml').click();
    await goBackWithin(page);
    await expect(button(page, 'Adicionar Pudim de Leite')).toBeVisible();
    await goBackWithin(page);
    await expect(page.getByText('Total da comanda')).toBeVisible();
    await page.goBack();
    await expect(button(page, /Marina/)).toBeVisible();

    await page.reload();
    await button(page, /Marina/).click();
    await button(page, /Ver pedido: 1/).click();
    // The answer is lost, and the page is loaded anew before the retry.
    await page.route('**/pedido', (route) => route.fetch().then(() => route.abort()), { times: 1 });
    await button(page, 'Confirmar pedido').click();
    await expect(page.getByText('Não foi possível enviar o pedido. Tente novamente.')).toBeVisible();
    await page.reload();
    await button(page, /Marina/).click();
    await button(page, /Ver pedido: 1/).click();
    await button(page, 'Confirmar pedido').click();
    await expect(page.getByText('Pedido enviado! Aguarde a preparação.')).toBeVisible();
    await expect(page.getByRole('listitem').filter({ hasText: 'Chope 300 ml' })).toHaveCount(1);
  });
});

test('a phone that slept catches up, a reload needs no PIN, and a refused one is asked for again', async ({
  page,
  server,
}) => {
  const staff = await apiAs('demo', server, bar);
  const deafChannels: WebSocketRoute[] = [];
  await page.routeWebSocket(/ws\/publico/, (channel) => deafChannels.push(channel));
  await page.goto(`${server}/sistema/mesa/${mesaId}`);
  await openMarinasComanda(page);

  const [comanda] = await staff<Comanda[]>('GET', `/comandas?status=aberta&mesa_id=${mesaId}`);
  const itens = [{ descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 3000 }];
  await staff('POST', `/comandas/${comanda?.id}/itens/lote`, { itens });
  await deafChannels[0]?.close();
  await expect(page.getByText('Rolha')).toBeVisible();

  await page.reload();
  await expect(button(page, /Marina/)).toBeVisible();
  await page.route('**/publico/mesa/*/comanda/*', (route) =>
    route.continue({ headers: { ...route.request().headers(), 'x-mesa-pin': '0000' } }),
  );
  await button(page, /Marina/).click();
  await expect(page.getByRole('heading', { name: 'Acesso à mesa' })).toBeVisible();
  expect(await page.evaluate((name) => sessionStorage.getItem(name), `mesa-pin-${mesaId}`)).toBeNull();
});
