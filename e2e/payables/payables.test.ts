import type { Locator, Page } from '@playwright/test';
import { bar, mercado } from '../../server/demo/empresas.ts';
import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { ContaPagar } from '../../src/renderer/payables/conta-pagar-record.ts';
import type { ValeColaborador } from '../../src/renderer/staff/comissao-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { scan } from '../../testing/browser/counter.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { dragByMouse } from '../../testing/browser/dragging.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { holdNext } from '../../testing/browser/ordering.ts';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name });
const column = (page: Page, name: string) => page.getByRole('region', { name, exact: true });
const card = (place: Page | Locator, name: string) => place.getByRole('group', { name, exact: true });
const today = todaySaoPaulo();

test('a bill is entered once by keyboard, is paid with its charges, and counts as an expense until it is open again', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server, mercado);
  const spentToday = async () => {
    const path = `/dashboard/analise-operacional?startDate=${today}&endDate=${today}`;
    return (await api<{ contasPagas: { totalDespesas: number } }>('GET', path)).contasPagas.totalDespesas;
  };
  const before = await spentToday();
  await openAs(page, 'demo', { company: mercado, path: 'contas-pagar' });

  await button(page, 'Nova Conta').press('Enter');
  await expect(button(page, /Conta Única/)).toBeFocused();
  await press(page, 'Enter');
  await expect(field(page, 'Descrição')).toBeFocused();
  await page.keyboard.type('Troca do toldo');
  await press(page, 'Tab');
  await page.keyboard.type('15010');
  await press(page, 'Tab');
  // An article is no date, and leaves nothing behind.
  await scan(page, '7891234567895');
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await page.keyboard.type('050227');
  await expect(button(page, /^Vencimento/)).toHaveText('05/02/2027');
  // One that is left incomplete isn't saved as the date before it.
  await page.keyboard.type('0603');
  await button(page, 'Criar Conta').click();
  await expect(page.getByText('Data incompleta')).toBeVisible();
  await page.keyboard.type('2027');
  await expect(button(page, /^Vencimento/)).toHaveText('06/03/2027');
  // Who has clicked it types over its calendar.
  await button(page, /^Vencimento/).click();
  const dueDate = today.split('-').reverse();
  await page.keyboard.type(dueDate.join(''));
  await expect(button(page, /^Vencimento/)).toHaveText(dueDate.join('/'));
  await expect(button(page, /^Vencimento/)).toBeFocused();
  // As a hand goes on: an Enter right after so many digits would be a scanner's.
  await press(page, 'Tab');
  await register(page, 'Novo Fornecedor', 'Nome do fornecedor', 'Toldos Aurora');
  await choose(page, 'Fornecedor', 'Toldos Aurora');
  await register(page, 'Nova Categoria', 'Nome da Categoria', 'Fachada');
  await choose(page, 'Categoria', 'Fachada');

  // The server takes the bill, but its answer is lost.
  await page.route(
    '**/contas-pagar',
    async (route) => {
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await button(page, 'Criar Conta').press('Enter');
  await expect(page.getByText('Erro ao criar conta a pagar.')).toBeVisible();
  await expect(field(page, 'Descrição')).toHaveValue('Troca do toldo');
  await button(page, 'Criar Conta').press('Enter');
  await expect(page.getByText('Conta criada')).toBeVisible();

  await page.getByRole('searchbox').fill('aurora');
  await expect(page.locator('[data-card]')).toHaveCount(1);
  await card(column(page, 'Vencendo'), 'Troca do toldo').press('Enter');
  for (const [name, typed] of [
    ['Juros', '10'],
    ['Multa', '20'],
    ['Desconto', '5'],
  ] as const) {
    await page.getByLabel(name, { exact: true }).focus();
    await page.keyboard.type(typed);
  }
  await choose(page, 'Status', 'Pago');
  await expect(page.getByRole('dialog')).toContainText(/Total Pago:R\$\s150,35/);
  const answerBoard = await holdNext(page, '**/contas-pagar?search=*');
  await doubleClick(button(page, 'Salvar Alterações'));
  await expect(page.getByText('Conta atualizada')).toBeVisible();
  await expect(page.getByRole('dialog'), 'no click meets a board that is about to move').toBeVisible();
  answerBoard();
  const paid = card(column(page, 'Pagas'), 'Troca do toldo');
  await expect(paid).toContainText('Pago em');
  expect(await spentToday()).toBeCloseTo(before + 150.35, 2);

  await dragByMouse(paid, column(page, 'Vencidas'));
  await expect(page.getByText('Conta "Troca do toldo" movida para vencida')).toBeVisible();
  expect(await spentToday()).toBeCloseTo(before, 2);

  // Somebody else pays it while it is open here.
  const [bill] = await api<ContaPagar[]>('GET', '/contas-pagar?search=toldo');
  const open = card(column(page, 'Vencidas'), 'Troca do toldo');
  await open.press('Enter');
  await field(page, 'Observações').fill('Nota 118');
  await choose(page, 'Status', 'Pago');
  await api('PATCH', `/contas-pagar/${bill?.id}/status`, { status: 'pago' });
  await button(page, 'Salvar Alterações').click();
  await expect(page.getByText(/^Esta conta já estava paga desde/)).toBeVisible();
  await page.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Vencida' }).click();
  await button(page, 'Salvar Alterações').click();
  await expect(paid).toBeVisible();
  expect(await api('GET', '/contas-pagar?search=toldo')).toMatchObject([{ observacoes: 'Nota 118', juros: 0.1 }]);
  await dragByMouse(paid, column(page, 'Vencidas'));
  await expect(open).toBeVisible();
  for (const width of [390, 1000, 1280]) {
    await page.setViewportSize({ width, height: 720 });
    await expect(page.getByText('1 vencidas').filter({ visible: true })).toHaveCount(1);
  }

  await page.route('**/status', (route) => route.abort());
  await dragByMouse(card(column(page, 'Vencidas'), 'Troca do toldo'), column(page, 'Pagas'));
  await expect(page.getByText('Não foi possível atualizar o status da conta')).toBeVisible();
  await expect(card(column(page, 'Vencidas'), 'Troca do toldo')).toBeVisible();
});

test('a salary that is dragged to the paid ones is paid at once, and the form takes advances off', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server, mercado);
  const [advance] = (await api<ValeColaborador[]>('GET', '/colaboradores/vales')).filter(
    ({ status }) => status === 'ativo',
  );
  const salary = { tipo_conta: 'salario_colaborador', colaborador_id: advance?.colaborador_id, vencimento: today };
  await api('POST', '/contas-pagar', { descricao: 'Ordenado do mês', valor: 1500, ...salary });
  await openAs(page, 'demo', { company: mercado, path: 'contas-pagar' });
  const salaries = () => api<ContaPagar[]>('GET', '/contas-pagar?search=ordenado');
  await dragByMouse(card(page, 'Ordenado do mês'), column(page, 'Pagas'));
  await expect(page.getByText('Conta "Ordenado do mês" movida para pago')).toBeVisible();
  expect(await salaries()).toMatchObject([{ status: 'pago', desconto: 0, vale_ids: [] }]);

  await api('POST', '/contas-pagar', { descricao: 'Ordenado seguinte', valor: 1500, ...salary });
  await page.reload();
  await card(page, 'Ordenado seguinte').press('Enter');
  await choose(page, 'Status', 'Pago');
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(1);
  await button(page, 'Salvar Alterações').click();
  await expect(card(column(page, 'Pagas'), 'Ordenado seguinte')).toBeVisible();
  expect(await salaries()).toContainEqual(
    expect.objectContaining({ desconto: Number(advance?.valor_centavos) / 100, vale_ids: [advance?.id] }),
  );
});

test('a rule makes its bills by itself, and leaves them when it is edited or deleted', async ({ page }) => {
  await openAs(page, 'demo', { company: bar, path: 'contas-pagar' });
  await button(page, 'Nova Conta').click();
  await button(page, /Conta Recorrente/).click();
  await field(page, 'Descrição').fill('Aluguel do salão');
  await page.getByLabel('Valor').fill('150000');
  await page.getByLabel('Dia do mês').fill('31');
  await doubleClick(button(page, 'Criar Recorrência'));
  await expect(page.getByText('Conta recorrente criada com sucesso!')).toBeVisible();
  await press(page, 'Escape');
  const rent = card(page, 'Aluguel do salão');
  await expect(rent).toHaveCount(1);
  await page.reload();
  await expect(rent).toHaveCount(1);

  await button(page, 'Recorrentes').click();
  await button(page, 'Editar recorrente').click();
  await expect(page.getByLabel('Valor')).toHaveValue('1.500,00');
  await page.getByLabel('Valor').fill('180000');
  await button(page, 'Salvar alterações').click();
  await expect(page.getByRole('listitem')).toContainText(/1\.800,00/);
  await button(page, 'Excluir recorrente').click();
  await button(page, 'Excluir').click();
  await expect(page.getByText('Nenhuma conta recorrente encontrada.')).toBeVisible();
  await press(page, 'Escape');
  await expect(button(page, 'Recorrentes')).toBeHidden();
  await expect(rent).toContainText(/1\.500,00/);
});

/** Without leaving the bill. */
async function register(page: Page, create: string, label: string, name: string): Promise<void> {
  await button(page, create).press('Enter');
  await expect(field(page, label).last()).toBeFocused();
  await page.keyboard.type(name);
  await press(page, 'Enter');
  await expect(button(page, create)).toBeFocused();
}

async function choose(page: Page, name: string, option: string): Promise<void> {
  const select = page.getByRole('combobox', { name });
  await select.press('Enter');
  await expect(page.getByRole('option', { name: option })).toBeVisible();
  await page.keyboard.type(option);
  await press(page, 'Enter');
  await expect(select).toContainText(option);
}
