import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Locator, Page } from '@playwright/test';
import { oficina } from '../../server/demo/empresas.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { startSynchronisedHost } from '../../testing/browser/desktop-settings.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

test('files, prints and links leave the program, with the server and without it', async ({ ownServer }, {
  outputDir,
}) => {
  test.slow();
  const ask = await apiAs('demo', ownServer.address, oficina);
  await ask('POST', '/auth/salvar-ultima-empresa', { empresa_id: oficina });
  const userData = join(outputDir, 'user-data');
  const { page, openedOutside, kill } = await startSynchronisedHost({ userData, server: ownServer.address });
  const device_id = await page.evaluate(() => localStorage.getItem('tolvarin_device_id'));
  const printer = 'Impressora de recibos';
  const printers = {
    impressora_nome: printer,
    impressora_orcamento_nome: printer,
    impressora_documentos_nome: printer,
  };
  await ask('PATCH', '/empresa/impressao', { device_id, ...printers });
  await Promise.all([page.waitForResponse(/\/empresa\/impressao/), page.reload()]);

  const known = new Set<string>();
  /** Presses the button, and waits for one new file that begins as its kind does. */
  async function expectFile(pressed: Locator, name: RegExp, beginning: string) {
    await pressed.click();
    const newFiles = () => filesIn(userData).filter((path) => !known.has(path));
    const seen = () => newFiles().map((path) => [path, beginningOf(path, beginning.length)]);
    await expect.poll(seen, { timeout: 30_000 }).toEqual([[expect.stringMatching(name), beginning]]);
    for (const path of newFiles()) known.add(path);
  }

  await goTo(page, '/relatorios');
  await page.getByRole('tab', { name: 'Fiscal' }).click();
  await expectFile(button(page, 'Baixar XML').first(), /documentos\/nfse-\d+\.xml$/, '<');
  await page.getByRole('checkbox', { name: 'Selecionar todas as notas' }).click();
  await expectFile(button(page, 'Baixar ZIP'), /documentos\/notas-fiscais-.*\.zip$/, 'PK');
  const menus = page.getByRole('button', { name: /^Ações da nota/ });
  await menus.first().click();
  await expectFile(page.getByRole('menuitem', { name: 'Abrir DANFE' }), /documentos\/danfe-.*\.pdf$/, '%PDF');

  await goTo(page, '/clientes');
  await button(page, 'Mandar mensagem').first().click();
  await expect.poll(() => openedOutside).toEqual([expect.stringMatching(/^https:\/\/wa\.me\/55\d+$/)]);

  await ownServer.stop();
  await expect(page.getByText('Offline', { exact: true })).toBeVisible({ timeout: 20_000 });
  await page.getByRole('checkbox', { name: 'Selecionar todos' }).click();
  await expectFile(page.getByRole('button', { name: /^Exportar/ }), /documentos\/clientes-.*\.xlsx$/, 'PK');

  await goTo(page, '/orcamentos');
  await page.getByRole('row').nth(1).click();
  await expectFile(button(page, 'Salvar PDF'), /documentos\/Orçamento \d+\.pdf$/, '%PDF');
  await expectFile(button(page, 'Imprimir'), /impressoes\/.*Impressora de recibos.*\.pdf$/, '%PDF');
  await kill();
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function goTo(page: Page, path: string): Promise<void> {
  await page.evaluate((hash) => location.assign(hash), `#${path}`);
}

/** What was saved and what was printed. */
function filesIn(userData: string): string[] {
  const folders = ['documentos', 'impressoes'].map((name) => join(userData, name)).filter(existsSync);
  return folders.flatMap((folder) => readdirSync(folder).map((file) => `${folder}/${file}`));
}

function beginningOf(path: string, length: number): string {
  return readFileSync(path).subarray(0, length).toString('latin1');
}
