import type { Page } from '@playwright/test';
import { bar } from '../../server/demo/empresas.ts';
import type { Comanda } from '../../src/renderer/comandas/comanda-record.ts';
import type { PreparationItem } from '../../src/renderer/comandas/preparo-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { barLine } from '../../testing/browser/bar-orders.ts';
import { centreOf } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { expectInside, openAs } from '../../testing/browser/log-in.ts';

async function openBoard(page: Page, server: string) {
  await openAs(page, 'demo', { company: bar, path: 'comandas', registerOpen: true });
  await page.getByRole('link', { name: /^Cozinha/ }).click();
  await page.getByRole('article').first().waitFor();
  const api = await apiAs(page, server);
  const { id } = await api<Comanda>('POST', '/comandas', { cliente_nome: 'Dalva' });
  return {
    api,
    order: (...itens: object[]) => api('POST', `/comandas/${id}/itens/lote`, { itens }),
    lineStatuses: async () => (await api<Comanda>('GET', `/comandas/${id}`)).itens?.map(({ status }) => status),
    cardsIn: (name: string) => page.getByRole('region', { name }).getByRole('article').filter({ hasText: 'Dalva' }),
  };
}

test('an order crosses the board unit by unit, and its comanda follows', async ({ page, server }) => {
  const { order, cardsIn, lineStatuses } = await openBoard(page, server);
  await order(barLine('Espeto de Carne', 3, { observacoes: 'mal passado' }));
  await expect(cardsIn('Pendentes')).toContainText(/3Espeto de Carne.*Observação: mal passado/);

  // The first click of a double click takes effect while the button is down for the second one.
  const { x, y } = await centreOf(cardsIn('Pendentes').getByRole('button', { name: 'Iniciar 1' }));
  await page.mouse.click(x, y);
  await page.mouse.down({ clickCount: 2 });
  await expect(cardsIn('Pendentes')).toContainText('2Espeto de Carne');
  await page.mouse.up({ clickCount: 2 });
  await expect(cardsIn('Preparando')).toContainText('1Espeto de Carne');
  await expect(cardsIn('Pendentes')).toContainText('2Espeto de Carne');
  expect(await lineStatuses()).toEqual(['preparando']);

  await cardsIn('Pendentes').getByRole('button', { name: 'Todas' }).click();
  await cardsIn('Preparando').filter({ hasText: '3Espeto' }).getByRole('button', { name: 'Todas' }).click();
  await cardsIn('Prontos').filter({ hasText: '3Espeto' }).getByRole('button', { name: 'Todas' }).click();
  await expect.poll(lineStatuses).toEqual(['entregue']);
  await page.getByRole('radio', { name: 'Histórico' }).click();
  await expect(cardsIn('Entregues')).toContainText('3Espeto de Carne');
  await page.getByRole('link', { name: 'Voltar' }).click();
  await expectInside(page);
});

test('a press takes the dish that it was aimed at, though that has moved up meanwhile', async ({ page, server }) => {
  await page.setViewportSize({ width: 1280, height: 1000 });
  const { api, order, cardsIn } = await openBoard(page, server);
  await api('POST', '/itens-preparo/finalizar-todos');
  await order(barLine('Espeto de Carne'), barLine('Isca de Peixe'), barLine('Bolinho de Mandioca'));
  const waiting = cardsIn('Pendentes');
  await expect(waiting).toHaveText([/Espeto/, /Isca/, /Bolinho/]);
  const top = await centreOf(waiting.getByRole('button', { name: 'Iniciar' }).nth(0));
  const second = await centreOf(waiting.getByRole('button', { name: 'Iniciar' }).nth(1));

  const hand = await page.context().newCDPSession(page);
  // Until the cards have stood there as long as a hand needs.
  await page.waitForTimeout(500);
  await page.mouse.click(top.x, top.y);
  const timestamp = Date.now() / 1000;
  await waiting.getByText('Espeto de Carne').waitFor({ state: 'detached' });
  for (const type of ['mousePressed', 'mouseReleased'] as const) {
    await hand.send('Input.dispatchMouseEvent', { type, ...second, timestamp, button: 'left', clickCount: 1 });
  }
  await expect(waiting).toHaveText([/Bolinho/]);
  await page.mouse.click(top.x, top.y);
  await expect(waiting).toHaveCount(0);
});

test('whoever cancels a dish reads that it is being made, and it stands in the history', async ({ page, server }) => {
  const { order, cardsIn } = await openBoard(page, server);
  await order(barLine('Espeto de Carne'));
  await cardsIn('Pendentes').getByRole('button', { name: 'Iniciar' }).click();
  await expect(cardsIn('Preparando')).toBeVisible();
  await page.getByRole('link', { name: 'Voltar' }).click();
  await page.getByRole('link', { name: 'Comandas' }).click();
  await page.getByRole('radio', { name: /^Comanda/ }).click();
  await page.getByRole('list', { name: 'Comandas' }).getByRole('button', { name: /Dalva/ }).click();
  await page.getByRole('button', { name: 'Cancelar item' }).click();
  await page.getByLabel('Motivo do cancelamento').fill('Desistiu');
  await page.getByRole('button', { name: 'Confirmar cancelamento' }).click();
  await expect(page.getByText('em preparo sem esta mudança: 1x Espeto de Carne.')).toBeVisible();
  await page.getByRole('button', { name: 'Voltar' }).click();
  await page.getByRole('link', { name: /^Cozinha/ }).click();
  await page.getByRole('radio', { name: 'Histórico' }).click();
  await expect(cardsIn('Cancelados')).toContainText('Espeto de Carne');
});

test("the bar finishes the queue that it was asked about, and leaves the kitchen's alone", async ({ page, server }) => {
  const { api, order, cardsIn } = await openBoard(page, server);
  await page.getByRole('button', { name: 'Configurações' }).click();
  await page.getByRole('radio', { name: /^Por pedido/ }).click();
  await page.getByRole('switch', { name: /Auto preparo bar/ }).click();
  await page.getByRole('button', { name: 'Salvar configurações' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await order(barLine('Isca de Peixe'), barLine('Bolinho de Mandioca'), barLine('Suco de Caju'));
  await expect(cardsIn('Pendentes')).toContainText(/Isca de Peixe.*Bolinho de Mandioca.*Iniciar pedido/);
  await expect(cardsIn('Preparando')).toContainText('Suco de Caju');

  await page.getByRole('radio', { name: 'Bar' }).click();
  await page.reload();
  await expect(cardsIn('Preparando')).toBeVisible();
  await page.getByRole('button', { name: 'Finalizar todos' }).click();
  await order(barLine('Chope 300 ml'));
  await expect(
    page.getByRole('article', { includeHidden: true }).filter({ hasText: /Chope 300 ml.*Dalva/ }),
  ).toBeAttached();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Finalizar todos' }).click();
  await expect(page.getByText('Fila finalizada')).toBeVisible();
  await expect(page.getByRole('article')).toHaveText([/Chope 300 ml.*Dalva/]);
  const left = await api<PreparationItem[]>('GET', '/itens-preparo?board=true');
  expect(left.map(({ destino }) => destino)).toContain('cozinha');
});
