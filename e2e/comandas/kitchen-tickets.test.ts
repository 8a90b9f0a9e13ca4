import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { bar } from '../../server/demo/empresas.ts';
import type { Comanda } from '../../src/renderer/comandas/comanda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { barLine } from '../../testing/browser/bar-orders.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { expectInside, logIn } from '../../testing/browser/log-in.ts';
import { addToOrder, button, openTable, pickProduct, sendButton } from '../../testing/browser/ordering.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

test.slow();

test('each ticket comes out once: in every mode, with the board open too, and across a restart', async ({ server }, {
  outputDir,
}) => {
  const { page, phone, printer, close } = await startStation(server, outputDir);
  const { id } = await phone<Comanda>('POST', '/comandas', { cliente_nome: 'Dalva' });

  const printed = () =>
    printer.jobs
      .map((job) =>
        Buffer.from(job, 'hex')
          .toString('latin1')
          .match(/ISCA|BOLINHO|PICADINHO/gi)
          ?.join('+')
          .toUpperCase(),
      )
      .toSorted();
  const due: string[] = [];
  async function expectTickets(...tickets: string[]) {
    due.push(...tickets);
    // They come out one after the other, the first one once the host has started the browser that turns pages into text.
    await expect.poll(printed, { timeout: 30_000 }).toEqual(due.toSorted());
  }
  async function orderIn(modo_impressao_pedido: string) {
    await phone('PUT', '/itens-preparo/configuracoes', { modo_impressao_pedido });
    const itens = [barLine('Isca de Peixe', 2), barLine('Bolinho de Mandioca'), barLine('Picadinho da Casa')];
    await phone('POST', `/comandas/${id}/itens/lote`, { itens });
  }

  await restart(page);
  await orderIn('por_pedido');
  await expectTickets('ISCA+BOLINHO+PICADINHO');

  await page.getByRole('link', { name: /^Cozinha/ }).click();
  await expect(page.getByRole('article')).toHaveCount(1);
  await orderIn('por_pedido');
  await expectTickets('ISCA+BOLINHO+PICADINHO');
  await orderIn('por_categoria');
  await expectTickets('ISCA+BOLINHO', 'PICADINHO');
  await orderIn('por_produto');
  await expectTickets('ISCA', 'BOLINHO', 'PICADINHO');

  // What is ordered while the program is closed is all that the restart prints.
  await page.getByRole('link', { name: 'Voltar' }).click();
  await restart(page, () => phone('POST', `/comandas/${id}/itens`, barLine('Picadinho da Casa', 2.4)));
  await expectTickets('PICADINHO');
  await phone('POST', `/comandas/${id}/itens`, barLine('Isca de Peixe', 3));
  await expectTickets('ISCA');
  await close();
});

test('tickets that found the printer off come out when it is back', async ({ server }, { outputDir }) => {
  const { page, phone, printer, close } = await startStation(server, outputDir);
  await restart(page);
  printer.close();
  const { id } = await phone<Comanda>('POST', '/comandas', {});
  await phone('POST', `/comandas/${id}/itens/lote`, {
    itens: [barLine('Isca de Peixe'), barLine('Picadinho da Casa')],
  });
  await expect(page.getByText('Erro ao imprimir')).toBeVisible({ timeout: 30_000 });

  const switchedOn = await startRecordingPrinter(undefined, printer.port);
  await expect.poll(() => switchedOn.jobs.length, { timeout: 30_000 }).toBe(2);
  await close().then(switchedOn.close);
});

test('without the server an order gets its ticket and moves on the board; its replay prints no second one', async ({
  ownServer,
}, { outputDir }) => {
  const { page, phone, printer, close } = await startStation(ownServer.address, outputDir);
  await restart(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await page.getByRole('link', { name: 'Comandas' }).click();
  await ownServer.stop();
  await expect(page.getByText('Offline', { exact: true })).toBeVisible({ timeout: 20_000 });

  await openTable(page, 'Salão 3');
  await button(page, 'Abrir comanda').click();
  await button(page, 'Adicionar Produto').click();
  await pickProduct(page, 'Isca de Peixe');
  await page.getByLabel('Observação').fill('sem sal');
  await addToOrder(page);
  await sendButton(page).click();
  await expectPrinted(printer, /Isca de Peixe.*sem sal/i);
  async function changeQuantity(quantity: string) {
    await page.getByRole('list', { name: 'Itens da comanda' }).getByRole('button', { name: 'Editar' }).last().click();
    await page.getByLabel('Quantidade').fill(quantity);
    await page.keyboard.press('Enter');
  }
  await changeQuantity('3');
  await expect.poll(() => printer.jobs).toHaveLength(2);
  await changeQuantity('2');
  await expect(page.getByText('Já impresso ou em preparo sem esta mudança: 3x Isca de Peixe.')).toBeVisible();

  await page.getByRole('link', { name: /Cozinha/, includeHidden: true }).dispatchEvent('click');
  await expect(page.getByText('Sem internet — a fila da cozinha')).toBeVisible();
  const ordered = page.getByRole('article').filter({ hasText: 'sem sal' }).first();
  await ordered.getByRole('button', { name: 'Iniciar' }).click();
  await expect(page.getByRole('region', { name: 'Preparando' })).toContainText('sem sal');

  await ownServer.restart();
  const [{ id }] = await phone<[Comanda]>('GET', `/comandas?status=aberta&mesa_id=${demoId('mesa', '3')}`);
  const lastLine = async () => (await phone<Comanda>('GET', `/comandas/${id}`)).itens?.at(-1);
  await expect.poll(lastLine, { timeout: 30_000 }).toMatchObject({ observacoes: 'sem sal', status: 'preparando' });
  await page.getByRole('link', { name: 'Voltar' }).click();
  await restart(page);
  await phone('POST', `/comandas/${id}/itens`, barLine('Bolinho de Mandioca'));
  await expectPrinted(printer, /Bolinho/i);
  expect(printer.jobs).toHaveLength(3);
  await close();
});

/** The desktop edition at the bar, whose kitchen has an empty queue and a printer that prints by itself. */
async function startStation(server: string, outputDir: string) {
  const printer = await startRecordingPrinter();
  await (await apiAs('demo', server))('POST', '/auth/salvar-ultima-empresa', { empresa_id: bar });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server });
  await logIn(page);
  const phone = await apiAs(page, server);
  await phone('POST', '/caixa/abertura', { valor: 100 });
  await phone('POST', '/itens-preparo/finalizar-todos');
  await phone('PATCH', '/empresa/impressao', {
    impressora_cozinha_modo_conexao: 'rede',
    impressora_cozinha_host: '127.0.0.1',
    impressora_cozinha_porta: printer.port,
    impressora_cozinha_auto_imprimir: true,
  });
  return { page, phone, printer, close: () => kill().then(printer.close) };
}

async function restart(page: Page, meanwhile?: () => Promise<unknown>): Promise<void> {
  const address = page.url();
  await page.goto('about:blank');
  await meanwhile?.();
  await page.goto(address);
  await expectInside(page);
}
