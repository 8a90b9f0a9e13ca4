import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { mercado } from '../../server/demo/empresas.ts';
import type { MovimentoCreditoCliente } from '../../src/renderer/customers/cliente-record.ts';
import type { ConexaoWhatsapp } from '../../src/renderer/settings/whatsapp/integracao-whatsapp-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { pressWhenFocused, scan, wakeCounter } from '../../testing/browser/counter.ts';
import { choosePayment, pickCustomer, rice } from '../../testing/browser/counter-flows.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const card = (page: Page, name: string) => page.getByRole('article', { name });
const loaded = (page: Page) => page.getByRole('dialog', { name: 'Crédito adicionado com sucesso!' });
const movements = (page: Page) => page.getByRole('dialog', { name: 'Histórico de Crédito' }).getByRole('listitem');

test('credit is loaded into a closed register, sent over WhatsApp, spent and withdrawn', async ({ page, server }) => {
  const api = await apiAs('demo', server);
  const { conexao } = await api<ConexaoWhatsapp>('GET', '/integracao-whatsapp/status');
  await api('POST', `/integracao-whatsapp/${conexao?.id_conexao}/desconectar`);
  await openAs(page, 'demo', { path: 'clientes' });

  await fillCredit(page, 'Caio Fontana', 'Entrada', '0');
  await button(page, 'Carregar Crédito').click();
  await expect(page.getByRole('dialog')).toContainText('O valor deve ser maior que zero.');
  await page.getByLabel('Valor do Crédito').fill('5000');
  await doubleClick(button(page, 'Carregar Crédito'));
  await pressWhenFocused(button(page, 'Abrir caixa'));
  await expect(page.getByLabel('Valor inicial em caixa')).toBeFocused();
  await page.keyboard.type('10000\n');
  await expect(loaded(page)).toContainText(/Valor adicionado.*50,00.*Saldo atual.*50,00/);

  await button(page, 'Enviar WhatsApp').click();
  await button(page, 'Conectar WhatsApp').click();
  await expect(page.getByRole('img', { name: 'QR Code' })).toBeVisible();
  await expect(page.getByLabel('Mensagem')).toHaveValue(/^Olá, Caio Fontana! .* R\$ 50,00\.$/);
  await page.getByLabel('Mensagem').fill(' Obrigado! ');
  const sending = page.waitForRequest('**/enviar-whatsapp-credito');
  await doubleClick(button(page, 'Enviar'));
  expect((await sending).postDataJSON()).toEqual({
    offline_id: expect.any(String),
    mensagem: 'Obrigado!',
    html: expect.stringMatching(/Cartao Debito.*SALDO ANTERIOR\D*0,00.*SALDO ATUAL\D*50,00/s),
  });
  await expect(page.getByText('O recibo e o PDF foram entregues para Caio Fontana.')).toBeVisible();
  await page.keyboard.press('Escape');
  await button(page, 'Fechar (Esc)').click();

  await page.getByRole('link', { name: 'Vender' }).click();
  await wakeCounter(page);
  await scan(page, rice);
  await page.keyboard.press('F10');
  await pickCustomer(page, 'Caio');
  await choosePayment(page, 'Crédito do cliente');
  const sale = page.waitForResponse('**/api/vendas');
  await button(page, 'Finalizar (F2)').click();
  await sale;

  await page.goto('clientes');
  await fillCredit(page, 'Caio Fontana', 'Saída', '2211');
  await button(page, 'Retirar Crédito').click();
  await expect(page.getByText('Saldo insuficiente')).toBeVisible();
  await page.getByLabel('Valor a Retirar').fill('2210');
  await button(page, 'Retirar Crédito').click();
  await expect(card(page, 'Caio Fontana')).toContainText(/CréditoR\$\s0,00/);

  await card(page, 'Caio Fontana').getByRole('button', { name: 'Hist. Crédito' }).click();
  await expect(movements(page)).toHaveText([
    /Saída.*- R\$\s22,10/,
    /Gastou.*- R\$\s27,90/,
    /Entrada.*Forma de pagamento: Cartão de débito\+ R\$\s50,00/,
  ]);
  await button(page, 'Ver Detalhes da Venda').click();
  await expect(page.getByRole('dialog').last()).toContainText('Arroz');

  await page.goto('caixa/fechamento');
  await expect(page.getByRole('main')).toContainText(/Cargas de Crédito\s*R\$\s27,90/);
});

test('a load and a withdrawal whose answers are lost are booked once, and the receipt adds up', async ({ page }) => {
  await openAs(page, 'demo', { path: 'clientes', registerOpen: true });
  await page.route('**/credit', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await fillCredit(page, 'Débora Salles', 'Entrada', '1000');
  await button(page, 'Carregar Crédito').click();
  await expect(page.getByText('Falha ao salvar a movimentação. Tente novamente.')).toBeVisible();
  await expect(page.getByRole('dialog')).toContainText('55,00');
  await button(page, 'Carregar Crédito').click();

  await button(page, 'Enviar WhatsApp').click();
  const sending = page.waitForRequest('**/enviar-whatsapp-credito');
  await button(page, 'Enviar').click();
  expect((await sending).postDataJSON().html).toMatch(/SALDO ANTERIOR\D*45,00.*SALDO ATUAL\D*55,00/s);
  await page.keyboard.press('Escape');
  await button(page, 'Fechar (Esc)').click();

  await page.route('**/credit/debit', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await fillCredit(page, 'Débora Salles', 'Saída', '5500');
  await button(page, 'Retirar Crédito').click();
  await expect(page.getByRole('dialog')).toContainText(/Saldo Atual\s*R\$\s0,00/);
  await button(page, 'Retirar Crédito').click();
  await expect(page.getByText('Crédito retirado')).toBeVisible();
});

test('the desktop edition remembers a withdrawal, and loads credit without the server', async ({ ownServer }, info) => {
  test.slow();
  const api = await apiAs('demo', ownServer.address);
  const printer = await startRecordingPrinter();
  await api('PATCH', '/empresa/impressao', { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port });
  await api('POST', '/caixa/abertura', { valor: 100 });
  const { page, kill } = await startDesktopHost({ userData: join(info.outputDir, 'user'), server: ownServer.address });
  await logIn(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await wakeCounter(page);
  await page.getByRole('link', { name: 'Clientes' }).click();
  await fillCredit(page, 'Débora Salles', 'Saída', '1500');
  await button(page, 'Retirar Crédito').click();
  await expect(card(page, 'Débora Salles')).toContainText('30,00');

  await ownServer.stop();
  await expect(page.getByText('Offline', { exact: true })).toBeVisible({ timeout: 20_000 });
  await expect(card(page, 'Débora Salles').getByRole('button', { name: 'Mandar mensagem Off' })).toBeDisabled();
  await fillCredit(page, 'Débora Salles', 'Saída', '2000');
  await button(page, 'Retirar Crédito').click();
  await expect(page.getByText('Retirar crédito fica disponível apenas com conexão ao servidor.')).toBeVisible();
  await page.getByRole('radio', { name: 'Entrada' }).click();
  await button(page, 'Carregar Crédito').click();
  await button(page, 'Imprimir recibo (Enter)').click();
  await expectPrinted(printer, /SALDO ANTERIOR\D*30,00.*SALDO ATUAL\D*50,00/s);
  await button(page, 'Enviar WhatsApp').click();
  await expect(page.getByText('O envio por WhatsApp fica disponível apenas com conexão')).toBeVisible();
  await page.keyboard.press('Escape');
  await card(page, 'Débora Salles').getByRole('button', { name: 'Hist. Crédito' }).click();
  await expect(movements(page)).toContainText([/Entrada.*20,00/, /Saída.*15,00/]);

  await ownServer.restart();
  await page.reload();
  const path = `/clientes/${demoId('cliente', `${mercado} Débora Salles`)}/credit/movements`;
  const booked = async () => (await api<MovimentoCreditoCliente[]>('GET', path)).map(({ valor }) => valor);
  await expect.poll(booked, { timeout: 30_000 }).toEqual([20, 15]);
  await expect(card(page, 'Débora Salles')).toContainText('50,00');
  await kill();
  printer.close();
});

async function fillCredit(page: Page, name: string, type: 'Entrada' | 'Saída', digits: string) {
  await card(page, name).getByRole('button', { name: 'Adicionar crédito' }).click();
  await page.getByRole('radio', { name: type }).click();
  await page.getByLabel(/^Valor /).fill(digits);
  await page.getByLabel(/^Forma de /).click();
  await page.getByRole('option', { name: 'Cartão de Débito' }).click();
}
