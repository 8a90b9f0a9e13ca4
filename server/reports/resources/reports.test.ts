/*
 * Runs the reports over HTTP against a demo server and compares their figures with sales,
 * advances, bills and exchanges that the tests have just posted. Each test gets its own server and
 * an owner's session from the hook, so amounts posted in one test don't count in another. The
 * usual path is to post through `send` or `sell`, read a report for `period`, and compare it with
 * amounts worked out by hand. Where the demo data may already hold expenses, a test reads the
 * analysis before and after and compares the difference. Requests carry centavos in most amounts,
 * while the reports answer in reais.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { AnaliseOperacional, ResultadoItem, ResumoDia } from '../../../src/renderer/reports/dashboard-record.ts';
import type { VendaDetalhe } from '../../../src/renderer/sales/venda-record.ts';
import { calculatePayment, registerPayment } from '../../../testing/commission-payment.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { mercado, oficina } from '../../demo/empresas.ts';
import { caixa, gerente } from '../../staff/demo/colaboradores.ts';
import { vendedora } from '../../staff/demo/mercado.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;
/**
 * Taken once when the module loads, so every test and every query string uses the same day.
 * `period` begins and ends on it, which works because both limits of a period are included.
 */
const today = todaySaoPaulo();
const period = `startDate=${today}&endDate=${today}`;

beforeEach(async () => {
  // Exact figures such as four sales today depend on this new server. The login must follow, since
  // `owner` is bound to this `app`.
  app = createDemoServer();
  owner = await logIn(app, 'demo');
});

afterEach(() => app.close());

const read = async (path: string) => (await owner('GET', path)).body;
/**
 * Posts as the owner and fails at once on a status of 300 or more, with the answer's body as the
 * message. Without that, a refused setup step would show up later as a wrong total. Requests that
 * are meant to be refused, or that use another method, call the session directly.
 */
const send = async (path: string, body: object) => {
  const answer = await owner('POST', path, body);
  expect(answer.status, JSON.stringify(answer.body)).toBeLessThan(300);
  return answer.body;
};
const analysis = (): Promise<Required<AnaliseOperacional>> => read(`/dashboard/analise-operacional?${period}`);
const productCalled = async (nome: string) => (await read(`/produtos?search=${encodeURIComponent(nome)}`)).data[0];

/**
 * Builds a sale line from its total and derives the unit price, so 5580 for 2 gives 2790. `more`
 * comes last and can replace any default, such as `tipo` for a service or `produto_id` for a
 * registered product.
 */
const line = (descricao: string, quantidade: number, total_centavos: number, more = {}) => ({
  tipo: 'produto',
  produto_id: null,
  descricao,
  quantidade,
  valor_unitario_centavos: Math.round(total_centavos / quantidade),
  total_centavos,
  ...more,
});

/**
 * The total comes from the payments and not from the lines, so a discount must be passed in `more`
 * and the payments must already be lower. For the sale on credit, lines of 5580 less 480 equal
 * three payments of 1700, and the total sent is 51.
 */
const sell = async (items: object[], pagamentos: object[], more = {}) => {
  const centavos = pagamentos.reduce((sum: number, one) => sum + (one as { valor_centavos: number }).valor_centavos, 0);
  const paid = pagamentos.map((one) => ({ troco_centavos: 0, ...one }));
  return (await send('/vendas', { total: centavos / 100, items, pagamentos: paid, ...more })).venda;
};

test('one amount stands in every report, whatever is paid of a debt later', async () => {
  const rice = await productCalled('Arroz Branco');
  const [customer] = await read('/clientes?search=Amanda');
  await sell([line('Avulso', 1, 1999)], [{ metodo: 'dinheiro', valor_centavos: 1999 }]);
  const byCard = await sell([line('Avulso', 2, 10_000)], [{ metodo: 'cartao_credito', valor_centavos: 10_000 }]);
  await sell(
    [line(rice.nome, 1, 2790, { produto_id: rice.id })],
    [
      { metodo: 'pix', valor_centavos: 1000 },
      { metodo: 'cartao_debito', valor_centavos: 1790 },
    ],
  );
  // The same object stands three times in the payments. `sell` copies each one when it adds the
  // change, so sharing it does no harm.
  const instalment = { metodo: 'prazo', valor_centavos: 1700 };
  const onCredit = await sell(
    [line(rice.nome, 2, 5580, { produto_id: rice.id })],
    [instalment, instalment, instalment],
    { cliente_id: customer.id, desconto_geral_centavos: 480 },
  );
  await send('/caixa/abertura', { valor: 0 });
  // Pays 7.00 of the debt by pix. The expectations below must not move: pix stays at the 10.00 of
  // the mixed sale, and the sale on credit stays at 51.00.
  await send(`/vendas/${onCredit.id}/abatimento`, {
    valor_centavos: 700,
    metodo: 'pix',
    prazo_pagamento: addDays(today, 9),
  });

  // 19.99 + 100.00 + 27.90 + 51.00, the four sales at what they came to after the discount.
  const total = 198.89;
  const overview = await read(`/dashboard/overview?${period}`);
  expect(overview.salesPeriod).toEqual({ total, count: 4 });
  // Ordered by amount, largest first. The mixed sale is split here into its 10.00 by pix and 17.90
  // by debit card, whereas the list of recent sales shows it once, as `pagamento_misto`.
  expect(overview.paymentSummary).toEqual([
    { paymentMethod: 'cartao_credito', total: 100 },
    { paymentMethod: 'prazo', total: 51 },
    { paymentMethod: 'dinheiro', total: 19.99 },
    { paymentMethod: 'cartao_debito', total: 17.9 },
    { paymentMethod: 'pix', total: 10 },
  ]);
  expect(overview.recentSales.map(({ paymentMethod }: { paymentMethod: string }) => paymentMethod)).toEqual([
    'prazo',
    'pagamento_misto',
    'cartao_credito',
    'dinheiro',
  ]);
  expect(overview.totalProdutosPeriod).toBe(total);
  const { vendas, resumo, taxasCartao } = await analysis();
  // Three units of rice at a cost of 19.50 make 58.50. The loose items have no product and add no
  // cost.
  expect(vendas).toMatchObject({ count: 4, total, custoProdutos: 58.5 });
  expect(taxasCartao).toMatchObject({ totalTaxas: 3.44, credito: { totalTaxa: 3.19 }, debito: { totalTaxa: 0.25 } });
  expect(resumo.receitaTotal).toBe(total);

  const products: ResultadoItem[] = await read(`/dashboard/produtos-resultado?${period}`);
  // Both sales of 'Avulso' fall into one row by their description, 1 + 2 units and 19.99 + 100.00.
  // Rice brings 27.90 + 51.00 = 78.90, so the discount has already come off, and 78.90 less 58.50
  // leaves 20.40.
  expect(products).toMatchObject([
    { id: '', nome: 'Avulso', quantidade: 3, receita: 119.99, custo: 0, lucro: 119.99, margem: 100 },
    { id: rice.id, quantidade: 3, receita: 78.9, custo: 58.5, lucro: 20.4, unidade_medida_codigo: 'un' },
  ]);
  expect(await read(`/dashboard/clientes-resultado?tipo=produto&${period}`)).toEqual([
    { id: customer.id, nome: 'Amanda Torres', compras: 1, quantidade: 2, total: 51 },
  ]);

  await send(`/vendas/${onCredit.id}/cancelar`, { motivo: 'Engano no lançamento', senha_proprietario: 'demo1234' });
  await send(`/vendas/${byCard.id}/estorno`, { clienteId: customer.id });
  const left = await analysis();
  // Both the cancelled 51.00 and the refunded 100.00 leave the revenue: 198.89 − 151.00 = 47.89.
  // The card fees stay whole, because the refund of the card sale went to the customer as credit.
  expect(left.resumo.receitaTotal).toBe(47.89);
  expect(left.taxasCartao.totalTaxas, 'also for what became store credit').toBe(3.44);
});

test('a sale keeps the cost of its day, also where one of three goes back, and a combo costs what is in it', async () => {
  const coffee = await productCalled('Café Torrado');
  const [combo] = await read('/produtos/combos');
  // A cost below one centavo shows whether rounding happens per unit or per line. A thousand
  // screws at 0.0045 cost 4.50, which would be lost if each unit were rounded first.
  const screw = await send('/produtos', { nome: 'Parafuso', custo: 0.0045, preco: 0.02, estoque: 1000 });
  const { id } = await sell(
    [
      line(screw.nome, 1000, 2000, { produto_id: screw.id }),
      line(combo.nome, 2, 5580, { produto_combo_id: combo.id }),
      line(coffee.nome, 3, 5970, { produto_id: coffee.id }),
      line('Entrega no bairro', 1, 800, { tipo: 'servico', servico_id: 'entrega' }),
    ],
    [{ metodo: 'pix', valor_centavos: 14_350 }],
  );
  const costs = async () => {
    const rows: ResultadoItem[] = await read(`/dashboard/produtos-resultado?${period}`);
    return rows.map(({ nome, custo }) => [nome, custo]);
  };
  // Costs of the whole line: 4.50 for the screws, 38 for two combos, and 41.40 for three coffees
  // at 13.80. The delivery is missing because it is a service, which the next report shows.
  const expected = [
    [screw.nome, 4.5],
    [combo.nome, 38],
    [coffee.nome, 41.4],
  ];
  expect(await costs()).toEqual(expected);
  expect(await read(`/dashboard/servicos-resultado?${period}`)).toMatchObject([{ receita: 8, custo: 0, margem: 100 }]);

  // Raising the product's cost to 30 must leave the sale as it was, so the same `expected` is
  // compared again.
  const raised = await owner('PATCH', `/produtos/${coffee.id}`, { custo: 30 });
  expect(raised.status).toBe(200);
  expect(await costs()).toEqual(expected);

  const { itens }: VendaDetalhe = await read(`/vendas/${id}`);
  const sold = itens.find(({ produtoId }) => produtoId === coffee.id);
  // Exchanges the three packs for two of the same product. The cost must become 2 × 13.80 = 27.60;
  // taking the product's present cost would give 60.
  await send(`/vendas/${id}/itens/${sold?.id}/trocar`, {
    produto_id_novo: coffee.id,
    quantidade: 2,
    valor_unitario_centavos: 1990,
    forma_devolucao_diferenca: 'troco',
    motivo: 'Eram só dois pacotes.',
    senha_proprietario: 'demo1234',
  });
  expect(await costs()).toContainEqual([coffee.nome, 27.6]);
});

test('an advance that comes off a commission is spent once', async () => {
  const before = await analysis();
  await send('/colaboradores/vales', {
    colaborador_id: vendedora,
    valor: 15,
    data_vale: today,
    usou_dinheiro_caixa: false,
  });
  await send('/vendas', {
    total: 1000,
    responsavel_venda_id: vendedora,
    items: [line('Avulso', 1, 100_000)],
    pagamentos: [{ metodo: 'dinheiro', valor_centavos: 100_000, troco_centavos: 0 }],
  });
  // The advance and the sale must both exist before this call, since the payment is worked out
  // from what is recorded by then.
  const payment = await calculatePayment(owner, vendedora);
  const paid = payment.lines.reduce((sum, { valor_pago }) => sum + valor_pago, 0);
  await registerPayment(owner, payment);
  const after = await analysis();
  // Expenses rise by what was paid out plus the advance of 15. The advance stands under `vales`
  // and the payout under `comissoes`, so neither list may contain the other's amount.
  expect(after.resumo.despesasTotal - before.resumo.despesasTotal).toBeCloseTo(paid + 15);
  expect(after.vales.total - before.vales.total).toBeCloseTo(15);
  expect(after.comissoes.total).toBeCloseTo(paid);
  expect(after.comissoes.detalhes).toMatchObject([{ nome: 'Luana Teixeira', quantidade_itens: payment.lines.length }]);
});

test('a bill that pays a salary is a salary, less the advances that were spent before', async () => {
  const before = await analysis();
  const advance = { colaborador_id: vendedora, valor: 100, data_vale: today, usou_dinheiro_caixa: false };
  const { id: vale } = await send('/colaboradores/vales', advance);
  const salary = { descricao: 'Salário', valor: 1800, vencimento: today, tipo_conta: 'salario_colaborador' };
  const bill = await send('/contas-pagar', { ...salary, colaborador_id: vendedora });
  // The bill of 1800 is paid with a discount of 100 that names the advance it settles, so 1700 is
  // left to pay as salary.
  const paid = { ...bill, status: 'pago', desconto: 100, vale_ids: [vale] };
  expect((await owner('PUT', `/contas-pagar/${bill.id}`, paid)).status).toBe(200);

  const after = await analysis();
  // A paid bill of this type moves to the salaries, so the paid bills must be the same as before.
  // Listed in both places, it would be spent twice.
  expect(after.contasPagas).toEqual(before.contasPagas);
  expect(after.salarios).toMatchObject({ total: 1700, detalhes: [{ nome: 'Luana Teixeira', salario: 1700 }] });
  // 100 for the advance and 1700 for the salary. Counting the full bill beside the advance would
  // give 1900.
  expect(after.resumo.despesasTotal - before.resumo.despesasTotal).toBeCloseTo(1800);
});

test('the days add up to the period, and each list to its total', async () => {
  const yesterday = addDays(today, -1);
  const [sold] = await read(`/vendas/search?startDate=${yesterday}&endDate=${yesterday}`);
  const { itens } = await read(`/vendas/${sold.id}`);
  await send('/caixa/abertura', { valor: 0 });
  // Turns an item sold yesterday into one of 1000.00, with the difference paid by credit card
  // today. This gives the last day a card fee although the sale belongs to the day before, a case
  // where days and period could drift apart.
  await send(`/vendas/${sold.id}/itens/${itens[0].id}/trocar`, {
    motivo: 'O cliente levou o errado.',
    senha_proprietario: 'demo1234',
    produto_id_novo: (await productCalled('Arroz Branco')).id,
    quantidade: 1,
    valor_unitario_centavos: 100_000,
    metodo_diferenca: 'cartao_credito',
  });

  const wide = `startDate=${addDays(today, -90)}&endDate=${today}`;
  const all: Required<AnaliseOperacional> = await read(`/dashboard/analise-operacional?${wide}`);
  const { dias }: { dias: ResumoDia[] } = await read(`/dashboard/resumo-diario?${wide}`);
  const sum = <Row>(rows: readonly Row[], of: (row: Row) => number) => rows.reduce((total, row) => total + of(row), 0);
  // Ninety days back plus today, both ends included.
  expect(dias).toHaveLength(91);
  // A day is labelled with day and month, so a date ending in `-03-07` becomes `07/03`.
  expect(dias.at(-1)?.data).toBe(`${today.slice(8)}/${today.slice(5, 7)}`);
  expect(dias.at(-1)?.taxas).toBeGreaterThan(0);
  expect(await read(`/dashboard/resumo-diario?${period}`)).toEqual({ dias: dias.slice(-1) });
  expect(sum(dias, ({ bruto }) => bruto)).toBeCloseTo(all.resumo.receitaTotal);
  expect(sum(dias, ({ despesas }) => despesas)).toBeCloseTo(all.resumo.despesasTotal);
  expect(sum(dias, ({ liquido }) => liquido)).toBeCloseTo(all.resumo.lucroLiquido);
  // Makes sure that the comparison of the list with its total isn't merely zero against zero.
  expect(all.salarios.total).toBeGreaterThan(0);
  expect(sum(all.salarios.detalhes, ({ salario }) => salario)).toBeCloseTo(all.salarios.total);
  expect(sum(all.vales.detalhes, ({ total_vales }) => total_vales)).toBeCloseTo(all.vales.total);
  expect(sum(all.comissoes.detalhes, ({ total_pago }) => total_pago)).toBeCloseTo(all.comissoes.total);

  // A period that ends before it starts gives empty lists and zero expenses, not an error.
  const backwards = `startDate=${today}&endDate=${addDays(today, -1)}`;
  expect(await read(`/dashboard/resumo-diario?${backwards}`)).toEqual({ dias: [] });
  expect(await read(`/dashboard/produtos-resultado?${backwards}`)).toEqual([]);
  expect((await read(`/dashboard/analise-operacional?${backwards}`)).resumo.despesasTotal).toBe(0);
});

test('staff see what they were given to see', async () => {
  const cashier = await logIn(app, 'caixa');
  const overview = `/dashboard/overview?startDate=${addDays(today, -30)}&endDate=${today}`;
  expect((await cashier('GET', overview)).status).toBe(403);
  const offered: { id: string; chave: string }[] = await read('/colaboradores/permissoes_disponiveis');
  const { id: permissao_id } = offered.find(({ chave }) => chave === 'dashboard:overview') ?? {};
  // The cashier logged in before this grant and doesn't log in again, so the permission has to
  // take effect in a running session.
  await send(`/colaboradores/${caixa}/permissoes`, { empresa_id: mercado, permissao_id });

  const own = (await read(`${overview}&responsavel_venda_id=${caixa}`)).salesPeriod;
  expect(own.count).toBeLessThan((await read(overview)).salesPeriod.count);
  // Whether the cashier names nobody, `me` or the manager, the answer holds the cashier's own
  // sales. The owner's filtered reading is the yardstick, and the check above shows that it is
  // smaller than the whole.
  for (const asked of ['', '&responsavel_venda_id=me', `&responsavel_venda_id=${gerente}`]) {
    expect((await cashier('GET', overview + asked)).body.salesPeriod).toEqual(own);
  }
  for (const path of [
    'analise-operacional',
    'produtos-resultado',
    'servicos-resultado',
    'clientes-resultado',
    'resumo-diario',
  ]) {
    expect((await cashier('GET', `/dashboard/${path}?${period}`)).status, path).toBe(403);
  }
});

test('the notes of a period come in pages, with figures about all that match', async () => {
  const workshop = await logIn(app, 'demo', oficina);
  const notes = async (query: string) =>
    (await workshop('GET', `/fiscal/notas?dataInicio=${addDays(today, -30)}&dataFim=${today}&perPage=30&${query}`))
      .body;
  const [first, second] = [await notes('page=1'), await notes('page=2')];
  expect(first.notas).toHaveLength(30);
  // The second page holds the rest, so this expects more than 30 and at most 60 notes in the demo
  // data.
  expect(second.notas).toHaveLength(first.total - 30);
  expect(second.resumo).toEqual(first.resumo);
  expect(first.tiposDisponiveis.toSorted()).toEqual(['nfce', 'nfe', 'nfse']);
  // Joined across both pages, so a note out of order at the page break would show up too.
  const times = [...first.notas, ...second.notas].map(({ criado_em }) => criado_em);
  expect(times).toEqual(times.toSorted().reverse());

  const { notas: rejected, resumo } = await notes('status=rejeitada');
  // `erros` counts all that match while `rejected` is a single page, so the two agree as long as
  // the rejected notes fit into 30.
  expect(resumo).toMatchObject({ autorizadas: 0, erros: rejected.length });
  expect(rejected[0]).toMatchObject({
    chave: null,
    erro_codigo: expect.any(String),
    erro_mensagem: expect.any(String),
  });
  const refused = await workshop('GET', `/fiscal/notas/${rejected[0].id}/xml`);
  expect([refused.status, refused.body.mensagem]).toEqual([422, 'A nota não foi autorizada e não tem XML.']);
});
