import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { locacao } from '../../server/demo/empresas.ts';
import type { Contrato, ContratoResumo } from '../../src/renderer/contracts/contrato-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { pdfPageSizes } from '../../testing/browser/pdf-page-sizes.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function chooseInMenu(page: Page, contrato: RegExp, action: string): Promise<void> {
  await page.getByRole('row', { name: contrato }).getByRole('button', { name: 'Ações' }).click();
  await page.getByRole('menuitem', { name: action }).click();
}

test('a contract comes out whole: a short one on one sheet and its term on another, a long one on as many as it needs', async ({
  server,
}, { outputDir }) => {
  const userData = join(outputDir, 'user-data');
  const api = await apiAs('demo', server, locacao);
  await api('POST', '/auth/salvar-ultima-empresa', { empresa_id: locacao });
  // Without an open register the counter asks about it over the menu.
  await api('POST', '/caixa/abertura', { valor: 100 });
  const [row] = await api<[ContratoResumo]>('GET', '/contratos?search=17');
  const contrato = await api<Contrato>('GET', `/contratos/${row.id}`);
  const clauses = Array.from({ length: 130 }, (_, index) => `${index + 1}. A peça volta limpa.`).join('\n');

  const { page, kill } = await startDesktopHost({ userData, server });
  await logIn(page);
  const device_id = await page.evaluate(() => localStorage.tolvarin_device_id);
  await api('PATCH', '/empresa/impressao', { device_id, impressora_contrato_nome: 'Impressora de recibos' });
  await page.getByRole('link', { name: 'Contratos' }).click();
  await page.getByRole('searchbox').fill('17');
  const expectPrint = async (count: number, sheets: string[]) => {
    await chooseInMenu(page, /^(Selecionar )?17 /, 'Imprimir');
    const folder = join(userData, 'impressoes');
    // A file is there before all of it has been written.
    await expect(() => {
      const jobs = readdirSync(folder).sort();
      expect(jobs).toHaveLength(count);
      expect(pdfPageSizes(readFileSync(join(folder, jobs.at(-1) ?? '')))).toEqual(sheets);
    }).toPass({ timeout: 15_000 });
  };
  await expectPrint(1, ['210x297', '210x297']);
  await api('PATCH', `/contratos/${row.id}`, { ...contrato, texto_snapshot: clauses });
  await expectPrint(2, ['210x297', '210x297', '210x297', '210x297']);
  await kill();
});

test('a message is sent once and told at the next opening; due notices are the same here and in the settings', async ({
  page,
}) => {
  await openAs(page, 'demo', { company: locacao, path: 'contratos' });
  await chooseInMenu(page, /Entregue Caio Fontana/, 'Enviar WhatsApp');
  const message = page.getByLabel('Mensagem', { exact: true });
  await expect(message).toHaveValue(/^Olá, Caio Fontana! .* venceu em /);
  await message.fill(' Podemos buscar as peças amanhã? ');
  await doubleClick(button(page, 'Enviar no WhatsApp'));
  await expect(page.getByText('Caio Fontana recebeu no WhatsApp.')).toHaveCount(1);
  await chooseInMenu(page, /Entregue Caio Fontana/, 'Enviar WhatsApp');
  await expect(page.getByText(/Último aviso: mensagem enviada por aqui enviado em/)).toBeVisible();
  await press(page, 'Escape');

  await button(page, 'Notificação de vencimento').click();
  await button(page, '3 dias').click();
  await button(page, '1 dia').click();
  await button(page, '15 dias').click();
  const text = page.getByRole('textbox', { name: 'Mensagem personalizada (opcional)' });
  await text.fill('Olá FULANO, até logo');
  await text.evaluate((box: HTMLTextAreaElement) => box.setSelectionRange(4, 10));
  await page.getByRole('button', { name: /^\{nome\}/ }).click();
  await page.keyboard.type('!');
  await expect(text).toHaveValue('Olá {nome}!, até logo');
  await button(page, 'Salvar').click();
  await expect(page.getByText('Salvo com sucesso')).toBeVisible();

  await page.goto('configuracoes/empresa?aba=notificacoes');
  const section = page.getByRole('region', { name: 'Vencimento de contrato' });
  await expect(section.getByRole('button', { pressed: true })).toHaveText(['1 dia antes', '15 dias antes']);
  await expect(section.getByLabel('Mensagem')).toHaveValue('Olá {nome}!, até logo');
});
