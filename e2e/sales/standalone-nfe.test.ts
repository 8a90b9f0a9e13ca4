import type { Locator, Page } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { demoEmpresa } from '../../server/demo/empresas.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { openCounter, scan } from '../../testing/browser/counter.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';

test("a sale's return note is issued once, and its DANFE opens", async ({ page, context }) => {
  const dialog = await openReturnNote(page);
  await expect(dialog).toContainText('2 itens · R$ 314,70');
  await button(dialog, 'Tirar Filtro de Óleo').click();
  await dialog.getByLabel('Qtd').fill('1');
  await dialog.getByLabel('R$').fill('12.50');
  await expect(dialog).toContainText('1 item · R$ 12,50');

  const issuing = await hold(page, '**/fiscal/nfe/avulsa');
  await button(dialog, 'Emitir nota').click();
  await doubleClick(button(page.getByRole('alertdialog', { name: 'Emitir devolução de venda?' }), 'Emitir nota'));
  await expect(button(dialog, 'Fechar')).toBeDisabled();
  await page.keyboard.press('Escape');
  await expect(button(dialog, 'Enviando…')).toBeVisible();
  issuing.release();

  const result = page.getByRole('dialog', { name: /^Nota nº \d+ autorizada$/ });
  await expect(result).toContainText('Devolução de venda · Escola Pequeno Jardim Ltda');
  expect(issuing.bodies).toMatchObject([{ itens: [{ quantidade: 1, valor_unitario_centavos: 1250 }] }]);
  await Promise.all([context.waitForEvent('page'), button(result, 'Abrir DANFE').click()]);

  await button(result, 'Fechar').click();
  await button(page, 'Nota de devolução').click();
  await expect(dialog, 'what has come back is not offered again').toContainText('2 itens · R$ 174,80');

  await page.route('**/fiscal/nfe/avulsa', (route) => route.abort());
  await button(dialog, 'Emitir nota').click();
  await button(page.getByRole('alertdialog'), 'Emitir nota').click();
  await expect(dialog.getByRole('alert')).toContainText('a nota pode ter sido autorizada');
});

test('a repair shipment is typed by hand, and a late look-up changes nothing', async ({ page, context, server }) => {
  const api = await apiAs('demo', server, demoEmpresa('oficina'));
  await api('POST', '/produtos', { nome: 'Aditivo 4002', preco: 25 });
  const dialog = await openReturnNote(page);
  await dialog.getByRole('button', { name: 'Mandar pra conserto' }).click();
  await button(dialog, 'Alterar').click();

  const register = await hold(page, '**/api/cnpj/v1/*');
  const document = dialog.getByLabel('CNPJ ou CPF');
  await document.fill('11.222.333/0001-81');
  await document.press('Enter');
  await document.fill('52998224725');
  await document.press('Enter');
  await Promise.all([page.waitForResponse('**/api/cnpj/v1/*'), register.release()]);
  await dialog.getByLabel('Nome / razão social').pressSequentially('Ana Prado');
  await dialog.getByLabel('Endereço').fill('Rua do Sol');
  await dialog.getByLabel('CEP').pressSequentially('30110012');
  await expect(dialog.getByLabel('UF')).toHaveValue('MG');
  await button(dialog, 'Pronto').click();
  await expect(dialog).toContainText(/Ana Prado529\.982\.247-25Rua do Sol, Centro/);

  await dialog.getByRole('combobox').fill('4002');
  await expect(dialog.getByRole('option'), 'the article of that code comes first').toHaveText([/^Vela/, /^Aditivo/]);
  await page.keyboard.press('Enter');
  await expect(dialog).toContainText('3 itens · R$ 344,60');
  // No quantity of the first article.
  await dialog.getByLabel('Qtd').first().focus();
  const scannedAt = Date.now() + 500;
  for (const [place, number] of [4002, 4000].entries()) await scan(page, ean13(number), scannedAt + place * 500);
  await expect(dialog).toContainText('5 itens · R$ 409,40');

  await dialog.getByRole('button', { name: 'Detalhes fiscais: CFOP 6915' }).click();
  await dialog.getByLabel('Outro').fill('1x202');
  await button(dialog, 'Ver espelho').click();
  await expect(dialog.getByRole('alert')).toHaveText('O CFOP 1202 não vale para uma nota de saída.');
  await button(dialog, '6915 · pra outro estado').click();
  await Promise.all([context.waitForEvent('page'), button(dialog, 'Ver espelho').click()]);
  await expect(dialog.getByRole('alert')).toBeHidden();
});

async function openReturnNote(page: Page): Promise<Locator> {
  await openCounter(page, 'demo', demoEmpresa('oficina'));
  await page.keyboard.press('F7');
  await page.getByLabel('Nº da venda').fill('30');
  await button(page, '#30').click();
  await button(page, 'Nota de devolução').click();
  const dialog = page.getByRole('dialog', { name: 'Nova nota avulsa' });
  await expect(dialog).toContainText('Venda #30 — a devolução vai referenciar a nota dela.');
  return dialog;
}

/** Keeps the requests to an address waiting until they are released. */
async function hold(page: Page, url: string) {
  const bodies: unknown[] = [];
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(url, async (route) => {
    bodies.push(route.request().postDataJSON());
    await released;
    await route.continue();
  });
  return { bodies, release };
}

const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });
