import type { Page, Route } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import { atendente, vendedora } from '../../server/staff/demo/mercado.ts';
import type { ParcelaSalario } from '../../src/renderer/staff/colaborador-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { openRegister, scan, wakeCounter } from '../../testing/browser/counter.ts';
import { declineConsumer, payByPix, rice } from '../../testing/browser/counter-flows.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { expectInside, openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const openMember = (page: Page, id: string) => openAs(page, 'demo', { company: mercado, path: `colaboradores/${id}` });

test('a new cashier is set up, logs in, sells, and is kept out once blocked', async ({ page, browser, baseURL }) => {
  await openAs(page, 'demo', { company: mercado, path: 'colaboradores' });
  await button(page, 'Novo Colaborador').click();
  await page.keyboard.type('Noemi Prates');
  await button(page, 'Salvar').click();
  await expect(page.getByRole('alert')).toHaveText('O campo Email é obrigatório.');
  await page.getByLabel('Email').fill('noemi@exemplo.com.br');
  await page.getByLabel('Senha', { exact: true }).fill('segredo-1');
  await doubleClick(button(page, 'Salvar'));
  await expect(page.getByRole('heading', { name: 'Noemi Prates', level: 1 })).toBeVisible();

  await page.getByLabel('CPF').fill('900 100 709 33');
  await page.getByLabel('Cidade').fill('Campinas');
  await page.locator('[type=file]').setInputFiles('docs/counter.png');
  await expect(page.getByText('Foto atualizada')).toBeVisible();
  // What is being typed outlives the new photo.
  await expect(page.getByLabel('Cidade')).toHaveValue('Campinas');
  await button(page, 'Salvar').click();
  await expect(page.getByText('CPF: 900.100.709-33')).toBeVisible();

  await tab(page, 'Permissoes').click();
  await page.getByRole('switch', { name: 'Abrir o caixa' }).click();
  await page.getByPlaceholder('Buscar permissão...').fill('vender');
  await button(page, 'Marcar todas').click();
  await button(page, 'Salvar').click();
  await expect(page.getByText('Permissões atualizadas')).toBeVisible();

  await tab(page, 'Horários').click();
  await page.getByRole('switch', { name: 'Segunda-feira' }).click();
  await button(page, 'Salvar horários').click();
  await expect(page.getByText('Horários salvos com sucesso.')).toBeVisible();

  const cashier = await (await browser.newContext({ baseURL })).newPage();
  const logIn = async () => {
    await cashier.goto('');
    await cashier.getByLabel('Usuário, e-mail ou CPF').fill('noemi@exemplo.com.br');
    await cashier.getByLabel('Senha', { exact: true }).fill('segredo-1');
    await cashier.keyboard.press('Enter');
  };
  await logIn();
  await expectInside(cashier);
  await expect(cashier.getByRole('link', { name: 'Clientes' })).toBeHidden();
  await openRegister(cashier);
  await wakeCounter(cashier);
  await scan(cashier, rice);
  await payByPix(cashier);
  await declineConsumer(cashier);

  await tab(page, 'Permissoes').click();
  await page.getByRole('switch', { name: 'Ver clientes' }).click();
  await button(page, 'Salvar').click();
  // Meanwhile it reads "Salvando...".
  await expect(button(page, 'Salvar')).toBeVisible();
  await expect(page.getByText('Permissões atualizadas').first()).toBeVisible();
  await cashier.reload();
  await expect(cashier.getByRole('link', { name: 'Clientes' })).toBeVisible();

  await button(page, 'Voltar').click();
  await page.getByPlaceholder('Buscar colaboradores...').fill('noemi');
  await page.getByRole('switch', { name: 'Bloquear colaborador' }).click();
  await expect(page.getByRole('article')).toContainText('Bloqueado');
  await cashier.evaluate(() => localStorage.clear());
  await logIn();
  await expect(cashier.getByText('Usuário bloqueado')).toBeVisible();
});

test('rights that were refused stay chosen, and only they are sent again', async ({ page }) => {
  await openMember(page, vendedora);
  await tab(page, 'Permissoes').click();
  const customers = page.getByRole('switch', { name: 'Ver clientes' });
  const selling = page.getByRole('switch', { name: 'Vender', exact: true });
  await customers.click();
  await selling.click();
  await page.route('**/permissoes/*', (route) => route.fulfill({ status: 500, json: {} }), { times: 1 });
  await button(page, 'Salvar').click();
  await expect(page.getByText('Erro ao atualizar permissões.')).toBeVisible();
  await expect(customers).toBeChecked();
  await expect(selling).not.toBeChecked();

  const sent: string[] = [];
  page.on('request', (request) => {
    if (['POST', 'DELETE'].includes(request.method())) sent.push(request.method());
  });
  await button(page, 'Salvar').click();
  await expect(page.getByText('Permissões atualizadas')).toBeVisible();
  expect(sent).toEqual(['DELETE']);
  await page.reload();
  await tab(page, 'Permissoes').click();
  await expect(customers).toBeChecked();
  await expect(selling).not.toBeChecked();
});

test('a salary goes from weeks to halves to a month as it is on the screen', async ({ page, server }) => {
  const owner = await apiAs('demo', server);
  const stored = async () => {
    const instalments = await owner<ParcelaSalario[]>('GET', `/colaboradores/${vendedora}/parcelas`);
    return instalments.map(({ ordem, semana_no_mes, dia_pagamento, valor_centavos }) => [
      ordem,
      semana_no_mes ?? dia_pagamento,
      valor_centavos,
    ]);
  };
  await openMember(page, vendedora);
  await tab(page, 'Financeiro').click();
  await page.getByLabel('Valor da semana 4 (R$)').fill('');
  await page.getByLabel('Valor da semana 4 (R$)').pressSequentially('1.010,05');
  await saveFinances(page);
  expect(await stored()).toEqual([
    [2, 2, 90_000],
    [4, 4, 101_005],
  ]);

  await page.getByRole('radio', { name: 'Quinzenal' }).click();
  await page.getByRole('group', { name: 'Parcela 1' }).getByLabel('Dia do mes').fill('10');
  await page.getByRole('group', { name: 'Parcela 2' }).getByLabel('Dia do mes').fill('25');
  await saveFinances(page);
  expect(await stored()).toEqual([
    [1, 10, 90_000],
    [2, 25, 101_005],
  ]);

  await page.reload();
  await tab(page, 'Financeiro').click();
  await expect(page.getByRole('group', { name: 'Parcela 2' }).getByLabel('Valor (R$)')).toHaveValue('1.010,05');
  await page.getByRole('radio', { name: 'Mensal' }).click();
  await saveFinances(page);
  expect(await stored()).toEqual([[1, 10, 90_000]]);
});

test('a save overwrites neither an unread salary nor what changed elsewhere', async ({ page, server }) => {
  await page.route('**/parcelas', (route) => route.fulfill({ status: 400, json: {} }));
  await openMember(page, vendedora);
  await tab(page, 'Financeiro').click();
  const salary = page.getByRole('region', { name: 'Salário', exact: true });
  await expect(salary.getByRole('alert')).toBeVisible();
  const owner = await apiAs('demo', server);
  await owner('PATCH', `/colaboradores/${vendedora}`, { comissao: 7 });
  await page.getByRole('switch', { name: /^Liberar carteira/ }).click();
  await saveFinances(page);
  await page.unrouteAll();
  await button(page, 'Tentar Novamente').click();
  await expect(page.getByLabel('Valor da semana 2 (R$)')).toHaveValue('900,00');

  const staff = await owner<{ id: string }[]>('GET', '/colaboradores');
  expect(staff.find(({ id }) => id === vendedora)).toMatchObject({
    comissao: 7,
    liberar_carteira: false,
    pagamento_periodicidade: 'semanal',
  });
});

test('a range is stored at once, and pending commission locks the rules', async ({ page, server }) => {
  await openMember(page, atendente);
  await tab(page, 'Financeiro').click();
  await button(page, 'Nova faixa').click();
  await expect(page.getByLabel('Até (R$)')).toBeFocused();
  await page.keyboard.type('30.000,00');
  await page.getByLabel('Percentual (%)').fill('0,4');
  const loseAnswer = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route('**/faixas-comissao', loseAnswer, { times: 1 });
  await page.keyboard.press('Enter');
  await expect(page.getByText('Erro ao salvar')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(page.getByText('Até R$ 30.000,00 — 0.40%')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  const owner = await apiAs('demo', server);
  const amount = { valor_unitario: 150, total: 150, valor_unitario_centavos: 15_000, total_centavos: 15_000 };
  await owner('POST', '/caixa/abertura', { valor: 100 });
  await owner('POST', '/vendas', {
    total: 150,
    responsavel_venda_id: atendente,
    items: [{ ...amount, produto_id: null, tipo: 'produto', descricao: 'Cesta', quantidade: 1, componentes: null }],
    pagamentos: [{ metodo: 'dinheiro', valor_centavos: 15_000 }],
  });
  await page.reload();
  await tab(page, 'Financeiro').click();
  await expect(page.getByText(/^Existe comissão pendente para pagar/)).toBeVisible();
  await expect(page.getByRole('radio', { name: 'Fixo' })).toBeDisabled();
  await expect(page.getByRole('switch', { name: 'Repassar taxa de pagamento' })).toBeDisabled();
  await expect(page.getByRole('switch', { name: 'Pagar comissão de serviços' })).toBeEnabled();
});

async function saveFinances(page: Page): Promise<void> {
  await button(page, 'Salvar').click();
  // Meanwhile it reads "Salvando...".
  await expect(button(page, 'Salvar')).toBeVisible();
  await expect(page.getByText('Dados financeiros salvos com sucesso.').first()).toBeVisible();
}
