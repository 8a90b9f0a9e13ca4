import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { mercado } from '../../server/demo/empresas.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { StatusCaixa } from '../../src/renderer/sales/caixa-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const tile = (page: Page, name: string) => page.getByRole('article', { name, exact: true });
const balance = (page: Page) => page.getByLabel(/^Saldo (Final )?em Caixa$/);
const note = (page: Page) => page.getByRole('textbox', { name: 'Observações do Fechamento' });
const confirmButton = (page: Page) => page.getByRole('alertdialog').getByRole('button', { name: 'Fechar Caixa' });
const yesterday = () => addDays(todaySaoPaulo(), -1);

test.beforeEach(({ context }) =>
  context.addInitScript(() => {
    window.print = () => {
      localStorage.printed = document.body.textContent.replace(/\s+/g, ' ');
      dispatchEvent(new Event('afterprint'));
    };
  }),
);

test('each tile agrees with what stands behind it, and the shift is closed once and printed', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', { registerOpen: true });
  const api = await apiAs(page, server);
  await sell(api, [{ metodo: 'dinheiro', valor_centavos: 5580, recebido_centavos: 6000, troco_centavos: 420 }]);
  await sell(api, [{ metodo: 'cartao_debito', valor_centavos: 4000 }]);
  await sell(api, Array(3).fill({ metodo: 'prazo', valor_centavos: 3000 }), 'Caio Fontana');
  const [debt] = await api<{ id: string }[]>('GET', `/vendas/search?q=Amanda&endDate=${yesterday()}`);
  await api('POST', `/vendas/${debt?.id}/abatimento`, {
    valor_centavos: 200,
    metodo: 'dinheiro',
    prazo_pagamento: '2099-01-10',
  });
  await api('POST', '/caixa/entrada', { valor: 25, observacoes: 'Moedas' });
  await api('POST', '/caixa/saida', { valor: 50 });
  await page.getByRole('link', { name: 'Fechamento de Caixa' }).click();
  // Less the debit card's fee of R$ 0,56.
  await expect(balance(page)).toHaveText('R$ 172,24');

  for (const [name, figure, behind] of [
    ['Dinheiro (Gaveta)', '55,80', /Recebido do cliente.*60,00.*Troco devolvido.*4,20.*Líquido na gaveta.*55,80/],
    ['Recebido de Dívidas', '2,00', /Amanda Torres.*Total recebidoR\$\s2,00/],
    ['Entradas de Caixa', '25,00', /registradasReforçoMoedas[^R]*\+R\$\s25,00$/],
    ['Saídas de Caixa', '50,00', /registradasRetiradaSem observação[^R]*-R\$\s50,00$/],
    ['A prazo', '90,00', /1 cliente\(s\) · 1 venda\(s\) · Total R\$\s90,00.*Caio Fontana/],
  ] as const) {
    await expect(tile(page, name)).toContainText(`R$ ${figure}`);
    await tile(page, name).getByRole('button').click();
    await expect(page.getByRole('dialog')).toContainText(behind);
    await page.keyboard.press('Escape');
  }

  await note(page).fill('Conferido por Helena');
  await sell(api, [{ metodo: 'pix', valor_centavos: 1000 }]);
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')));
  await expect(balance(page)).toHaveText('R$ 182,24');
  await expect(note(page)).toHaveValue('Conferido por Helena');

  const closings: unknown[] = [];
  page.on(
    'request',
    (request) => request.url().endsWith('/api/caixa/fechamento') && closings.push(request.postDataJSON()),
  );
  await button(page, 'Fechar Caixa').click();
  await expect(page.getByRole('alertdialog')).toContainText('O saldo atual é de R$ 182,24.');
  // Another counter takes cash out while the question stands.
  await api('POST', '/caixa/saida', { valor: 200 });
  await doubleClick(confirmButton(page));
  await expect(page.getByRole('dialog', { name: 'Caixa Fechado!' })).toContainText('-R$ 17,76');

  for (const model of ['Térmica', 'A4', 'PDF']) {
    await button(page, 'Imprimir Fechamento').click();
    if (model === 'PDF') await page.getByRole('radio', { name: 'Simples' }).click();
    const text = await printedBy(page, () => page.getByRole('button', { name: model }).click());
    expect(text).toMatch(/FECHAMENTO DE CAIXA.*Vendas Pagas \(3\)R\$ 105,80.*-R\$ 17,76/);
    expect(text).toContain('Conferido por Helena');
    expect(/produtos vendidos/i.test(text)).toBe(model !== 'PDF');
  }
  await button(page, 'Fechar').click();
  await expect(page.getByText('Observações: Conferido por Helena')).toBeVisible();
  expect(closings).toMatchObject([{ valor: -17.76, observacoes: 'Conferido por Helena' }]);

  await button(page, 'Voltar para o Sistema').click();
  await expect(page.getByText('Nenhum caixa aberto foi encontrado.')).toBeVisible();
});

test("on a phone: a day that can't be read offers nothing, and yesterday prints as closed", async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, 'demo');
  await button(page, 'Abrir Caixa').click();
  await page.getByLabel('Valor inicial em caixa').fill('8000');
  await button(page, 'Confirmar Abertura').click();
  await button(page, 'Fechar Caixa').click();
  await expect(balance(page)).toHaveText('R$ 80,00');
  await note(page).fill('Nota de hoje');

  await page.route('**/caixa/historico*', (route) => route.fulfill({ status: 403, json: {} }), { times: 1 });
  await page.getByLabel('Filtrar por dia:').fill(yesterday());
  await expect(page.getByRole('alert')).toContainText('Erro ao carregar resumo do caixa');
  await expect(button(page, 'Imprimir')).toBeHidden();
  await button(page, 'Tentar Novamente').click();
  await expect(tile(page, 'Saídas de Caixa')).toContainText('118,50');
  await expect(button(page, 'Fechar Caixa')).toBeHidden();
  await button(page, 'Imprimir').click();
  const text = await printedBy(page, () => page.getByRole('button', { name: 'Térmica' }).click());
  expect(text).toContain('*** CAIXA FECHADO ***');
  expect(text).not.toContain('Nota de hoje');

  await button(page, 'Voltar para o caixa atual').click();
  await page.route('**/api/caixa/fechamento', (route) => route.fulfill({ status: 409, json: {} }), { times: 1 });
  await button(page, 'Fechar Caixa').click();
  await confirmButton(page).click();
  await expect(page.getByText('Não foi possível fechar o caixa. Tente novamente.')).toBeVisible();
  // The second try is recorded, and its answer lost.
  await page.route('**/api/caixa/fechamento', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await confirmButton(page).click();
  await expect(page.getByRole('dialog', { name: 'Caixa Fechado!' })).toBeVisible();
  await button(page, 'Fechar').click();
  await expect(page.getByText('Observações: Nota de hoje')).toBeVisible();
});

test('a register left open since an earlier day is asked about until a new one is open', async ({ page, server }) => {
  await openAs(page, 'demo', { registerOpen: true });
  const old = await (await apiAs(page, server))<StatusCaixa>('GET', '/caixa/status');
  await page.route('**/caixa/status', async (route) => {
    const json: StatusCaixa = await (await route.fetch()).json();
    await route.fulfill({
      json: json.ultimoCaixa?.id === old.ultimoCaixa?.id ? { ...json, status: 'aberto_antigo' } : json,
    });
  });
  await page.goto('caixa/fechamento');
  await button(page, 'Abrir Novo Caixa').click();
  await page.getByLabel('Valor inicial em caixa').fill('3000');
  await button(page, 'Confirmar Abertura').click();
  await expect(balance(page)).toHaveText('R$ 30,00');
});

function sell(api: CallApi, pagamentos: { valor_centavos: number; [field: string]: unknown }[], customer?: string) {
  const centavos = pagamentos.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  return api('POST', '/vendas', {
    cliente_id: customer && demoId('cliente', `${mercado} ${customer}`),
    total: centavos / 100,
    items: [{ descricao: 'Entrega', quantidade: 1, valor_unitario_centavos: centavos, total_centavos: centavos }],
    pagamentos,
  });
}

/** The text of the page that the browser is asked to print. */
async function printedBy(page: Page, act: () => Promise<void>): Promise<string> {
  const printed = () => page.evaluate(() => localStorage.getItem('printed') ?? '');
  await page.evaluate(() => localStorage.removeItem('printed'));
  await act();
  await expect.poll(printed).not.toBe('');
  return printed();
}
