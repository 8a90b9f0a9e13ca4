import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { bar } from '../../server/demo/empresas.ts';
import { apiAs, apiWithoutLogin } from '../../testing/browser/api.ts';
import { dismissRegisterCheck } from '../../testing/browser/counter.ts';
import { orderSkewers } from '../../testing/browser/delivery-orders.ts';
import { startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

test.slow();

test('of two panels that print by themselves, one prints each accepted order', async ({ ownServer }, { outputDir }) => {
  const printer = await startRecordingPrinter();
  const tickets = (name: string) => {
    const texts = printer.jobs.map((job) => Buffer.from(job, 'hex').toString('latin1'));
    return texts.filter((text) => text.toUpperCase().includes(name.toUpperCase()));
  };
  // A station's first ticket starts the browser that lays it out.
  const expectOneTicket = (name: string) => expect.poll(() => tickets(name), { timeout: 30_000 }).toHaveLength(1);
  const shop = await apiAs('demo', ownServer.address, bar);
  const visitor = apiWithoutLogin(ownServer.address);
  await shop('POST', '/auth/salvar-ultima-empresa', { empresa_id: bar });
  await shop('PATCH', '/empresa/impressao', {
    impressora_delivery_modo_conexao: 'rede',
    impressora_delivery_host: '127.0.0.1',
    impressora_delivery_porta: printer.port,
    impressora_delivery_auto_imprimir: true,
  });
  const hosts = await Promise.all(
    ['balcao', 'caixa'].map(async (station) => {
      const host = await startDesktopHost({ userData: join(outputDir, station), server: ownServer.address });
      await logIn(host.page);
      await dismissRegisterCheck(host.page);
      await host.page.getByRole('link', { name: /^Delivery/ }).click();
      await expect(host.page.getByText('Dona Lourdes').first()).toBeVisible();
      return host;
    }),
  );

  const [first, second] = hosts.map(({ page }) => page) as [Page, Page];
  const choose = async (page: Page, name: string) => {
    await orderCard(page, name).click();
    return page.getByRole('button', { name: 'Aceitar', exact: true });
  };

  await orderSkewers(visitor, 'dinheiro', 'Anselmo');
  for (const page of [first, second]) await (await choose(page, 'Anselmo')).focus();
  const presses = [first, second, first, second].map(({ keyboard }) => keyboard.press('Enter'));
  await Promise.all(presses);
  await expectOneTicket('Anselmo');
  for (const page of [first, second]) await page.keyboard.press('Escape');

  await doubleClick(first.getByRole('button', { name: 'Imprimir' }));
  const sent = first.getByText('Impressao enviada');
  await expect(sent).toBeVisible({ timeout: 30_000 });
  const next = await first.getByRole('button', { name: 'Iniciar preparo' }).boundingBox();
  await expect.poll(async () => (await sent.boundingBox())?.y, 'below the next step').toBeGreaterThan(Number(next?.y));
  expect(tickets('Anselmo')).toHaveLength(2);

  // The server accepts the order, and its answer gets lost: the order itself tells.
  await orderSkewers(visitor, 'dinheiro', 'Benedita');
  ownServer.loseAnswers(/aceitar$/);
  await (await choose(first, 'Benedita')).click();
  await expect(first.getByRole('dialog', { name: 'Pedido Aceito!' })).toBeVisible();
  await expectOneTicket('Benedita');
  ownServer.loseAnswers(null);

  const settings = await shop<object>('GET', '/delivery/configuracoes');
  await shop('PUT', '/delivery/configuracoes', { ...settings, taxa_entrega_fixa: 0, aceite_automatico: true });
  await orderSkewers(visitor, 'dinheiro', 'Custódio');
  await expectOneTicket('Cust');
  expect(printer.jobs).toHaveLength(4);

  await Promise.all(hosts.map(({ kill }) => kill()));
  printer.close();
});

const orderCard = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^#.*${name}`) });
