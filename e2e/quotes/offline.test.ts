import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { oficina } from '../../server/demo/empresas.ts';
import type { Orcamento } from '../../src/renderer/quotes/orcamento-record.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { openRegister } from '../../testing/browser/counter.ts';
import { payByPix, pickCustomer, successDialog } from '../../testing/browser/counter-flows.ts';
import { startSynchronisedHost } from '../../testing/browser/desktop-settings.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { pdfPageSizes } from '../../testing/browser/pdf-page-sizes.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

test('without the server a quote is written, changed, printed and billed, and reaches the server once', async ({
  ownServer,
}, { outputDir }) => {
  test.slow();
  const ask = await apiAs('demo', ownServer.address, oficina);
  const quotes = async () => (await ask<{ data: Orcamento[] }>('GET', '/orcamentos')).data;
  const before = (await quotes()).length;
  await ask('POST', '/auth/salvar-ultima-empresa', { empresa_id: oficina });

  const userData = join(outputDir, 'user-data');
  const { page, kill } = await startSynchronisedHost({ userData, server: ownServer.address });
  const device_id = await page.evaluate(() => localStorage.getItem('tolvarin_device_id'));
  await ask('PATCH', '/empresa/impressao', { device_id, impressora_orcamento_nome: 'Impressora de recibos' });
  await Promise.all([page.waitForResponse(/\/empresa\/impressao/), page.reload()]);
  await openRegister(page);
  await ownServer.stop();
  await expect(page.getByText('Offline', { exact: true })).toBeVisible({ timeout: 20_000 });

  await page.evaluate(() => location.assign('#/orcamentos/novo'));
  await button(page, 'Buscar cliente').click();
  await pickCustomer(page, 'Caio');
  await button(page, 'Selecionar colaborador').click();
  await page.getByRole('option', { name: 'Marta Quintino' }).click();
  await press(page, 'F2');
  await button(page, 'Manual').click();
  await page.getByLabel('Descrição').fill('Lavagem do motor');
  await page.getByLabel('Valor unitário').fill('9999');
  await press(page, 'Enter');
  await page.getByLabel('Desconto geral', { exact: true }).fill('12,5');
  await press(page, 'F2');
  await button(page, 'Continuar').click();
  await expect(page.getByRole('combobox')).toBeEnabled();
  await press(page, 'ArrowDown', 'F2', 'F2');
  await expect(page.getByText('Orçamento criado com sucesso.')).toBeVisible();

  await openNewest(page);
  await button(page, 'Editar detalhes').click();
  await page.getByLabel('Placa').fill('abc1d23');
  await page.getByRole('main').getByRole('button', { name: 'Revisão' }).click();
  await button(page, 'Atualizar Orçamento').click();
  await expect(page.getByText('Orçamento atualizado com sucesso.')).toBeVisible();

  await openNewest(page);
  await expect(page.getByRole('dialog')).toContainText('ABC1D23');
  await button(page, 'Imprimir').click();
  await expect(button(page, 'Impresso')).toBeVisible({ timeout: 20_000 });
  const [sheet = ''] = readdirSync(join(userData, 'impressoes'));
  const pdf = readFileSync(join(userData, 'impressoes', sheet));
  expect(pdfPageSizes(pdf)).toEqual(['210x297']);
  // The logo comes from the copy that the station keeps.
  expect(pdf.toString('latin1')).toMatch(/\/Subtype \/Image.*\/Width 400/s);

  await button(page, 'Faturar no Caixa').click();
  await expect(page.getByLabel('Total da Venda')).toContainText('87,49');
  await payByPix(page);
  await expect(successDialog(page)).toContainText('87,49');

  await press(page, 'Escape');
  await page.evaluate(() => location.assign('#/orcamentos'));
  await ownServer.restart();
  await page.reload();
  await expect.poll(async () => (await quotes())[0]?.status, { timeout: 30_000 }).toBe('finalizado');
  const [quote, ...others] = await quotes();
  expect(others).toHaveLength(before);
  await expect(page.getByRole('row', { name: `Caio Fontana ${quote?.numero}` })).toContainText('Finalizado');
  expect(quote).toMatchObject({ valor_total_centavos: 8749, colaborador_nome: 'Marta Quintino' });
  const sales = await ask<VendaBusca[]>('GET', '/vendas/search');
  expect(sales.filter(({ orcamentoId }) => orcamentoId === quote?.id)).toMatchObject([{ valorTotal: 87.49 }]);
  await kill();
});

async function openNewest(page: Page): Promise<void> {
  await page.getByRole('row', { name: 'Caio Fontana' }).first().click();
  await expect(page.getByRole('dialog')).toContainText('Lavagem do motor');
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
