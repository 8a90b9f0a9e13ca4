import { readFileSync } from 'node:fs';
import { read, utils } from '@e965/xlsx';
import type { Page, Response } from '@playwright/test';
import { mercado, oficina } from '../../server/demo/empresas.ts';
import { caixa } from '../../server/staff/demo/colaboradores.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { formatCurrency } from '../../src/renderer/data/money.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { button, dialog } from '../../testing/browser/ordering.ts';

const today = todaySaoPaulo();
const region = (page: Page, name: string) => page.getByRole('region', { name, exact: true });
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).press('Enter');

test('one amount stands on every tab, and falls behind the dialog that cancels a sale', async ({ page, server }) => {
  const api = await apiAs('demo', server);
  await sell(api, 'Pastel', 1050, 'dinheiro');
  await sell(api, 'Caldo de cana', 700, 'cartao_credito');
  await openAs(page, 'demo', { path: 'relatorios', registerOpen: true });
  await expect(region(page, 'Vendas hoje')).toContainText('R$ 17,50');

  const requests: string[] = [];
  page.on('request', (request) => request.url().includes('/dashboard/overview') && requests.push(request.url()));
  // A year that is still being typed asks for nothing.
  await page.getByLabel('Data inicial').fill('0002-01-01');
  await page.getByLabel('Data inicial').fill(today);
  await expect(region(page, 'Total no período')).toContainText('R$ 17,50');
  await expect(region(page, 'Formas de Pagamento')).toContainText(/60.0% do total.*R\$\s10,50.*40.0% do total/);
  expect(requests).toEqual([expect.stringContaining(`startDate=${today}`)]);

  await page.getByRole('button', { name: /Dinheiro/ }).press('Enter');
  await expect(button(page, 'Cancelar venda')).toBeEnabled();
  await button(page, 'Cancelar venda').press('Enter');
  await page.getByLabel('Motivo do Cancelamento').fill('Cliente desistiu da compra');
  await page.getByLabel('Senha do Proprietário').pressSequentially('demo1234\n');
  await expect(page.getByText(/cancelada com sucesso/i)).toBeVisible();
  await expect(page.locator('[aria-label="Total no período"]')).toContainText('R$ 7,00');
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');

  await openTab(page, 'Análise operacional');
  await expect(region(page, 'Receita Bruta')).toBeVisible();
  await page.getByLabel('Data inicial').fill(today);
  await expect(region(page, 'Receita Bruta')).toContainText(/R\$\s7,00.*1 venda/);
});

test('products are searched, sorted and exported whole from the second page', async ({ page, server }) => {
  const api = await apiAs('demo', server);
  await sell(api, '=1+1', 9_999_900, 'pix');
  await openAs(page, 'demo', { path: 'relatorios' });
  await openTab(page, 'Análise operacional');
  const results = region(page, 'Resultado por Produto');
  await expect(results.getByRole('row').nth(1)).toContainText('=1+1');
  await button(results, 'Lucro').press('Enter');
  await expect(results.getByRole('row').nth(1)).toContainText(/Iogurte.*-R\$/);
  await button(results, 'Receita').press('Enter');
  await button(results, 'Próxima página').press('Enter');
  await expect(results).toContainText(/produtos · página 2 de \d/);

  const [download] = await Promise.all([page.waitForEvent('download'), button(results, 'Exportar Excel').click()]);
  expect(download.suggestedFilename()).toBe(`resultado-produtos-${addDays(today, -30)}-a-${today}.xlsx`);
  const sheet = read(readFileSync(await download.path())).Sheets['Resultado por Produto'];
  expect(sheet).toMatchObject({ A2: { t: 's', v: '=1+1' }, B2: { t: 'n', v: 1 }, C2: { v: formatCurrency(99_999) } });
  expect(utils.sheet_to_json(sheet ?? {}).length).toBeGreaterThan(30);

  await results.getByRole('searchbox').fill('IOGURTE');
  await expect(results).toContainText('1 produto encontrado');
  await results.getByRole('searchbox').fill('nada disso');
  await expect(results).toContainText('Nenhum produto encontrado para o período.');
  await expect(button(results, 'Exportar Excel')).toBeHidden();
});

test('notes by keyboard: a repair shipment comes back, a rejection tells its reason, and the files are saved', async ({
  page,
  context,
}) => {
  await openAs(page, 'demo', { company: oficina, path: 'relatorios' });
  await openTab(page, 'Fiscal');
  const note = page.getByRole('row').filter({ hasText: 'Aguardando retorno' }).first();
  await expect(note).toContainText(/Remessa p\/ conserto.*R\$\s2.400,00/);
  const openMenu = () => note.getByRole('button', { name: /^Ações da nota/ }).press('ArrowDown');

  await openMenu();
  await Promise.all([context.waitForEvent('page'), page.getByRole('menuitem', { name: 'Abrir DANFE' }).press('Enter')]);
  await openMenu();
  await page.getByRole('menuitem', { name: 'Marcar como retornado' }).press('Enter');
  await expect(page.getByText('Marcado como retornado')).toBeVisible();
  await expect(note).toBeHidden();

  const rejection = page.getByRole('button', { name: 'Rejeitada' }).first();
  await rejection.press('Enter');
  await expect(dialog(page, 'Nota rejeitada pela SEFAZ')).toContainText(/Código204.*Duplicidade/);
  await page.keyboard.press('Escape');

  await page.getByRole('checkbox', { name: 'Selecionar todas as notas com XML disponível' }).press('Space');
  const zip = page.waitForEvent('download');
  await doubleClick(button(page, 'Baixar ZIP'));
  expect((await zip).suggestedFilename()).toBe(`notas-fiscais-${today}.zip`);
  const xml = page.waitForEvent('download');
  await button(page.getByRole('row').nth(1), 'Baixar XML').click();
  const file = await xml;
  expect(file.suggestedFilename()).toBe('nfse-6.xml');
  expect(readFileSync(await file.path(), 'utf8')).toContain('<chNFe>');

  await button(page, 'Próxima página').click();
  await expect(page.getByText(/^31–\d\d de \d\d notas$/)).toBeVisible();
  await expect(button(page, 'Baixar ZIP')).toBeHidden();
});

test('a stand-alone note is cancelled once, with a reason', async ({ page, server }) => {
  const api = await apiAs('demo', server, oficina);
  const [destinatario] = await api<object[]>('GET', '/fiscal/nfe/avulsa/destinatarios');
  const itens = [{ descricao: 'Alternador', ncm: '85115010', quantidade: 1, valor_unitario_centavos: 50_000 }];
  await api('POST', '/fiscal/nfe/avulsa', { operacao: 'remessa_conserto', destinatario, itens });
  await openAs(page, 'demo', { company: oficina, path: 'relatorios' });
  await openTab(page, 'Fiscal');

  const note = page.getByRole('row').filter({ hasText: 'R$ 500,00' });
  await note.getByRole('button', { name: /^Ações da nota/ }).click();
  await page.getByRole('menuitem', { name: 'Cancelar nota' }).click();
  await page.getByLabel('Motivo do cancelamento').fill('catorze letras');
  await expect(button(page, 'Cancelar nota')).toBeDisabled();
  await page.getByLabel('Motivo do cancelamento').fill('Enviada para a oficina errada');
  await page.route('**/cancelar', (route) => route.fulfill({ status: 422, json: { detalhe: 'Fora do prazo.' } }), {
    times: 1,
  });
  await button(page, 'Cancelar nota').click();
  await expect(page.getByRole('alert')).toHaveText('Fora do prazo.');
  await doubleClick(button(page, 'Cancelar nota'));
  await expect(page.getByText(/^Nota nº \d+ cancelada$/)).toHaveCount(1);
  await expect(note).toContainText('Cancelada');
  await expect(note.getByRole('checkbox'), 'the menu that had the focus is gone').toBeFocused();
});

test('staff see only their own sales, and a failed read can be tried again', async ({ page, server }) => {
  const api = await apiAs('demo', server);
  const offered = await api<{ id: string; chave: string }[]>('GET', '/colaboradores/permissoes_disponiveis');
  const permissao_id = offered.find(({ chave }) => chave === 'dashboard:overview')?.id;
  await api('POST', `/colaboradores/${caixa}/permissoes`, { empresa_id: mercado, permissao_id });

  const sellers: (string | null)[] = [];
  page.on('response', (answer: Response) => {
    const { pathname, searchParams } = new URL(answer.url());
    if (pathname.endsWith('/dashboard/overview')) sellers.push(searchParams.get('responsavel_venda_id'));
  });
  let isDown = true;
  await page.route('**/dashboard/overview*', (route) =>
    isDown ? route.fulfill({ status: 400, json: {} }) : route.continue(),
  );
  await openAs(page, 'caixa', { company: mercado, path: 'relatorios' });
  await expect(page.getByRole('tab')).toHaveText(['Vendas', 'Contas a Receber', 'Fiscal']);
  await expect(page.getByText('Erro ao carregar relatório de vendas.')).toBeVisible();
  await expect(page.getByLabel('Data inicial')).toBeVisible();
  isDown = false;
  await button(page, 'Tentar Novamente').click();
  await expect(page.getByText(/· Eu \(usuário logado\)$/)).toBeVisible();
  await expect(region(page, 'Total no período')).toContainText('vendas');
  await expect(page.getByRole('combobox', { name: 'Vendedor' })).toBeHidden();
  expect(new Set(sellers)).toEqual(new Set(['me']));
});

test('on a phone no tab scrolls sideways, and each begins at its top', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, 'demo', { path: 'relatorios' });
  for (const [tab, last] of [
    ['Vendas', 'Vendas Recentes'],
    ['Análise operacional', 'Balanço do Período'],
    ['Contas a Receber', 'Listagem de vendas'],
    ['Fiscal', 'Nenhuma nota fiscal encontrada no período.'],
  ] as const) {
    await page.getByRole('tab', { name: tab }).click();
    await expect(page.getByText(last, { exact: true })).toBeVisible();
    const position = await page.locator('main > [data-page-scroll]').evaluate((box) => {
      const { scrollTop, scrollWidth, clientWidth } = box;
      box.scrollTo(0, box.scrollHeight);
      return { scrollTop, hidden: scrollWidth - clientWidth };
    });
    expect(position, tab).toEqual({ scrollTop: 0, hidden: 0 });
  }
});

function sell(api: CallApi, descricao: string, centavos: number, metodo: string) {
  return api('POST', '/vendas', {
    total: centavos / 100,
    items: [{ descricao, quantidade: 1, valor_unitario_centavos: centavos, total_centavos: centavos }],
    pagamentos: [{ metodo, valor_centavos: centavos, troco_centavos: 0 }],
  });
}

test.describe('in a browser in Portuguese', () => {
  test.use({ locale: 'pt-BR' });

  test('a whole date is taken wherever the click fell', async ({ page }) => {
    await openAs(page, 'demo', { path: 'relatorios' });
    const from = page.getByLabel('Data inicial');
    await from.click();
    await page.keyboard.type('15/02/2026');
    await expect(from).toHaveValue('2026-02-15');
    await page.keyboard.type('20042027');
    await expect(from).toHaveValue('2027-04-20');
    await page.keyboard.type('050127');
    await expect(from).toHaveValue('2027-01-05');
    // One Tab leads to the next date, past the calendar's button.
    await page.keyboard.press('Tab');
    await page.keyboard.type('31012027');
    await expect(page.getByLabel('Data final')).toHaveValue('2027-01-31');
    await expect(from).toHaveValue('2027-01-05');
    await from.click();
    await page.keyboard.type('2806');
    await page.waitForTimeout(600);
    await page.keyboard.type('2027');
    await expect(from).toHaveValue('2027-06-28');
    // A year that is typed anew is no part of a date.
    await page.keyboard.type('2012');
    await page.waitForTimeout(600);
    await page.keyboard.type('2011');
    await expect(from).toHaveValue('2011-06-28');
    await page.keyboard.press('ArrowUp');
    await page.keyboard.type('220272028');
    await expect(from).toHaveValue('2028-06-28');
  });
});
