import { mkdirSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { apiAs } from '../../testing/browser/api.ts';
import {
  openCounter,
  openRegister,
  postedSales,
  pressWhenFocused,
  scan,
  scanKeys,
  searchBox,
  wakeCounter,
} from '../../testing/browser/counter.ts';
import {
  choosePayment,
  declineConsumer,
  lines,
  pickCustomer,
  rice,
  successDialog,
} from '../../testing/browser/counter-flows.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { test as testWithStoppableServer } from '../../testing/browser/stoppable-server.ts';
import { printedText, type RecordingPrinter, startRecordingPrinter } from '../../testing/recording-printer.ts';

test('a typed consumer reaches the sale and its NFC-e, on the second try too', async ({ page, server }) => {
  await openCounter(page);
  await configure(page, server, { '/empresa/tipo-cupom': { tipo_cupom: 'nfce' } });
  const consumers = sentTo(page, /\/consumidor$/);
  const notes = sentTo(page, /nfce\/emitir-agora$/);
  await page.route(
    '**/nfce/emitir-agora',
    (route) => route.fulfill({ status: 422, json: { detalhe: 'NCM inválido' } }),
    { times: 2 },
  );

  await sell(page);
  await pressWhenFocused(button(page, 'Sim, adicionar'), 'Space');
  await expect(page.getByLabel('Nome', { exact: true })).toBeFocused();
  await page.keyboard.type('Padaria Sol');
  await press(page, 'ArrowDown', 'ArrowDown', '9', 'ArrowUp', 'ArrowRight', 'ArrowDown');
  await page.keyboard.type('904108270001669', { delay: 100 });
  // A double press.
  await scanKeys(page, '\n\n');
  await expect(successDialog(page)).toContainText(
    /Padaria Sol.*CNPJ.*90\.410\.827\/0001-66.*Recebido.*50,00.*Troco.*22,10/,
  );

  await page.keyboard.type('nata', { delay: 100 });
  await expect(searchBox(page)).toHaveValue('nata');
  await pressWhenFocused(searchBox(page), 'Escape');
  await expect(successDialog(page)).toContainText('Padaria Sol');
  expect(notes).toEqual([]);
  await press(page, 'n');
  await expect(page.getByRole('alert').filter({ hasText: 'NCM inválido' })).toBeVisible();
  await pressWhenFocused(button(page, 'Tentar Novamente'));
  await expect.poll(() => notes).toHaveLength(2);
  await pressWhenFocused(button(page, 'Tentar Novamente'), 'Escape');
  await pressWhenFocused(successDialog(page));
  await expect(dialog(page, 'NFC-e Autorizada!')).toContainText('Imprimindo cupom fiscal...');

  const consumer = { nome_consumidor: 'Padaria Sol', cpf_consumidor: '90.410.827/0001-66' };
  expect(consumers).toEqual([consumer]);
  expect(notes).toMatchObject([consumer, consumer, consumer]);
  await page.keyboard.type('nata', { delay: 100 });
  await expect(searchBox(page)).toHaveValue('nata');
  await pressWhenFocused(searchBox(page), 'Escape');
  await pressWhenFocused(button(page, 'Fechar'), 'F10');
  await expect(dialog(page, 'Buscar Cliente')).toBeVisible();
  await page.keyboard.press('Escape');
  await pressWhenFocused(button(page, 'Fechar'));

  await sell(page);
  await declineConsumer(page);
  await press(page, 'ArrowDown');
  await scanKeys(page, 'N95');
  await expect(searchBox(page), 'it is a label').toHaveValue('N95');
  await pressWhenFocused(searchBox(page), 'Escape');
  await expect(successDialog(page)).toBeVisible();
  await press(page, 'ArrowDown');
  const pressedAt = Date.now();
  await scanKeys(page, 'n', pressedAt);
  await scan(page, rice, pressedAt + 200);
  await expect(lines(page)).toHaveText([/Arroz/]);
  await expect.poll(() => notes).toHaveLength(4);
});

test('a customer picked for the receipt stays out of the next sale', async ({ page }) => {
  await openCounter(page);
  const sales = postedSales(page);
  const links = sentTo(page, /\/cliente$/);

  await sell(page);
  await expect(button(page, 'Sim, adicionar')).toBeFocused();
  // A double press.
  await scanKeys(page, '\n\n');
  await button(page, 'Selecionar cliente cadastrado').press('Space');
  await pickCustomer(page, 'Caio');
  await expect(successDialog(page)).toContainText(/Caio Fontana.*CPF.*900\.100\.706-64/);
  await expect.poll(() => links).toHaveLength(1);
  await pressWhenFocused(successDialog(page), 'Escape');

  await wakeCounter(page);
  await scan(page, rice);
  await choosePayment(page, 'Pix');
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 60_000);
  await press(page, 'F2');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.clock.runFor(900);
  await expect(button(page, 'Sim, adicionar'), 'the F2 is no typing, whose end it awaits').toBeVisible();
  await press(page, 'x', 'Backspace');
  await expect(searchBox(page)).toHaveValue('');
  await page.clock.runFor(900);
  await expect(page.getByRole('dialog'), 'the cashier may type on').toHaveCount(0);
  await page.clock.resume();
  await pressWhenFocused(button(page, 'Sim, adicionar'), 'ArrowLeft');
  await pressWhenFocused(button(page, 'Não'));
  await expect(successDialog(page)).toBeVisible();
  await expect(successDialog(page)).not.toContainText('Caio Fontana');
  expect(sales[1]).toMatchObject({ cliente_id: null, cpf_consumidor: null, nome_consumidor: null });
});

test('an NF-e asks for its recipient and offers the DANFE', async ({ page, server }) => {
  await openCounter(page);
  await configure(page, server, { '/empresa/tipo-cupom': { tipo_cupom: 'nfce_nfe' } });
  await page.route(
    '**/vendas/*/cliente',
    (route) => route.fulfill({ status: 400, json: { mensagem: 'Cliente bloqueado' } }),
    { times: 1 },
  );

  await sell(page);
  await declineConsumer(page);
  await pressWhenFocused(successDialog(page), 'Tab');
  await pressWhenFocused(button(page, 'Emitir NF-e'));
  await expect(button(page, 'Continuar')).toBeDisabled();
  await page.route(/clientes\?.*search=fl%C3%A1via/, (route) => route.fulfill({ status: 400, json: {} }), { times: 1 });
  await pressWhenFocused(page.getByRole('combobox', { name: 'Cliente' }));
  await expect(page.getByPlaceholder('Digite o nome, CPF/CNPJ ou telefone...')).toBeFocused();
  await page.keyboard.type('flávia');
  await expect(page.getByText('Não foi possível buscar os clientes.')).toBeVisible();
  await press(page, 'Enter');
  await expect(page.getByRole('option')).toHaveText([/Flávia Ramos/]);
  await press(page, 'Enter');

  await button(page, 'Continuar').click();
  await expect(page.getByText('Cliente bloqueado')).toBeVisible();
  await button(page, 'Continuar').click();
  await expect(dialog(page, 'NF-e Autorizada!')).toBeVisible();
  const danfe = page.waitForResponse(/danfe-pdf$/);
  await button(page, 'Baixar DANFE').click();
  expect((await danfe).ok()).toBe(true);
});

testWithStoppableServer(
  'the desktop edition prints the receipt by itself, without the server too',
  async ({ ownServer }, { outputDir }) => {
    const { page, printer, kill } = await openStation(ownServer.address, outputDir, 'nao_fiscal');
    await sell(page);
    await expectJobs(printer, 1);
    expect(printedText(printer)).toMatch(/CUPOM NAO FISCAL.*Arroz Branco 5 kg.*27,90.*22,10/);
    await declineConsumer(page);
    await button(page, 'Salvar PDF').click();
    await pressWhenFocused(button(page, 'Térmica Impressora balcão'));
    await expect.poll(() => savedFiles(outputDir)).toEqual([expect.stringMatching(/Recibo .+\.pdf$/)]);
    await button(page, 'Reimprimir Cupom').click();
    await expectJobs(printer, 2);

    await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
    await ownServer.stop();
    // Two lost checks make the station offline; the network's own news spares the wait for them.
    await page.evaluate(() => [1, 2].map(() => dispatchEvent(new Event('offline'))));
    await expect(page.getByText('Offline', { exact: true })).toBeVisible();
    await sell(page);
    await expectJobs(printer, 3);
    expect(printedText(printer)).toMatch(/CUPOM NAO FISCAL.*Arroz Branco 5 kg.*27,90.*22,10/);
    await declineConsumer(page);
    await expect(successDialog(page)).toContainText('Venda feita sem conexão');
    await expect(button(page, 'Emitir NFC-e (indisponível)')).toBeDisabled();
    await expect(page.getByText('Falha na autoimpressao')).toHaveCount(0);
    await expect(button(page, 'Reimprimir Cupom (Enter)')).toBeVisible();
    await press(page, 'Enter');
    await expectJobs(printer, 4);
    await kill();
  },
);

test('the desktop edition issues the notes by itself and prints the fiscal receipt', async ({ server }, {
  outputDir,
}) => {
  const { page, printer, kill } = await openStation(server, outputDir, 'fiscal');
  await page.keyboard.type('embrulho');
  await page.getByRole('option', { name: 'Embrulho para presente' }).click();
  await expect(lines(page)).toHaveCount(1);
  await sell(page);
  await expect(dialog(page, 'NFC-e Autorizada!')).toContainText(/Etapa 2 — NFS-e.*NFS-e autorizada — \.\.\.\d{8}/);
  await expectJobs(printer, 1);
  expect(printedText(printer)).toMatch(/CUPOM FISCAL.*Arroz Branco 5 kg.*Protocolo: \d{15}.*NFS-e/);

  await button(page, 'Reimprimir').click();
  await expectJobs(printer, 2);
  await press(page, 'Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await kill();
});

/** The counter of the desktop edition, with a network printer, in a shop that issues NFC-e and NFS-e. */
async function openStation(server: string, outputDir: string, modo_auto_impressao_venda: string) {
  test.slow();
  mkdirSync(outputDir, { recursive: true });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server });
  const printer = await startRecordingPrinter();
  await logIn(page);
  await openRegister(page);
  await configure(page, server, {
    '/empresa/tipo-cupom': { tipo_cupom: 'nfce', emite_nfse_venda_mista: true },
    '/empresa/impressao': { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port, modo_auto_impressao_venda },
  });
  return {
    page,
    printer,
    kill: async () => {
      printer.close();
      await kill();
    },
  };
}

/** Saves settings, by their paths, as the logged-in user. */
async function configure(page: Page, server: string, settings: Record<string, object>) {
  const api = await apiAs(page, server);
  for (const [path, body] of Object.entries(settings)) await api('PATCH', path, body);
  await page.reload();
  await wakeCounter(page);
}

/** A bag of rice, paid with R$ 50,00 in cash. */
async function sell(page: Page) {
  await wakeCounter(page);
  await scan(page, rice);
  await expect(lines(page).last()).toContainText('Arroz');
  await choosePayment(page, 'Dinheiro');
  await expect(page.getByLabel('Valor recebido')).toBeFocused();
  await page.keyboard.type('5000');
  await press(page, 'F2');
}

/** The first job waits for the host to start the browser that turns pages into text. */
async function expectJobs(printer: RecordingPrinter, count: number) {
  await expect.poll(() => printer.jobs, { timeout: 30_000 }).toHaveLength(count);
}

function sentTo(page: Page, path: RegExp): unknown[] {
  const bodies: unknown[] = [];
  page.on('request', (request) => path.test(request.url()) && bodies.push(request.postDataJSON()));
  return bodies;
}

function savedFiles(folder: string): string[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.pdf'));
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });
