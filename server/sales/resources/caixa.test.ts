/*
 * Drives the register's routes on a demo server, shift by shift, and checks which shift each
 * amount lands in and how much of the balance is cash. Scenarios are lists of steps run one after
 * another on a shared shop object, which holds the callers of two users and the ids of the latest
 * sale, comanda and part payment. A step reads the ids that earlier ones left there, so the order
 * within a list matters. The clock is faked and moves a minute with every call made through the
 * shop, which gives each request a moment of its own and lets tests stamp offline actions between
 * two requests.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { ResumoCaixa } from '../../../src/renderer/sales/caixa-record.ts';
import { cashClosingBalance, drawerTotals } from '../../../src/renderer/sales/closing/shift-summary.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar, mercado } from '../../demo/empresas.ts';

/**
 * Read from the real clock when the module loads, before any test fakes it; it then names the
 * first day of every scenario.
 */
const today = todaySaoPaulo();
const consent = { motivo: 'O cliente levou o errado.', senha_proprietario: 'demo1234' };

let app: FastifyInstance;
let time: number;

beforeEach(() => {
  // Starting at noon in São Paulo leaves room for the minutes that requests add without reaching
  // midnight, and adding 24 hours lands on the next calendar day there.
  time = Date.parse(`${today}T12:00:00-03:00`);
  // Only Date is faked. Real timers keep running, so asynchronous work in the server that waits on
  // one still finishes.
  vi.useFakeTimers({ toFake: ['Date'], now: time });
  app = createDemoServer();
});

afterEach(async () => {
  vi.useRealTimers();
  await app.close();
});

/**
 * Logs in the owner and the manager at the same company, or at the default one without an id. Of
 * the callers returned, answer hands back status and body untouched, for requests that may be
 * refused, while send and manager fail the test on a refusal and return the body alone.
 */
async function openShop(companyId?: string) {
  const [owner, staff] = [await logIn(app, 'demo', companyId), await logIn(app, 'gerente', companyId)];
  type Call = typeof owner;
  const minuteLater =
    (call: Call) =>
    (...request: Parameters<Call>) => {
      // The clock moves before the request goes out, and stays there until the next one. Between
      // requests, time is therefore the moment of the last request, and time + 30_000 lies halfway
      // to the next.
      time += 60_000;
      vi.setSystemTime(time);
      return call(...request);
    };
  const succeeding =
    (call: Call) =>
    async (...request: Parameters<Call>) => {
      const { status, body } = await minuteLater(call)(...request);
      // The body goes along as the message, so that a failing step shows the server's reason and
      // not just a status.
      expect(status, JSON.stringify(body)).toBeLessThan(300);
      return body;
    };
  return {
    answer: minuteLater(owner),
    send: succeeding(owner),
    manager: succeeding(staff),
    sale: '',
    part: '',
    comanda: '',
  };
}

type Shop = Awaited<ReturnType<typeof openShop>>;
type Step = (shop: Shop) => Promise<unknown>;

/**
 * Looks the customer up on each use, which is a request too and takes a minute of the faked clock.
 */
const customer = async ({ send }: Shop) => (await send('GET', '/clientes?search=Caio'))[0].id;
const product = async ({ send }: Shop, nome: string) => (await send('GET', `/produtos?search=${nome}`)).data[0];

/** One thing that costs what is paid for it. */
const sell =
  (...payments: [metodo: string, centavos: number][]): Step =>
  async (shop) => {
    // The price is the sum of the payments, so the sale is always covered exactly: 6000 in cash
    // and 4000 in pre_pago make one item of 10000 centavos. The sale's own total is sent in reais,
    // here 100, while lines and payments stay in centavos.
    const total_centavos = payments.reduce((sum, [, centavos]) => sum + centavos, 0);
    const { id: produto_id } = await product(shop, 'Arroz');
    const line = { tipo: 'produto', descricao: 'Arroz', quantidade: 1, valor_unitario_centavos: total_centavos };
    const { venda } = await shop.send('POST', '/vendas', {
      total: total_centavos / 100,
      cliente_id: await customer(shop),
      items: [{ ...line, produto_id, total_centavos }],
      pagamentos: payments.map(([metodo, valor_centavos]) => ({ metodo, valor_centavos, troco_centavos: 0 })),
    });
    // Later steps act on this id, so a second sale on the same shop takes the place of the first.
    shop.sale = venda.id;
  };
const cancel: Step = ({ send, sale }) => send('POST', `/vendas/${sale}/cancelar`, consent);
const refund: Step = async (shop) =>
  shop.send('POST', `/vendas/${shop.sale}/estorno`, { clienteId: await customer(shop) });
/**
 * Swaps the first item of the latest sale for another at the given price. The difference decides
 * what the second argument has to say: 1590 against 2790 leaves 1200 to give back, as credit or
 * change, while 4443 leaves 1653 to be paid, by some method.
 */
const exchangeFor =
  (valor_unitario_centavos: number, how: object): Step =>
  async (shop) => {
    const { itens } = await shop.send('GET', `/vendas/${shop.sale}`);
    const troca = { produto_id_novo: (await product(shop, 'Banana')).id, quantidade: 1, valor_unitario_centavos };
    await shop.send('POST', `/vendas/${shop.sale}/itens/${itens[0].id}/trocar`, { ...troca, ...how, ...consent });
  };
/**
 * The argument is spread last, so it can replace the amount as well as the method: a debt of 3000
 * passes its own valor_centavos. Without one, the whole 2790 is paid.
 */
const payDebt =
  (payment: object = { metodo: 'dinheiro' }): Step =>
  ({ send, sale }) =>
    send('POST', `/vendas/${sale}/abatimento`, { valor_centavos: 2790, ...payment });
/**
 * The body is built when the step runs, since time has no value yet when the table of scenarios is
 * made. The stamp falls 30 seconds after the previous request and 30 before the one that delivers
 * it.
 */
const pixWithoutConnection: Step = (shop) =>
  payDebt({ metodo: 'pix', criado_em_offline: new Date(time + 30_000).toISOString() })(shop);
const moveCredit =
  (way: 'credit' | 'credit/debit', amount: number, paymentMethod = 'dinheiro'): Step =>
  async (shop) =>
    shop.send('POST', `/clientes/${await customer(shop)}/${way}`, { amount, paymentMethod });
/**
 * Opens a comanda with one item of 100 reais, enough for the parts that the scenarios pay. The
 * empty search takes whatever product is listed first, as description and price are given here.
 */
const openComanda: Step = async (shop) => {
  shop.comanda = (await shop.send('POST', '/comandas', { cliente_nome: 'Lia' })).id;
  const { id: produto_id } = await product(shop, '');
  const line = { produto_id, descricao: 'Porção', quantidade: 1, valor_unitario_centavos: 10_000, brinde: false };
  await shop.send('POST', `/comandas/${shop.comanda}/itens`, line);
};
const payPart =
  (metodo: string, valor_centavos: number): Step =>
  async (shop) => {
    // Couvert, service charge and discount are all off, so the comanda stays at the price of its
    // item.
    const adicionais = { aplicar_couvert: false, aplicar_taxa_servico: false, quantidade_pessoas: 1 };
    const body = { pagamentos: [{ metodo, valor_centavos }], adicionais: { ...adicionais, desconto_centavos: 0 } };
    await shop.send('POST', `/comandas/${shop.comanda}/pagamentos-parciais`, body);
    // The parts are listed again to learn the id of the last one, which is what reversePart
    // deletes.
    shop.part = (await shop.send('GET', `/comandas/${shop.comanda}/pagamentos-parciais`)).pagamentos.at(-1)?.id;
  };
const reversePart: Step = ({ send, comanda, part }) =>
  send('DELETE', `/comandas/${comanda}/pagamentos-parciais/${part}`);

const correctTo =
  (metodo: string): Step =>
  async ({ send, sale }) => {
    // The last payment is the one corrected. After an exchange for something dearer that is the
    // payment of the difference, so 16.53 becomes Pix and the original 27.90 stays in cash.
    const { pagamentos } = await send('GET', `/vendas/${sale}`);
    await send('PATCH', `/vendas/${sale}/pagamentos/${pagamentos.at(-1).id}/forma`, { ...consent, metodo });
  };
/** Each cashier has a register of their own: the manager's is open beside the owner's. */
const ownRegisters: Step = async ({ send, manager }) => {
  await send('POST', '/caixa/fechamento', { valor: 100 });
  await send('PATCH', `/empresa/${mercado}`, { modo_caixa: 'colaborador' });
  await send('POST', '/caixa/abertura', { valor: 100 });
  await manager('POST', '/caixa/abertura', { valor: 100 });
};
/**
 * Runs a step with the manager as sender, on a copy of the shop. Only the sale's id is carried
 * back, so that the owner can go on with a sale made there; a comanda or part opened in the
 * wrapped step would be lost.
 */
const atAnotherRegister =
  (step: Step): Step =>
  async (shop) => {
    const theirs = { ...shop, send: shop.manager };
    await step(theirs);
    shop.sale = theirs.sale;
  };

/**
 * The sender inside the wrapper is already the manager, so it is the colleague's register that
 * gets closed before the step runs, while the owner's stays open.
 */
const atClosedRegister = (step: Step) =>
  atAnotherRegister(async (shop) => {
    await shop.send('POST', '/caixa/fechamento', { valor: 100 });
    await step(shop);
  });

const cashSale = sell(['dinheiro', 2790]);
const toCredit = { forma_devolucao_diferenca: 'credito' };
const asChange = { forma_devolucao_diferenca: 'troco' };
/**
 * Needs 40 reais of credit loaded beforehand, which creditFor40 does.
 */
const halfOnCredit = sell(['dinheiro', 6000], ['pre_pago', 4000]);
const pixCredit = moveCredit('credit', 5000, 'pix');
/**
 * The two amounts add up to the debt of 27.90. Only the 20.00 reaches the drawer, so the balance
 * becomes 127.9 and the cash 120.
 */
const inTwoWays = { metodo: 'pagamento_misto', payment_amounts: { dinheiro: '20.00', pix: '7.90' } };
const creditFor40 = moveCredit('credit', 4000);

/**
 * What happens after the first shift is closed. The figures are changes against the 100 with which
 * the second shift opens, not balances.
 */
interface NextShift {
  /** Since the first was closed. */
  whileClosed?: Step[];
  steps: Step[];
  moves: number;
  /** Where cash moves otherwise than the balance. */
  cash?: number;
  /**
   * Net of the second shift's drawer details. It is compared whenever it is given, 0 included.
   */
  drawer?: number;
}

/** The balance, and the cash where that is another figure. */
type Figures = number | [balance: number, cash: number];

// Each row gives the first shift's steps, its figures and, where needed, a next shift. A cash sale
// of 27.90 on an opening of 100 makes 127.9; an exchange for 15.90 with change takes out 12 and
// leaves 115.9, while the same rest as credit moves no money. Once that sale is corrected to Pix,
// the cash is 100 - 12 = 88. Cancelling it in the next shift returns 27.90 by Pix and brings the
// 12 back in cash: the balance moves by -15.9, the cash by +12.
test.each<[string, Step[], Figures, NextShift?]>([
  ['refunded into credit', [cashSale, refund], 127.9],
  ['refunded in the next shift', [cashSale], 127.9, { steps: [refund], moves: 0 }],
  ['exchanged, the rest as credit', [cashSale, exchangeFor(1590, toCredit)], 127.9],
  ['exchanged, the rest as change', [cashSale, exchangeFor(1590, asChange)], 115.9],
  [
    'exchanged, the rest as change, paid by Pix after all',
    [cashSale, exchangeFor(1590, asChange), correctTo('pix')],
    [115.9, 88],
    { steps: [cancel], moves: -15.9, cash: 12 },
  ],
  [
    'exchanged in the next shift, the rest as change',
    [cashSale],
    127.9,
    { steps: [exchangeFor(1590, asChange)], moves: -12 },
  ],
  [
    'exchanged in the next shift for a dearer one',
    [cashSale],
    127.9,
    { steps: [exchangeFor(4443, { metodo_diferenca: 'dinheiro' })], moves: 16.53 },
  ],
  [
    'exchanged in the next shift for a dearer one, paid by Pix after all',
    [cashSale],
    127.9,
    {
      steps: [exchangeFor(4443, { metodo_diferenca: 'dinheiro' }), correctTo('pix')],
      moves: 16.53,
      cash: 0,
      drawer: 0,
    },
  ],
  ['cancelled', [cashSale, cancel], 100],
  ['cancelled in the next shift', [cashSale], 127.9, { steps: [cancel], moves: -27.9 }],
  ['cancelled between two shifts', [cashSale], 127.9, { whileClosed: [cancel], steps: [], moves: 0 }],
  [
    'exchanged between two shifts, the rest as change, and cancelled in the next one',
    [cashSale],
    127.9,
    { whileClosed: [exchangeFor(1590, asChange)], steps: [cancel], moves: -15.9 },
  ],
  [
    'a debt that was paid, cancelled between two shifts',
    [sell(['prazo', 2790]), payDebt()],
    127.9,
    { whileClosed: [cancel], steps: [], moves: 0 },
  ],
  [
    'a debt, paid by Pix between two shifts',
    [sell(['prazo', 2790])],
    100,
    { whileClosed: [payDebt({ metodo: 'pix' })], steps: [], moves: 0 },
  ],
  [
    'a debt, paid by Pix between two shifts at a station without a connection',
    [sell(['prazo', 2790])],
    100,
    { whileClosed: [pixWithoutConnection], steps: [], moves: 0 },
  ],
  ['a debt that was paid, cancelled', [sell(['prazo', 2790]), payDebt(), cancel], 100],
  ['a debt that was paid by Pix, cancelled', [sell(['prazo', 2790]), payDebt({ metodo: 'pix' }), cancel], 100],
  [
    'a debt that was paid, exchanged with change, paid by Pix after all',
    [sell(['prazo', 2790]), payDebt(), exchangeFor(1590, asChange), correctTo('pix')],
    [115.9, 88],
  ],
  [
    'a debt that was paid, exchanged, the rest as credit, paid by Pix after all',
    [sell(['prazo', 2790]), payDebt(), exchangeFor(1590, toCredit), correctTo('pix')],
    [127.9, 100],
  ],
  ['a debt that was paid in two ways', [sell(['prazo', 2790]), payDebt(inTwoWays)], [127.9, 120]],
  ['a debt that was paid in two ways, cancelled', [sell(['prazo', 2790]), payDebt(inTwoWays), cancel], 100],
  ['credit loaded by Pix, a part paid out in cash', [pixCredit, moveCredit('credit/debit', 2000)], [130, 80]],
  ['credit loaded, a part paid out', [moveCredit('credit', 5000), moveCredit('credit/debit', 2000)], 130],
  ['partly paid with credit', [creditFor40, halfOnCredit], 200],
  ['partly paid with credit, refunded', [creditFor40, halfOnCredit, refund], 200],
  ['partly on credit', [sell(['dinheiro', 6000], ['prazo', 4000])], 160],
  ['a debt that was paid, refunded into credit', [sell(['prazo', 2790]), payDebt(), refund], 127.9],
  [
    'paid by Pix, cancelled',
    [sell(['pix', 2790])],
    [127.9, 100],
    { steps: [cancel], moves: -27.9, cash: 0, drawer: 0 },
  ],
  [
    'the change of an exchange comes back, and a debt that was paid by Pix goes back',
    [
      sell(['pix', 7000], ['prazo', 3000]),
      payDebt({ metodo: 'pix', valor_centavos: 3000 }),
      exchangeFor(4000, asChange),
    ],
    [140, 40],
    { steps: [cancel], moves: -40, cash: 60 },
  ],
  [
    'a comanda paid in parts',
    [openComanda, payPart('dinheiro', 2000), payPart('dinheiro', 4000)],
    160,
    { steps: [payPart('pix', 4000)], moves: 40, cash: 0 },
  ],
  ["a comanda's part reversed", [openComanda, payPart('dinheiro', 6000)], 160, { steps: [reversePart], moves: -60 }],
  ["a comanda's part reversed at once", [openComanda, payPart('dinheiro', 6000), reversePart], 100],
  ['sold at another register', [ownRegisters, atAnotherRegister(cashSale)], 100],
  ['sold at another register, cancelled at this one', [ownRegisters, atAnotherRegister(cashSale), cancel], 72.1],
  ['sold here, cancelled at another register', [ownRegisters, cashSale, atAnotherRegister(cancel)], 127.9],
  ['sold here, cancelled while the other is closed', [ownRegisters, cashSale, atClosedRegister(cancel)], 100],
  ['sold here, refunded while the other is closed', [ownRegisters, cashSale, atClosedRegister(refund)], 127.9],
  ['sold here, refunded at another register', [ownRegisters, cashSale, atAnotherRegister(refund)], 127.9],
  [
    'sold at another register, exchanged here for a dearer one',
    [ownRegisters, atAnotherRegister(cashSale), exchangeFor(4443, { metodo_diferenca: 'pix' })],
    [116.53, 100],
  ],
])('the balance of a shift: %s', async (_, steps, figures, next) => {
  // The check goes by identity, so a comanda scenario must list openComanda itself and not a
  // wrapped version, or it would run in the default company.
  const shop = await openShop(steps.includes(openComanda) ? bar : undefined);
  const summary = (path = '/caixa/resumo'): Promise<ResumoCaixa> => shop.send('GET', path);
  await shop.send('POST', '/caixa/abertura', { valor: 100 });
  // Steps run strictly in turn: each may need an id from the one before, and all of them move the
  // same clock.
  for (const step of steps) await step(shop);
  const first = await summary();
  const [balance, cash] = typeof figures === 'number' ? [figures, figures] : figures;
  expect([cashClosingBalance(first), first.dinheiroEmEspecie]).toEqual([balance, cash]);
  if (!next) return;

  await shop.send('POST', '/caixa/fechamento', { valor: balance });
  // These run on the first day, after the closing. The checks below expect them in neither shift,
  // except for what a later step builds on them.
  for (const step of next.whileClosed ?? []) await step(shop);
  // The second shift falls on the next date, so the first one can still be asked for by its own
  // day at the end.
  time += 24 * 60 * 60_000;
  await shop.send('POST', '/caixa/abertura', { valor: 100 });
  for (const step of next.steps) await step(shop);
  const second = await summary();
  expect(cashClosingBalance(second)).toBe(100 + next.moves);
  expect(second.dinheiroEmEspecie).toBe(100 + (next.cash ?? next.moves));
  // Where more money went back than came in by a method, its total is negative, and then it must
  // not count any sales: giving money back is not a sale.
  expect(second.vendasPorFormaPagamento.filter(({ total, quantidade }) => total < 0 && quantidade > 0)).toEqual([]);
  if (next.drawer !== undefined) expect(drawerTotals(second.dinheiroGavetaDetalhes ?? []).net).toBe(next.drawer);

  // Asked for by its date, the first shift must still show what it showed before it was closed,
  // whatever was cancelled, exchanged or paid afterwards.
  expect(figuresOf(await summary(`/caixa/historico?date=${today}`))).toEqual(figuresOf(first));
});

/**
 * Leaves out the date label and the period, and reduces the drawer's entries to their totals, so
 * that two readings of a shift are compared by their amounts alone. Missing drawer details count
 * as none.
 */
function figuresOf({ data, periodo, dinheiroGavetaDetalhes = [], ...figures }: ResumoCaixa) {
  return { ...figures, ...drawerTotals(dinheiroGavetaDetalhes) };
}

test('a register that stays open overnight tells on the next day all the cash in it, and what moved on that day', async () => {
  const shop = await openShop();
  const { send } = shop;
  await send('POST', '/caixa/abertura', { valor: 100 });
  await cashSale(shop);
  await sell(['prazo', 2790])(shop);
  await payDebt()(shop);
  await moveCredit('credit', 5000)(shop);
  await send('POST', '/caixa/saida', { valor: 30 });
  // Nothing is closed or opened here: the same shift runs into the next day.
  time += 24 * 60 * 60_000;
  await cashSale(shop);
  await sell(['pix', 2790])(shop);

  // Read under the moved clock, so this is the date after today.
  const dayAfter = todaySaoPaulo();
  // 100 at opening + 27.90 sold + 27.90 of debt paid + 50 of credit - 30 taken out = 175.8.
  expect(await send('GET', `/caixa/historico?date=${today}`)).toMatchObject({ dinheiroEmEspecie: 175.8 });
  // The cash carries over and grows by the day's one cash sale, 175.8 + 27.9 = 203.7. Sales,
  // withdrawals, credit and debts start from nothing on the new day: two sales of 27.9 make 55.8,
  // and the first day's 30 and 50 are absent.
  expect(await send('GET', `/caixa/historico?date=${dayAfter}`)).toMatchObject({
    ...{ dinheiroEmEspecie: 203.7, totalVendas: 55.8, quantidadeVendas: 2, totalSaidas: 0, cargasCredito: 0 },
    ...{ recebimentosDeDividas: [], dinheiroGavetaDetalhes: [{ valorDinheiro: 27.9 }] },
  });
});

test('a register is opened once and closed once, but what was done without a connection counts at its own time', async () => {
  const { answer, send } = await openShop();
  // Gives the error code of a refused request and the status of an accepted one, so both can be
  // compared in one expression. It uses answer, because send would fail the test on a refusal.
  const post = async (tipo: string, body: object) => {
    const { status, body: given } = await answer('POST', `/caixa/${tipo}`, body);
    return given.erro ?? status;
  };
  expect([await post('fechamento', { valor: 0 }), await post('saida', { valor: 5 })]).toEqual([
    'CAIXA_FECHADO',
    'CAIXA_FECHADO',
  ]);
  await post('abertura', { valor: 100 });
  const first = await send('GET', '/caixa/status');
  expect(await post('abertura', { valor: 50 })).toBe('CAIXA_JA_ABERTO');
  // The same opening that was just refused is accepted once it carries an offline time. As the
  // register is already open, the 50 becomes money put in: the opening stays 100 and the status
  // still names the first one.
  expect(await post('abertura', { valor: 50, criado_em_offline: new Date().toISOString() })).toBe(200);
  expect(await send('GET', '/caixa/status')).toEqual(first);
  expect(await send('GET', '/caixa/resumo')).toMatchObject({ valorAbertura: 100, totalEntradas: 50 });
});

test('what a station takes without a connection, after another has closed the register, is in that closing', async () => {
  const shop = await openShop();
  const { send, manager } = shop;
  const credit = `/clientes/${await customer(shop)}/credit`;
  await send('POST', '/caixa/abertura', { valor: 100 });
  await send('POST', '/caixa/fechamento', { valor: 100 });
  // A function, because each stamp depends on the clock at that point. In minutes from the start,
  // the register opens at 2 and closes at 3. The withdrawal is stamped 3.5 and arrives at 4; the
  // credit is stamped 4.5 and arrives at 6. The last closing arrives at 7 but is stamped 2.5,
  // before the closing already known.
  const offline = () => ({ criado_em_offline: new Date(time + 30_000).toISOString() });
  await send('POST', '/caixa/saida', { valor: 5, ...offline() });
  const loaded = { amount: 4000, paymentMethod: 'dinheiro', ...offline() };
  // Each has a register of their own by the time the server hears of it.
  await send('PATCH', `/empresa/${mercado}`, { modo_caixa: 'colaborador' });
  await manager('POST', credit, loaded);
  // A third station closed the register before the other did, and tells it last.
  await send('POST', '/caixa/fechamento', { valor: 90, criado_em_offline: new Date(time - 210_000).toISOString() });

  const figures = { cargasCredito: 40, totalSaidas: 5 };
  expect(await send('GET', '/caixa/resumo')).toMatchObject(figures);
  expect(await send('GET', '/caixa/status')).toMatchObject({ status: 'fechado' });
  // 100 + 40 - 5 = 135 is what the drawer holds. The new shift must start with neither the credit
  // nor the withdrawal, as both belong to the closed one.
  await send('POST', '/caixa/abertura', { valor: 135 });
  expect(await send('GET', '/caixa/resumo')).toMatchObject({ cargasCredito: 0, totalSaidas: 0 });
});

// Each row gives what is taken, the cash expected from it in reais and, if needed, a step that
// must come first, such as making the debt that is then paid.
test.each<[string, Step, number, Step?]>([
  ['cash put in', ({ send }) => send('POST', '/caixa/entrada', { valor: 5 }), 5],
  ['a sale', cashSale, 27.9],
  ['a debt', payDebt(), 27.9, sell(['prazo', 2790])],
  ['credit', moveCredit('credit', 5000), 50],
  ['a part of a comanda', payPart('dinheiro', 1000), 10, openComanda],
])(
  'what others take after a station without a connection closed the register is in a new shift: %s',
  async (_, take, taken, before) => {
    const shop = await openShop(before === openComanda ? bar : undefined);
    const { send } = shop;
    await send('POST', '/caixa/abertura', { valor: 100 });
    await before?.(shop);
    // Stamped before the money is taken but sent after it, so the server learns of the closing
    // only when it already has a later movement. That movement then stands in a shift that opens
    // with 0.
    const offline = { criado_em_offline: new Date(time + 30_000).toISOString() };
    await take(shop);
    await send('POST', '/caixa/fechamento', { valor: 100, ...offline });
    expect(await send('GET', '/caixa/resumo')).toMatchObject({ valorAbertura: 0, dinheiroEmEspecie: taken });
    // A closing sent online is refused when the register is closed, so its success proves that the
    // new shift is really open.
    await send('POST', '/caixa/fechamento', { valor: 0 });
  },
);

test('a register that a station closed without a connection stays closed if nothing that needs it has come in since', async () => {
  const shop = await openShop();
  const { send } = shop;
  // A copy keeps the id of the sale on credit, while the cash sale that follows overwrites the one
  // in shop.
  const debtor = { ...shop };
  await send('POST', '/caixa/abertura', { valor: 100 });
  await sell(['prazo', 2790])(debtor);
  await cashSale(shop);
  // All that comes between this stamp and the closing that carries it must leave the register
  // closed: a cancelled sale, a sale of 0 and a debt paid by Pix.
  const offline = { criado_em_offline: new Date(time + 30_000).toISOString() };
  await cancel(shop);
  await sell(['dinheiro', 0])(shop);
  await payDebt({ metodo: 'pix' })(debtor);
  await send('POST', '/caixa/fechamento', { valor: 127.9, ...offline });
  expect(await send('GET', '/caixa/status')).toMatchObject({ status: 'fechado' });
});

test('a station that closes a register after others did leaves it closed, whatever was given back since', async () => {
  const shop = await openShop();
  const { send } = shop;
  await send('POST', '/caixa/abertura', { valor: 100 });
  await sell(['pix', 2790])(shop);
  await send('POST', '/caixa/fechamento', { valor: 127.9 });
  const offline = { criado_em_offline: new Date(time + 30_000).toISOString() };
  // The register is already closed when the money goes back, and the late closing that is stamped
  // before it must not open a new shift for it.
  await cancel(shop);
  await send('POST', '/caixa/fechamento', { valor: 127.9, ...offline });
  expect(await send('GET', '/caixa/status')).toMatchObject({ status: 'fechado' });
});

test('what others sell between the closing of one station without a connection and the opening of another is in a shift', async () => {
  const shop = await openShop();
  const { send } = shop;
  await send('POST', '/caixa/abertura', { valor: 100 });
  // Three stamps arrive out of order. In minutes, the register opens at 1, this closing is stamped
  // 1.5, the sale is recorded at 4 after two lookups, and the reopening is stamped 4.5. The other
  // closing is stamped 2.5, so the sale at 4 falls between a closing and an opening. It gets a
  // shift that opens with 0, and the 50 of the reopening counts there as money put in.
  const closed = { criado_em_offline: new Date(time + 30_000).toISOString() };
  await cashSale(shop);
  const reopened = { criado_em_offline: new Date(time + 30_000).toISOString() };
  await send('POST', '/caixa/fechamento', { valor: 100, criado_em_offline: new Date(time - 90_000).toISOString() });
  await send('POST', '/caixa/abertura', { valor: 50, ...reopened });
  await send('POST', '/caixa/fechamento', { valor: 100, ...closed });
  expect(await send('GET', '/caixa/resumo')).toMatchObject({ valorAbertura: 0, totalEntradas: 50, totalVendas: 27.9 });
});

test('what others sell while a station without a connection closes and reopens the register is in their closing', async () => {
  const shop = await openShop();
  const { send } = shop;
  await send('POST', '/caixa/abertura', { valor: 100 });
  // The offline closing at minute 1.5 and the reopening at 4.5 reach the server after the others
  // have closed at 8. Both sales, at 4 and at 7, stay in that one shift: it keeps its opening of
  // 100, takes the 50 as an entry and remains closed.
  const closed = { criado_em_offline: new Date(time + 30_000).toISOString() };
  await cashSale(shop);
  const reopened = { criado_em_offline: new Date(time + 30_000).toISOString() };
  await cashSale(shop);
  await send('POST', '/caixa/fechamento', { valor: 155.8 });
  await send('POST', '/caixa/fechamento', { valor: 100, ...closed });
  await send('POST', '/caixa/abertura', { valor: 50, ...reopened });
  expect(await send('GET', '/caixa/resumo')).toMatchObject({
    valorAbertura: 100,
    totalEntradas: 50,
    totalVendas: 55.8,
  });
  expect(await send('GET', '/caixa/status')).toMatchObject({ status: 'fechado' });
});

test('one register or one each: a change of that leaves every earlier closing as it was', async () => {
  const shop = await openShop();
  const { send, manager } = shop;
  const changeMode = (modo_caixa: string) => send('PATCH', `/empresa/${mercado}`, { modo_caixa });
  // The manager's turn comes last, so shop.sale is the manager's sale afterwards. The cancellation
  // further down relies on that: the owner cancels the colleague's Pix.
  const sellBoth = async (step: Step) => {
    await step(shop);
    await atAnotherRegister(step)(shop);
  };
  // Reads the day's summary, then the movements and debt payments within the period it reports, so
  // that comparing two results covers all three routes.
  const closingOf = async (call: typeof send, day: string) => {
    const summary: ResumoCaixa = await call('GET', `/caixa/historico?date=${day}`);
    const span = `inicio=${summary.periodo.inicio}&fim=${summary.periodo.fim}`;
    return [summary, await call('GET', `/caixa/movimentos?${span}`), await call('GET', `/caixa/abatimentos?${span}`)];
  };

  await send('POST', '/caixa/abertura', { valor: 100 });
  await sellBoth(sell(['prazo', 2790]));
  await atAnotherRegister(payDebt())(shop);
  await sellBoth(cashSale);
  await manager('POST', '/caixa/saida', { valor: 5 });
  await send('POST', '/caixa/fechamento', { valor: 100 });
  const ofCompany = await closingOf(send, today);
  // In company mode, both people's sales are in the one closing: two in cash and two on credit, 2
  // × 27.90 = 55.8 each, along with the manager's withdrawal and debt payment.
  expect(ofCompany).toMatchObject([{ totalVendas: 55.8, totalVendasPrazo: 55.8 }, [{ valor: 5 }], [{ valor: 27.9 }]]);

  await changeMode('colaborador');
  const { pagamentos } = await send('GET', `/vendas/${shop.sale}`);
  const correction = `/vendas/${shop.sale}/pagamentos/${pagamentos[0].id}/forma`;
  // The sale belongs to the closed company shift, and the owner has not opened a register of their
  // own since the change, so the correction is refused.
  const corrected = await shop.answer('PATCH', correction, { ...consent, metodo: 'pix' });
  expect(corrected.body.erro).toBe('CAIXA_FECHADO');
  await manager('POST', '/caixa/abertura', { valor: 30 });
  expect(await closingOf(send, today)).toEqual(ofCompany);
  await manager('POST', '/caixa/fechamento', { valor: 30 });
  time += 24 * 60 * 60_000;
  await send('POST', '/caixa/abertura', { valor: 100 });
  await manager('POST', '/caixa/abertura', { valor: 30 });
  await sellBoth(sell(['prazo', 2790]));
  await sellBoth(sell(['pix', 2790]));
  await cancel(shop);
  await cashSale(shop);
  await send('POST', '/caixa/fechamento', { valor: 100 });
  await manager('POST', '/caixa/fechamento', { valor: 30 });
  const nextDay = todaySaoPaulo();
  const [ofOwner, ofManager] = [await closingOf(send, nextDay), await closingOf(manager, nextDay)];
  // Of the colleague's Pix, the owner only gave the money back.
  expect(ofOwner[0]).toMatchObject({ totalVendas: 27.9, quantidadeVendas: 2, quantidadeVendasPrazo: 1 });
  const { responsavelVendaId } = ofOwner[0];
  // The search for the owner's sales on credit must find as many as the closing counts, which is
  // one.
  expect(
    await send(
      'GET',
      `/vendas/search?startDate=${nextDay}&paymentMethod=prazo&responsavel_venda_id=${responsavelVendaId}`,
    ),
  ).toHaveLength(1);

  await changeMode('empresa');
  time += 24 * 60 * 60_000;
  await send('POST', '/caixa/abertura', { valor: 100 });
  // Back in company mode with a new shift open, each person's closing must still read as it did
  // when the registers were separate.
  expect([await closingOf(send, nextDay), await closingOf(manager, nextDay)]).toEqual([ofOwner, ofManager]);
  expect((await closingOf(manager, today))[0]).toMatchObject({ valorAbertura: 30, totalVendas: 0 });
});
