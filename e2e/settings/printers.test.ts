import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { bar } from '../../server/demo/empresas.ts';
import type { Comanda } from '../../src/renderer/comandas/comanda-record.ts';
import type { PrinterConfigMap } from '../../src/renderer/data/company/impressao-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { barLine } from '../../testing/browser/bar-orders.ts';
import { wakeCounter } from '../../testing/browser/counter.ts';
import { declineConsumer, lines, payByPix } from '../../testing/browser/counter-flows.ts';
import { choose, openSettings, startSynchronisedHost } from '../../testing/browser/desktop-settings.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { addToOrder, button, comandaCard, openTable, pickProduct, sendButton } from '../../testing/browser/ordering.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { type RecordingPrinter, startRecordingPrinter } from '../../testing/recording-printer.ts';

test.slow();

test('printers set up here print at once, each its own papers, with the server and without it', async ({ ownServer }, {
  outputDir,
}) => {
  const [receipts, grill] = [await startRecordingPrinter(), await startRecordingPrinter()];
  const userData = join(outputDir, 'user-data');
  const api = await apiAs('demo', ownServer.address, bar);
  const line = barLine('Isca de Peixe');
  await api('POST', '/auth/salvar-ultima-empresa', { empresa_id: bar });
  await api('POST', '/caixa/abertura', { valor: 100 });
  await api('PATCH', `/produtos/${line.produto_id}`, { destino_preparo: 'espetos' });
  const { id } = await api<Comanda>('POST', '/comandas', { mesa_id: demoId('mesa', '1'), cliente_nome: 'Dalva' });
  const { page, kill } = await startSynchronisedHost({ userData, server: ownServer.address });
  const sheet = page.getByRole('dialog');

  await test.step('a failed read leaves nothing to save', async () => {
    await page.route('**/empresa/impressao?*', (route) => route.fulfill({ status: 400, json: {} }));
    await openSettings(page, 'Empresa', 'Impressão');
    await expect(page.getByText('Erro ao carregar')).toBeVisible();
    await expect(button(page, 'Nova impressora')).toHaveCount(0);
    await page.unrouteAll();
    await button(page, 'Tentar Novamente').click();
  });

  await test.step('the receipt comes twice, on narrow paper', async () => {
    await beginNetworkPrinter(page, 'Impressora de Venda', receipts);
    await choose(sheet.getByLabel('Largura do papel'), '58mm');
    await choose(sheet.getByLabel('Vias'), '2');
    await sheet.getByRole('button', { name: /^Nao fiscal/ }).click();
    await button(sheet, 'Adicionar').dblclick();
    await expect(page.getByRole('table', { name: 'REDE' })).toContainText('58mm - 2 vias - Auto nao fiscal');
    await sellPudding(page);
    await expect.poll(() => printed(receipts).match(/Pudim/gi)).toHaveLength(2);
    expect(printed(receipts)).toMatch(/[^-]-{32}[^-]/);
  });

  await test.step('a new station keeps its printer under another name', async () => {
    await openSettings(page, 'Empresa', 'Estações de Preparo');
    await button(page, 'Nova estacao').click();
    await expect(sheet.getByLabel('Nome')).toBeFocused();
    await page.keyboard.type(' Espetos \n');
    await expect(page.getByRole('switch', { name: 'Espetos' })).toBeChecked();
    await page.getByRole('tab', { name: 'Impressão' }).click();
    await beginNetworkPrinter(page, 'Espetos', grill);
    await sheet.getByRole('switch', { name: 'Impressao automatica' }).click();
    await button(sheet, 'Adicionar').click();
    await expect(sheet).toBeHidden();

    await api('POST', `/comandas/${id}/itens`, line);
    await expect.poll(() => printed(grill).match(/Isca de/gi)).toHaveLength(1);

    await page.getByRole('tab', { name: 'Estações de Preparo' }).click();
    await button(page.getByRole('row', { name: /Espetos/ }), 'Editar').click();
    await sheet.getByLabel('Nome').fill('Brasa');
    await button(sheet, 'Salvar').click();
    await expect(sheet).toBeHidden();
    await api('POST', `/comandas/${id}/itens`, line);
    await expect.poll(() => printed(grill).match(/Isca de/gi)).toHaveLength(2);
  });

  await test.step('offline the counter changes to a local printer, and the station keeps its own', async () => {
    await ownServer.stop();
    await expect(page.getByText('Offline', { exact: true })).toBeVisible({ timeout: 20_000 });
    await page.getByRole('tab', { name: 'Impressão' }).click();
    await button(page, 'Editar Impressora de Venda').click();
    await sheet.getByRole('button', { name: /^Local/ }).click();
    await choose(sheet.getByRole('combobox', { name: 'Impressora' }), 'Impressora de recibos');
    await button(sheet, 'Aplicar').click();
    await expect(page.getByRole('table', { name: 'LOCAL' })).toContainText('Impressora de recibos');
    await sellPudding(page);
    await expect.poll(() => readdirSync(userData, { recursive: true }).join(' ')).toContain('.pdf');

    await button(page, 'Abrir menu').click();
    await page.getByRole('link', { name: /^Comandas/ }).click();
    await openTable(page, 'Salão 1');
    await button(comandaCard(page, 'Dalva'), 'Adicionar produto').click();
    await pickProduct(page, 'Isca de Peixe');
    await addToOrder(page);
    await sendButton(page).click();
    await expect.poll(() => printed(grill).match(/Isca de/gi), { timeout: 20_000 }).toHaveLength(3);
    expect(printed(receipts).match(/Pudim|Isca de/gi)).toHaveLength(2);
  });

  await ownServer.restart();
  await page.reload();
  const station = await page.evaluate(() => localStorage.tolvarin_device_id);
  await expect
    .poll(() => api<PrinterConfigMap>('GET', `/empresa/impressao?device_id=${station}`), { timeout: 30_000 })
    .toMatchObject({
      balcao: { modo_conexao: 'sistema', impressora_nome: 'Impressora de recibos' },
      espetos: { porta: grill.port, auto_imprimir: true },
    });

  // Else Windows offers the ports of the machine that the test runs on.
  await page.evaluate(() => Object.assign(tolvarinDesktop ?? {}, { listarPortasDispositivo: async () => [] }));
  await openSettings(page, 'Empresa', 'Impressão');
  await button(page, 'Editar Brasa').click();
  await sheet.getByRole('button', { name: /^Porta/ }).click();
  await sheet.getByLabel('Porta do dispositivo').pressSequentially(' usb001');
  await button(sheet, 'Aplicar').click();
  await expect(page.getByRole('table', { name: 'PORTA' })).toContainText('USB001');
  await button(page, 'Editar Brasa').click();
  await button(sheet, 'Remover').click();
  await expect(page.getByRole('table', { name: 'REDE' }), 'the shared printer serves again').toContainText('Brasa');
  await button(page, 'Editar Brasa').click();
  await button(sheet, 'Remover').click();
  await button(page.getByRole('alertdialog'), 'Remover').dblclick();
  await expect(page.getByRole('table')).toHaveText([/Impressora de Venda/]);
  await kill();
  receipts.close();
  grill.close();
});

async function beginNetworkPrinter(page: Page, destination: string, { port }: RecordingPrinter): Promise<void> {
  const sheet = page.getByRole('dialog');
  await button(page, 'Nova impressora').click();
  await choose(sheet.getByRole('combobox', { name: 'Destino' }), destination);
  await sheet.getByRole('button', { name: /^Rede/ }).click();
  await sheet.getByLabel('Nome amigavel').fill('Térmica');
  await expect(button(sheet, 'Adicionar')).toBeDisabled();
  await sheet.getByLabel('IP / Host').fill('127.0.0.1');
  await sheet.getByLabel('Porta TCP').fill(String(port));
}

async function sellPudding(page: Page): Promise<void> {
  await page.getByRole('link', { name: 'Vender' }).click();
  await wakeCounter(page);
  await page.keyboard.type('pudim');
  await page.getByRole('option', { name: /Pudim/ }).click();
  await expect(lines(page)).toHaveCount(1);
  await payByPix(page);
  const success = await declineConsumer(page);
  await page.keyboard.press('Escape');
  await expect(success).toBeHidden();
}

function printed({ jobs }: RecordingPrinter): string {
  return Buffer.from(jobs.join(''), 'hex').toString('latin1');
}
