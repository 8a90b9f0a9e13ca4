import type { Page } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { ean13 } from '../../server/demo/ean13.ts';
import { locacao } from '../../server/demo/empresas.ts';
import type { Contrato, ContratoResumo } from '../../src/renderer/contracts/contrato-record.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { Produto } from '../../src/renderer/products/produto-record.ts';
import type { DashboardOverview } from '../../src/renderer/reports/dashboard-record.ts';
import type { ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import type { VendaPendente } from '../../src/renderer/sales/conta-receber-record.ts';
import type { MovimentoEstoque } from '../../src/renderer/stock/movements/movimentos-estoque-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { scan, scanKeys } from '../../testing/browser/counter.ts';
import { pickCustomer } from '../../testing/browser/counter-flows.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const row = (page: Page, name: RegExp) => page.getByRole('row', { name });
const gown = 'Vestido de Noiva Renda 40';
const productId = (nome: string) => demoId('produto', `${locacao} ${nome}`);
const customerId = demoId('cliente', `${locacao} Amanda Torres`);
const inTwoMonths = addDays(todaySaoPaulo(), 60);
const tomorrow = addDays(todaySaoPaulo(), 1);

test('a rental is written by keyboard, charges its deposit once, and says the same after an untouched save', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server, locacao);
  await openContracts(page);
  await page.getByRole('radio', { name: 'Modelos' }).press('Space');
  await button(page, 'Novo Modelo').press('Enter');
  await page.getByLabel('Nome').pressSequentially('Locação expressa');
  await page.getByLabel('Template').pressSequentially('{{cliente_nome}}: {{itens_contrato}}. {{valor_locacao}}');
  await button(page, 'Criar modelo').press('Enter');
  await expect(row(page, /Locação expressa/)).toBeVisible();
  await page.getByRole('radio', { name: 'Contratos' }).press('Space');

  await startContract(page, 'expressa');
  await fillPeriod(page, inTwoMonths);
  await addProduct(page, 'Smoking Preto 50');
  await expect(page.getByLabel('Quantidade')).toBeFocused();
  // The next piece's barcode is no quantity of this one.
  await scan(page, ean13(8010), Date.now() - 500);
  await expect(page.getByRole('dialog', { name: 'Confirmar produto' })).toBeVisible();
  await press(page, 'Enter');
  await expect(page.getByRole('listitem', { name: gown })).toBeVisible();
  await expect(page.getByLabel('Quantidade')).toBeFocused();
  await button(page, 'Adicionar adicional').press('Enter');
  for (const typed of ['Ajuste de barra', '1500', '2']) {
    await page.keyboard.type(typed);
    await press(page, 'Tab');
  }
  await button(page, 'Depois').press('Enter');
  await typeInto(page, 'Valor base da locação', '100000');
  await page.getByRole('radiogroup', { name: 'Desconto em' }).getByRole('radio', { name: '%' }).press('Space');
  await typeInto(page, 'Desconto', '10');
  await button(page, '3x').press('Enter');
  await button(page, 'Sim').press('Enter');
  await typeInto(page, 'Valor da caução', '27000');
  await button(page, 'Criar contrato').focus();
  // A double press.
  await scanKeys(page, '\n\n');
  const listed = row(page, /Amanda Torres.*927,00.*270,00.*657,00/);
  await expect(listed).toBeVisible();

  const stored = await newestContract(api);
  expect(stored).toMatchObject({ valor_total_centavos: 92_700, configuracoes_json: { parcelas: 3 } });
  expect(stored.texto_snapshot).toMatch(/^Amanda Torres: 1x Smoking Preto 50.*\n.*\n2x Ajuste de barra.*R\$\s927,00$/);
  expect((await api<Produto>('GET', `/produtos/${productId(gown)}`)).estoque_reservado).toBeGreaterThan(0);

  await choose(page, /927,00/, 'Editar');
  await expect(page.getByLabel('Valor da caução', { exact: true })).toHaveValue('270,00');
  await button(page, 'Salvar contrato').click();
  await expect(page.getByText('Contrato atualizado')).toBeVisible();
  expect(agreed(await newestContract(api))).toEqual(agreed(stored));
  expect((await api<ResumoCaixa>('GET', '/caixa/resumo')).totalVendas).toBe(270);

  // Somebody else gives the customer two more days while the notes are typed.
  await choose(page, /927,00/, 'Editar');
  await page.getByLabel('Observações').fill('Ligar antes');
  const longer = { data_fim: addDays(inTwoMonths, 5) };
  await api('PATCH', `/contratos/${stored.id}`, { ...stored, ...longer, atualizado_em: undefined });
  await button(page, 'Salvar contrato').click();
  await expect(page.getByText('Outra pessoa salvou mudanças enquanto isso')).toBeVisible();
  await expect(page.getByLabel('Data da devolução')).toHaveValue(longer.data_fim);
  await button(page, 'Salvar contrato').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(await newestContract(api)).toMatchObject({ observacoes: 'Ligar antes', ...longer });

  await choose(page, /927,00/, 'Ver detalhes');
  await expect(page.getByRole('dialog')).toContainText(/10% aplicado.*927,00.*A prazo em 3x — R\$\s657,00/s);
  await button(page, 'Ver detalhes da venda').click();
  await expect(page.getByRole('dialog', { name: /Venda/ })).toContainText(/270,00/);
  await press(page, 'Escape');
  const details = page.getByRole('dialog', { name: /^Contrato \d/ });
  await expect(details).toBeVisible();

  // The customer gets the deposit back.
  await button(page, 'Ver detalhes da venda').click();
  await button(page, 'Cancelar venda').click();
  await page.getByLabel('Motivo do Cancelamento').fill('Vai pagar tudo na entrega');
  await page.getByLabel('Senha do Proprietário').fill('demo1234');
  await button(page, 'Confirmar cancelamento').click();
  await expect(details).toContainText(/Saldo restante devedorR\$\s927,00.*Faturar na entrega/);
  await expect(details).toContainText('Venda da cauçãoNão faturada');
});

test('the last piece is promised once: the stock is adjusted for a second one, and of two tabs one is refused', async ({
  page,
  context,
  server,
}) => {
  const api = await apiAs('demo', server, locacao);
  await openContracts(page);
  await rentOut(api, gown, inTwoMonths);
  await startContract(page, 'rigor');
  await fillPeriod(page, addDays(inTwoMonths, 2));
  await addProduct(page, gown);
  await expect(page.getByRole('alertdialog')).toContainText(`O produto "${gown}" está sem estoque livre`);
  await press(page, 'Escape');
  await expect(page.getByText('Nenhum item vinculado ainda.')).toBeVisible();
  await addProduct(page, gown);
  await button(page, 'Ajustar estoque').click();
  await page.keyboard.type('1');
  await button(page, 'Confirmar Ajuste').click();
  await expect(page.getByText('Produto liberado para contrato')).toBeVisible();
  await payNow(page);

  const other = await context.newPage();
  await openContracts(other, false);
  await startContract(other, 'rigor');
  await fillPeriod(other, addDays(inTwoMonths, 3));
  await addProduct(other, gown);
  await expect(button(other, `Remover ${gown}`)).toBeVisible();
  await payNow(other);

  // The server takes the contract, and its answer gets lost: the second try isn't told that the piece is gone.
  await page.route('**/api/contratos', async (route) => {
    if (route.request().method() !== 'POST') return route.fallback();
    await route.fetch();
    await route.abort();
  });
  await button(page, 'Criar contrato').click();
  await expect(page.getByText('Não conseguimos conectar ao servidor.')).toBeVisible();
  await page.unroute('**/api/contratos');
  await button(page, 'Criar contrato').click();
  await expect(page.getByText('Contrato criado')).toBeVisible();
  await button(other, 'Criar contrato').click();
  await expect(other.getByText(`Produto "${gown}" sem estoque livre no período selecionado.`)).toContainText(
    'Disponível: 0, solicitado: 1.',
  );
  await expect(other.getByLabel('Valor base da locação')).toHaveValue('500,00');
  await fillPeriod(other, addDays(inTwoMonths, 10));
  await button(other, 'Criar contrato').click();
  await expect(other.getByText('Contrato criado')).toBeVisible();
});

test('a delivery bills once; what is owed is paid before the rental ends, and no payment is taken twice', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server, locacao);
  const soldToday = async () => Number((await api<DashboardOverview>('GET', '/dashboard/overview')).dailySales.total);
  const before = await soldToday();
  await openContracts(page);
  const { id } = await rentOut(api, gown, tomorrow);
  await page.reload();
  await choose(page, /Amanda Torres.*900,00/, 'Entregar');
  await expect(page.getByRole('alertdialog')).toContainText(
    /Locação: R\$\s600,00 \(.* em 3x\).*Caução de R\$\s300,00/s,
  );
  await doubleClick(button(page, 'Entregar'));
  await expect(row(page, /Entregue.*Amanda Torres.*900,00/)).toBeVisible();
  expect(await soldToday()).toBe(before + 900);
  const owed = () => api<VendaPendente[]>('GET', `/vendas/pending/${customerId}`);
  expect((await owed()).map(({ valorPendente, pagamentos }) => [valorPendente, pagamentos.length])).toEqual([[600, 3]]);
  const [move] = await api<MovimentoEstoque[]>('GET', `/estoque/movimentos/${productId(gown)}`);
  expect(move).toMatchObject({ tipo: 'alocacao_contrato', quantidade: 1 });

  await choose(page, /Entregue.*Amanda Torres.*900,00/, 'Finalizar');
  await button(page, 'Finalizar').click();
  const question = page.getByRole('alertdialog');
  await expect(question).toContainText(/1 venda\(s\) com 3 parcela\(s\) pendente\(s\) somando R\$\s600,00/);
  await button(page, 'Seguir com os abatimentos').click();
  await payInstallments(page, [/Parcela 1/], 'Dinheiro');
  await expect(page.getByText('Ainda restam pendências relacionadas a este contrato.')).toBeVisible();

  // The second payment is refused: the first one isn't asked for again.
  let payments = 0;
  await page.route('**/abatimento', (route) => {
    payments += 1;
    return payments === 2 ? route.fulfill({ status: 409, json: { mensagem: 'Caixa em uso.' } }) : route.continue();
  });
  await payInstallments(page, [/Parcela 1/, /Parcela 2/], 'Pagamento misto', [15_000, 25_000]);
  await expect(page.getByText('Caixa em uso.')).toBeVisible();
  expect(payments).toBe(2);
  await page.route('**/abatimento', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await enterPayment(page, [/Venda/], 'Pix');
  // After a lost answer a second click would be the next try, and take the first one's news away.
  await button(page, 'Confirmar').click();
  await expect(page.getByText('Confira as dívidas do cliente antes de tentar de novo.')).toBeVisible();
  await expect(question).toContainText('Todos os pagamentos pendentes relacionados a este contrato foram abatidos.');
  await button(page, 'Finalizar agora').click();
  await expect(row(page, /Finalizado.*Amanda Torres.*900,00/)).toBeVisible();
  expect(await owed()).toEqual([]);
  expect((await api<Contrato>('GET', `/contratos/${id}`)).status).toBe('finalizado');
});

test('a rental keeps a piece that was lost, and gets another price once its sale is cancelled', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server, locacao);
  await openContracts(page);
  const { id } = await rentOut(api, gown, tomorrow);
  const move = (type: string) =>
    api('POST', '/estoque/movimentos', { productId: productId(gown), type, quantity: 1, reason: 'Inventário' });
  await move('saida');
  await page.reload();
  await choose(page, /Aberto.*Amanda Torres.*900,00/, 'Editar');
  await page.getByLabel('Observações').fill('Ligar antes');
  await button(page, 'Salvar contrato').click();
  await expect(page.getByText('Contrato atualizado')).toBeVisible();

  await move('entrada');
  await api('POST', `/clientes/${customerId}/credit`, { amount: '400.00', paymentMethod: 'pix' });
  const { venda_id } = await api<Contrato>('PATCH', `/contratos/${id}/status`, { status: 'entregue' });
  await api('POST', `/vendas/${venda_id}/cancelar`, {
    motivo: 'O valor estava errado.',
    senha_proprietario: 'demo1234',
  });
  await page.reload();
  await choose(page, /Entregue.*Amanda Torres.*900,00/, 'Editar');
  await page.getByLabel('Valor base da locação').fill('80000');
  await button(page, 'Salvar contrato').click();
  await choose(page, /Entregue.*Amanda Torres.*800,00/, 'Faturar');
  await expect(page.getByRole('alertdialog')).toContainText(
    /Locação: R\$\s500,00.*Amanda Torres tem R\$\s400,00 de crédito\. Para usá-lo, abata em Clientes, Pendentes\./s,
  );
  await button(page, 'Faturar').click();
  await expect(page.getByText('Status atualizado')).toBeVisible();
  await choose(page, /Entregue.*Amanda Torres.*800,00/, 'Editar');
  await expect(page.getByText(/^Adicionais, valores, .* não mudam depois da entrega\.$/)).toBeVisible();
});

test('a removed rental takes its sales and its hold along, or leaves them', async ({ page, server }) => {
  const api = await apiAs('demo', server, locacao);
  const stock = async () => {
    const { estoque, estoque_alocado } = await api<Produto>('GET', `/produtos/${productId(gown)}`);
    return { estoque, estoque_alocado };
  };
  const untouched = await stock();
  await openContracts(page);
  for (const [answer, debts] of [
    ['Liberar alocação e excluir vendas', 0],
    ['Somente excluir contrato', 1],
  ] as const) {
    const { id } = await rentOut(api, gown, tomorrow);
    await api('PATCH', `/contratos/${id}/status`, { status: 'entregue' });
    await page.reload();
    await choose(page, /Entregue.*Amanda Torres.*900,00/, 'Excluir');
    await doubleClick(button(page, answer));
    if (debts === 0) {
      await expect(page.getByText(/Devolva ao cliente R\$\s300,00 \(Dinheiro\)/)).toBeVisible();
      await page.getByLabel('Senha do Proprietário').fill('demo1234');
      await page.keyboard.press('Enter');
    }
    await expect(page.getByText('Contrato removido')).toBeVisible();
    await expect(row(page, /Entregue.*Amanda Torres.*900,00/)).toBeHidden();
    expect(await api<VendaPendente[]>('GET', `/vendas/pending/${customerId}`)).toHaveLength(debts);
    if (debts === 0) expect(await stock()).toEqual(untouched);
  }
});

async function openContracts(page: Page, registerOpen = true): Promise<void> {
  await openAs(page, 'demo', { company: locacao, registerOpen, path: 'contratos' });
  await expect(page.getByText(/^Página 1 de /)).toBeVisible();
}

async function choose(page: Page, contrato: RegExp, action: string): Promise<void> {
  await row(page, contrato).getByRole('button', { name: 'Ações' }).click();
  await page.getByRole('menuitem', { name: action }).click();
}

/** For Amanda, from the first model that the search finds. */
async function startContract(page: Page, model: string): Promise<void> {
  await button(page, 'Novo Contrato').press('Enter');
  await pickCustomer(page, 'Amanda');
  await expect(page.getByRole('searchbox', { name: 'Buscar modelo' })).toBeFocused();
  await page.keyboard.type(model);
  await press(page, 'ArrowDown', 'Enter');
  await expect(page.getByRole('dialog', { name: 'Novo contrato' })).toBeVisible();
}

async function fillPeriod(page: Page, firstDay: string): Promise<void> {
  await page.getByLabel('Data do evento').fill(firstDay);
  await page.getByLabel('Data da devolução').fill(addDays(firstDay, 3));
}

async function addProduct(page: Page, name: string): Promise<void> {
  await button(page, 'Adicionar produto').press('Enter');
  const picker = page.getByRole('dialog', { name: 'Consulta de Produto' });
  await expect(picker.getByRole('combobox')).toBeFocused();
  await page.keyboard.type(name);
  await expect(picker.getByRole('option')).toHaveText([new RegExp(name)]);
  await press(page, 'ArrowDown', 'Enter');
  await expect(page.getByRole('dialog', { name: 'Confirmar produto' })).toBeVisible();
  await press(page, 'Enter');
  await expect(page.getByRole('dialog', { name: 'Confirmar produto' })).toBeHidden();
}

async function typeInto(page: Page, label: string, keys: string): Promise<void> {
  await page.getByLabel(label, { exact: true }).focus();
  await page.keyboard.type(keys);
}

async function payNow(page: Page): Promise<void> {
  await button(page, 'Agora').click();
  await page.getByLabel('Valor base da locação').fill('50000');
  await page.getByLabel('Como será recebido?').click();
  await page.getByRole('option', { name: 'Pix', exact: true }).click();
}

async function payInstallments(page: Page, entries: RegExp[], method: string, amounts?: number[]): Promise<void> {
  await enterPayment(page, entries, method, amounts);
  await doubleClick(button(page, 'Confirmar'));
}

async function enterPayment(page: Page, entries: RegExp[], method: string, amounts: number[] = []): Promise<void> {
  await expect(page.getByRole('heading', { name: 'Vendas Pendentes' })).toBeVisible();
  for (const name of entries) await page.getByRole('checkbox', { name }).click();
  await button(page, 'Próximo').click();
  await page.getByRole('radio', { name: method, exact: true }).click();
  await button(page, 'Próximo').click();
  for (const [place, label] of ['Dinheiro', 'Pix'].entries()) {
    const amount = amounts[place];
    if (amount) await page.getByLabel(label).fill(String(amount));
  }
}

/** R$ 900,00, a third of it paid at once and the rest owed in three instalments. */
async function rentOut(api: CallApi, nome: string, firstDay: string): Promise<Contrato> {
  const [modelo] = await api<{ id: string }[]>('GET', '/contratos/modelos');
  return api('POST', '/contratos', {
    modelo_id: modelo?.id,
    cliente_id: customerId,
    tipo: 'locacao',
    data_inicio: firstDay,
    data_fim: addDays(firstDay, 3),
    valor_subtotal_centavos: 90_000,
    valor_desconto_centavos: 0,
    valor_caucao_centavos: 30_000,
    valor_total_centavos: 90_000,
    texto_snapshot: '',
    itens: [
      {
        produto_id: productId(nome),
        produto_nome: nome,
        descricao: nome,
        quantidade: 1,
        valor_unitario_centavos: 0,
        valor_total_centavos: 0,
      },
    ],
    configuracoes_json: {
      forma_pagamento_locacao_codigo: 'prazo',
      forma_pagamento_locacao_id: 'prazo',
      forma_pagamento_caucao_codigo: 'dinheiro',
      forma_pagamento_caucao_id: 'dinheiro',
      parcelas: 3,
    },
  });
}

/** All but the times of its saves. */
function agreed({ atualizado_em, itens, ...contrato }: Contrato) {
  return { ...contrato, itens: itens.map(({ id, descricao, quantidade }) => [id, descricao, quantidade]) };
}

async function newestContract(api: CallApi): Promise<Contrato> {
  const [newest] = await api<ContratoResumo[]>('GET', '/contratos');
  return api('GET', `/contratos/${newest?.id}`);
}
