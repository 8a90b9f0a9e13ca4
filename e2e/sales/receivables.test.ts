import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { mercado } from '../../server/demo/empresas.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { toCentavos } from '../../src/renderer/data/money.ts';
import type { AbatimentoCaixa, ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import type { VendaPendente } from '../../src/renderer/sales/conta-receber-record.ts';
import type { VendaDetalhe } from '../../src/renderer/sales/venda-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const line = (page: Page, name: string) => page.getByRole('row', { name });
const customerId = (name: string) => demoId('cliente', `${mercado} ${name}`);

test('a debtor is charged, and pays an overdue installment, two sales in two ways and a part of another', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server);
  for (const centavos of [4000, 6000]) await sellOnCredit(api, 'Caio Fontana', centavos);
  await openReceivables(page);

  await line(page, 'Eduardo Pires').click();
  await button(page, 'Cobrar no WhatsApp').click();
  await expect(page.getByLabel('Mensagem')).toHaveValue(
    /Eduardo.*#109: R\$\s74,41 \(venceu em.*#109: R\$\s72,78 \(vence em.*Total em aberto: R\$\s219,97/s,
  );
  await button(page, 'Enviar cobrança').click();
  await expect(page.getByText('Eduardo Pires recebeu no WhatsApp.')).toBeVisible();
  await button(page, 'Cobrar no WhatsApp').click();
  await expect(page.getByText(/Última cobrança enviada em \d\d\/\d\d, \d\d:\d\d/)).toBeVisible();
  await doubleClick(button(page, 'Enviar cobrança'));
  await expect(page.getByRole('alert')).toContainText('já foi cobrado');
  await expect(button(page, 'Enviar mesmo assim'), 'an Enter held down sends nothing').not.toBeFocused();
  // What is pressed before anybody can have read the warning doesn't count.
  await page.waitForTimeout(500);
  await button(page, 'Enviar mesmo assim').click();

  await pickAndPayBy(page, /Parcela 1.*74,41/, 'Cartão de Débito');
  await button(page, 'Confirmar').click();
  await expect(line(page, 'Eduardo Pires')).toContainText(/74,41.*145,56.*Pendentes/);

  await line(page, 'Caio Fontana').click();
  await pickAndPayBy(page, /Selecionar todos/, 'Misto');
  await page.getByLabel('Dinheiro').fill('7000');
  await expect(button(page, 'Confirmar')).toBeDisabled();
  await page.getByLabel('PIX').fill('3000');
  await button(page, 'Confirmar').click();
  await button(page, 'Abrir caixa').click();
  await button(page, 'Confirmar Abertura').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(line(page, 'Caio Fontana')).toBeHidden();

  await line(page, 'Eduardo Pires').click();
  await pickAndPayBy(page, /Selecionar todos/, 'Dinheiro');
  await page.getByLabel('Valor de abatimento').fill('10000');
  const newDate = addDays(todaySaoPaulo(), 70);
  await page.getByLabel('Nova Data de Vencimento').fill(newDate);
  await page.getByLabel('Valor Recebido').fill('9000');
  await expect(button(page, 'Confirmar')).toBeDisabled();
  await page.getByLabel('Valor Recebido').fill('12000');
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/abatimento', (route) => held.then(() => route.continue()));
  await button(page, 'Confirmar').focus();
  for (const key of ['Enter', 'Enter', 'Escape']) await page.keyboard.press(key);
  await expect(button(page, 'Cancelar')).toBeDisabled();
  release();
  await expect(page.getByText(/^Troco: R\$\s20,00$/)).toBeVisible();
  await expect(line(page, 'Eduardo Pires')).toContainText(/174,41.*45,56/);

  const [sale] = await api<VendaPendente[]>('GET', `/vendas/pending/${customerId('Eduardo Pires')}`);
  expect(sale?.pagamentos.filter(({ status }) => status === 'pendente')).toMatchObject([
    { saldo: 45.56, prazoPagamento: newDate },
  ]);
  expect(await received(api)).toEqual({ closing: 20_000, cartao_debito: 7441, dinheiro: 17_000, pix: 3000 });
});

test('a part payment whose answer is lost shows in the debts, and is booked once', async ({ page, server }) => {
  const api = await apiAs('demo', server);
  await sellOnCredit(api, 'Caio Fontana', 10_000);
  await api('POST', '/caixa/abertura', { valor: 100 });
  await openReceivables(page);
  await line(page, 'Caio Fontana').click();
  await pickAndPayBy(page, /Selecionar todos/, 'PIX');
  await page.getByLabel('Valor de abatimento').fill('3000');

  await page.route('**/abatimento', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await button(page, 'Confirmar').click();
  await expect(page.getByText('Confira as dívidas do cliente antes de tentar de novo.')).toBeVisible();
  await expect(page.getByRole('checkbox', { name: /Selecionar todos/ })).toBeVisible();
  await expect(page.getByRole('dialog')).toContainText('70,00');
  await button(page, 'Cancelar').click();
  await expect(line(page, 'Caio Fontana')).toContainText('70,00');
  expect(await received(api)).toEqual({ closing: 3000, pix: 3000 });
});

async function openReceivables(page: Page) {
  await openAs(page, 'demo', { path: 'relatorios' });
  await page.getByRole('tab', { name: 'Contas a Receber' }).click();
}

async function pickAndPayBy(page: Page, entry: RegExp, method: string) {
  await page.getByRole('checkbox', { name: entry }).click();
  await button(page, 'Próximo').click();
  await page.getByRole('radio', { name: method }).click();
  await button(page, 'Próximo').click();
}

function sellOnCredit(api: CallApi, customer: string, centavos: number) {
  return api('POST', '/vendas', {
    cliente_id: customerId(customer),
    total: centavos / 100,
    items: [{ descricao: 'Entrega', quantidade: 1, valor_unitario_centavos: centavos, total_centavos: centavos }],
    pagamentos: [{ metodo: 'prazo', valor_centavos: centavos }],
  });
}

/** The shift's debt payments in centavos: the closing's figure, and what their sales recorded by method. */
async function received(api: CallApi) {
  const { recebimentosDeDividas, periodo } = await api<ResumoCaixa>('GET', '/caixa/resumo');
  const payments = await api<AbatimentoCaixa[]>('GET', `/caixa/abatimentos?inicio=${periodo.inicio}`);
  const totals: Record<string, number> = { closing: toCentavos(recebimentosDeDividas[0]?.total) };
  for (const id of new Set(payments.map(({ venda_id }) => venda_id))) {
    for (const { metodo, valor, metadados } of (await api<VendaDetalhe>('GET', `/vendas/${id}`)).pagamentos) {
      if (metadados?.abatimento) totals[metodo] = (totals[metodo] ?? 0) + toCentavos(valor);
    }
  }
  return totals;
}
