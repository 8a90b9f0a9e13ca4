import type { Page } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import {
  openCounter,
  postedSales,
  pressWhenFocused,
  scan,
  scanKeys,
  searchBox,
  wakeCounter,
} from '../../testing/browser/counter.ts';
import { choosePayment, lines, rice } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { typeBlind } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { holdNext } from '../../testing/browser/ordering.ts';

/** It was confirmed the day before: yesterday's register is in use until 5:00 of the day on which the test runs. */
async function leaveOpenOvernight(api: CallApi) {
  const [before, yesterday] = [addDays(todaySaoPaulo(), -2), addDays(todaySaoPaulo(), -1)];
  const opening = { valor: 50, criado_em_offline: `${yesterday}T23:15:00-03:00` };
  const { id } = await api<{ id: string }>('POST', '/caixa/abertura', opening);
  await api('PATCH', `/caixa/continuar/${id}`, { continuar_uso_date: before });
}

/** The movements that the page posts from now on. */
function postedMovements(page: Page) {
  const posted: [tipo: string, valor: number, observacoes?: string][] = [];
  page.on('request', (request) => {
    const tipo = request.method() === 'POST' && /\/api\/caixa\/(\w+)$/.exec(request.url())?.[1];
    if (tipo) posted.push([tipo, request.postDataJSON().valor, request.postDataJSON().observacoes]);
  });
  return posted;
}

async function refuseOnce(page: Page, path: string, mensagem: string) {
  await page.route(`**/api${path}`, (route) => route.fulfill({ status: 409, json: { mensagem } }), { times: 1 });
}

/** Stops at the last step of the payment. */
async function payRice(page: Page, method: 'Pix' | 'Pix online') {
  await scan(page, rice);
  await expect(page.getByLabel('Total da Venda')).toHaveText('R$ 27,90');
  await choosePayment(page, method);
  await expect(button(page, method === 'Pix' ? 'Finalizar' : 'Gerar Pix')).toBeEnabled();
}

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name });
const openingValue = (page: Page) => page.getByLabel('Valor inicial em caixa');

test("an earlier day's register is closed once, however often the opening is left", async ({ page, server }) => {
  await openAs(page, 'demo');
  const api = await apiAs(page, server);
  await leaveOpenOvernight(api);
  await page.reload();
  const movements = postedMovements(page);
  const check = dialog(page, 'Verificação de Caixa');
  await expect(check).toContainText(
    /um caixa aberto em \d\d\/\d\d\/\d{4} às \d\d:15 até \d\d\/\d\d\/\d{4}\.Deseja continuar/,
  );

  await expect(button(page, 'Continuar')).toBeFocused();
  await scan(page, '7891000100103');
  await page.keyboard.press('Tab');
  const answerClosing = await holdNext(page, '**/api/caixa/fechamento');
  await pressWhenFocused(button(page, 'Abrir Novo Caixa'));
  await scan(page, '7891000100103');
  answerClosing();
  await expect(page.getByText('Código não lançado')).toHaveCount(2);
  await expect(openingValue(page)).toHaveValue('');
  await pressWhenFocused(openingValue(page), 'Escape');
  await expect(check).toContainText('Nenhum caixa aberto foi encontrado.');
  await expect(button(page, 'Continuar')).toBeHidden();

  await expect(button(page, 'Abrir Novo Caixa')).toBeFocused();
  await scanKeys(page, '\n\n');
  await expect(openingValue(page)).toBeFocused();
  await scan(page, '7891000100103');
  await expect(openingValue(page)).toHaveValue('');
  await page.keyboard.type('1.000,00\n');
  await expect(page.getByText('Valor inicial: R$ 1.000,00')).toBeVisible();
  await expect(page.getByText('Novo caixa aberto')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(movements).toEqual([
    ['fechamento', 0, 'Fechado automaticamente para abrir novo caixa'],
    ['abertura', 1000, undefined],
  ]);
  await wakeCounter(page);
});

test('a counter that stays open through the night asks about the register before the first sale', async ({ page }) => {
  await page.clock.install();
  await openCounter(page);
  await page.route('**/api/caixa/status', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), precisaConfirmar: true } });
  });
  await page.clock.fastForward('24:00:00');
  await expect(dialog(page, 'Verificação de Caixa')).toContainText('continuar com esse caixa');
});

test("an earlier day's register is kept, and cash is put in and taken out", async ({ page, server }) => {
  await openAs(page, 'demo');
  const api = await apiAs(page, server);
  await leaveOpenOvernight(api);
  await page.reload();
  const movements = postedMovements(page);
  await pressWhenFocused(button(page, 'Continuar'));
  await expect(page.getByText('Caixa mantido')).toBeVisible();
  await wakeCounter(page);

  await page.keyboard.press('F4');
  const amount = page.getByLabel('Valor da entrada');
  await pressWhenFocused(amount);
  await expect(page.getByText('Valor inválido')).toBeVisible();
  await button(page, 'R$ 50,00').press('Enter');
  await pressWhenFocused(amount, '1');
  await expect(button(page, 'Confirmar R$ 500,01')).toBeEnabled();
  await page.keyboard.type('\n\n');
  await expect(page.getByText('Entrada de R$ 500,01 registrada com sucesso.')).toBeVisible();

  await refuseOnce(page, '/caixa/saida', 'Não há tanto na gaveta.');
  await pressWhenFocused(searchBox(page), 'F6');
  await expect(page.getByLabel('Valor da retirada')).toBeFocused();
  await page.keyboard.type('20,5');
  await page.keyboard.press('Tab');
  await page.keyboard.type('Gás \nÁgua');
  await page.keyboard.press('Control+Enter');
  await expect(page.getByText('Não há tanto na gaveta.')).toBeVisible();
  await page.keyboard.press('Control+Enter');
  await expect(searchBox(page)).toBeFocused();
  const withdrawal = ['saida', 20.5, 'Gás \nÁgua'];
  expect(movements).toEqual([['entrada', 500.01, ''], withdrawal, withdrawal]);

  await api('POST', '/caixa/fechamento', { valor: 0 });
  await page.keyboard.press('F4');
  await button(page, 'R$ 50,00').press('Enter');
  await pressWhenFocused(amount);
  await button(page, 'Abrir caixa').click();
  await pressWhenFocused(openingValue(page));
  await expect(page.getByText('Entrada de R$ 50,00 registrada com sucesso.')).toBeVisible();
});

test('a withdrawal whose answer was lost is booked once, and the next equal one is another', async ({
  page,
  server,
}) => {
  await openCounter(page);
  const api = await apiAs(page, server);
  const booked = async () =>
    (await api<{ observacoes: string }[]>('GET', '/caixa/movimentos')).filter(
      ({ observacoes }) => observacoes === 'Gás',
    );
  async function withdraw() {
    await pressWhenFocused(searchBox(page), 'F6');
    await button(page, 'R$ 50,00').press('Enter');
    await page.getByLabel('Observação').fill('Gás');
    await page.keyboard.press('Control+Enter');
  }

  await page.route('**/api/caixa/saida', (route) => route.fetch().then(() => route.fulfill({ status: 504 })), {
    times: 1,
  });
  await withdraw();
  await expect(page.getByText('Erro ao registrar retirada')).toBeVisible();
  await page.keyboard.press('Control+Enter');
  await expect(searchBox(page)).toBeFocused();
  expect(await booked()).toHaveLength(1);

  await withdraw();
  await expect.poll(booked).toHaveLength(2);
});

test('an Escape just as a dialog opens closes that one, not the one beneath', async ({ page }) => {
  await openAs(page, 'demo');
  await expect(button(page, 'Abrir Novo Caixa')).toBeFocused();
  const escaped = await page.evaluateHandle(() => ({
    done: new Promise<void>((resolve) => {
      function pressEscape({ target }: Event) {
        target?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }));
        resolve();
      }
      document.addEventListener('focusin', pressEscape, { once: true });
    }),
  }));
  await page.keyboard.press('Enter');
  await escaped.evaluate(({ done }) => done);
  await expect(openingValue(page)).toBeHidden();
  await expect(button(page, 'Abrir Novo Caixa')).toBeFocused();
});

test('a busy button takes no second press, and still has the focus after a refusal', async ({ page }) => {
  await openAs(page, 'demo');
  const movements = postedMovements(page);
  await pressWhenFocused(button(page, 'Abrir Novo Caixa'));
  await page.route('**/api/caixa/abertura', async (route) => {
    await pressWhenFocused(button(page, 'Abrindo...'));
    await route.fulfill({ status: 409, json: { mensagem: 'Gaveta em conferência.' } });
  });
  await expect(openingValue(page)).toBeFocused();
  await page.keyboard.type('10000');
  await button(page, 'Confirmar Abertura').press('Enter');
  await expect(page.getByText('Gaveta em conferência.')).toBeVisible();
  await expect(button(page, 'Confirmar Abertura')).toBeFocused();
  expect(movements).toHaveLength(1);
});

test('a payment waits for a register that was closed meanwhile', async ({ page, server }) => {
  await openCounter(page);
  const sales = postedSales(page);
  await payRice(page, 'Pix');
  const api = await apiAs(page, server);
  await api('POST', '/caixa/fechamento', { valor: 100 });

  await page.keyboard.press('F2');
  await pressWhenFocused(button(page, 'Abrir caixa'), 'Escape');
  await expect(button(page, 'Finalizar')).toBeEnabled();
  expect(sales).toEqual([]);

  await page.keyboard.press('F2');
  await pressWhenFocused(button(page, 'Abrir caixa'));
  await expect(openingValue(page)).toBeFocused();
  await page.keyboard.type('10000\n');
  await expect(page.getByText('Valor inicial: R$ 100,00')).toBeVisible();
  await expect(page.getByText('Caixa pronto')).toBeVisible();
  await expect(dialog(page, 'Pagamento')).toBeHidden();
  expect(sales).toHaveLength(1);
});

test("where the register closes daily, a payment closes an earlier day's first", async ({ page, server }) => {
  await openAs(page, 'demo');
  const api = await apiAs(page, server);
  await api('PATCH', `/empresa/${mercado}`, { caixa_fechamento_diario: true });
  await leaveOpenOvernight(api);
  await page.reload();
  await expect(dialog(page, 'Verificação de Caixa')).toContainText('Esta empresa exige o fechamento diário do caixa.');
  await expect(button(page, 'Continuar')).toBeHidden();
  await pressWhenFocused(button(page, 'Abrir Novo Caixa'), 'Escape');
  await wakeCounter(page);

  const [sales, movements] = [postedSales(page), postedMovements(page)];
  await payRice(page, 'Pix');
  await page.keyboard.press('F2');
  // The amount is typed, and corrected, while the old register is still being closed.
  const answerClosing = await holdNext(page, '**/api/caixa/fechamento');
  await pressWhenFocused(button(page, 'Sim, fechar e abrir novo'));
  await typeBlind(page, '105 Backspace 000 Enter');
  answerClosing();
  await expect(page.getByText('Caixa pronto')).toBeVisible();
  await expect.poll(() => sales).toHaveLength(1);
  expect(movements).toEqual([
    ['fechamento', 0, 'Fechamento automático — caixa do dia anterior'],
    ['abertura', 100, undefined],
  ]);
});

test('more than there is in stock is neither rung up nor paid', async ({ page, server }) => {
  await openCounter(page);
  await page.keyboard.type('*900\n');
  await scan(page, rice);
  await expect(page.getByText(/^"Arroz.* em estoque/)).toBeVisible();
  await expect(lines(page)).toHaveCount(0);
  await page.keyboard.press('Escape');
  await scan(page, rice);
  await expect(lines(page)).toHaveCount(1);

  const owner = await apiAs('demo', server);
  const found = await owner<{ data: { id: string }[] }>('GET', '/produtos?search=arroz');
  for (const { id } of found.data) await owner('PATCH', `/produtos/${id}`, { estoque: 0 });
  await page.keyboard.press('F2');
  await expect(page.getByText('está sem estoque suficiente')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a paid PIX whose sale fails is recorded again without a second charge', async ({ page }) => {
  await openCounter(page);
  const sales = postedSales(page);
  await payRice(page, 'Pix online');
  await page.keyboard.press('F2');
  await expect(page.getByLabel('CPF obrigatório')).toBeFocused();
  await page.keyboard.type('900.100.908-5\n');
  await expect(page.getByText('CPF inválido')).toBeVisible();
  await page.keyboard.type('1\n');
  await expect(page.getByAltText('QR Code Pix')).not.toHaveJSProperty('naturalWidth', 0);

  await refuseOnce(page, '/vendas', 'Estoque em conferência.');
  await button(page, 'Confirmar pagamento').press('Enter');
  await expect(button(page, 'Registrar novamente')).toBeEnabled();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('alertdialog')).toContainText('O PIX já foi pago.');
  await pressWhenFocused(button(page, 'Voltar'));
  await pressWhenFocused(dialog(page, 'PIX Online'));

  await expect(dialog(page, 'PIX Online')).toBeHidden();
  expect(sales).toHaveLength(2);
  expect(sales[1]).toEqual(sales[0]);
  expect(sales[1]).toMatchObject({
    cpf_consumidor: '90010090851',
    pagamentos: [{ metodo: 'pix_online', valor_centavos: 2790 }],
  });
});

test('a dialog that opens as another closes keeps what is typed at once', async ({ page }) => {
  await openCounter(page);
  await payRice(page, 'Pix online');
  await page.evaluate(() => {
    addEventListener('focusin', function typeFirstDigit({ target }) {
      if (!(target as Element).matches('[placeholder="000.000.000-00"]')) return;
      removeEventListener('focusin', typeFirstDigit);
      queueMicrotask(() => document.execCommand('insertText', false, '9'));
    });
  });
  await page.keyboard.press('F2');
  const cpf = page.getByLabel('CPF obrigatório');
  await expect(cpf).toHaveValue('9');
  await scan(page, rice);
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await page.keyboard.type('001', { delay: 20 });
  await expect(cpf).toHaveValue('9001');

  await page.keyboard.press('Escape');
  await expect(searchBox(page)).toBeFocused();
});
