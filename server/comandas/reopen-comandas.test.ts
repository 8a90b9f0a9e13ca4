/*
 * Plays whole evenings at a bar through the server's own routes and checks what cancelling a sale
 * does to its comandas, the stock, the register and the sale itself. Each test gets a new demo
 * server, a logged-in owner and a clock that stands still unless `send` or `at` moves it. The
 * tests therefore depend on the order of their calls: times decide which shift takes a payment and
 * whether a comanda is still in the night of its closing.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createDemoServer } from '../../testing/demo-server.ts';
import { logIn } from '../../testing/server-session.ts';
import { demoId } from '../demo/demo-id.ts';
import { bar } from '../demo/empresas.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  // Only Date is faked; real timers go on, so the server's asynchronous work isn't held up.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-11T22:00:00-03:00') });
  app = createDemoServer();
  owner = await logIn(app, 'demo', bar);
});

afterEach(async () => {
  vi.useRealTimers();
  await app.close();
});

const read = async (path: string) => (await owner('GET', path)).body;
const send = async (path: string, body: object = {}, method: 'POST' | 'DELETE' = 'POST') => {
  const answer = await owner(method, path, body);
  // The answer's body is the message of the check, so a refused call shows its reason.
  expect(answer.status, JSON.stringify(answer.body)).toBeLessThan(300);
  // What is read next is a moment later.
  vi.setSystemTime(Date.now() + 1000);
  return answer.body;
};
/**
 * Takes day and time in March: '12T20:00' is eight in the evening of the 12th, at UTC-3.
 */
const at = (time: string) => vi.setSystemTime(`2027-03-${time}:00-03:00`);

const produto_id = demoId('produto', `${bar} Isca de Peixe`);
const stock = async () => (await read(`/produtos/${produto_id}`)).estoque;
const mesa_id = demoId('mesa', '7');

/** Guests who eat for R$ 98,00. */
async function seat(opening: object = {}): Promise<string> {
  const { id } = await send('/comandas', { mesa_id, ...opening });
  const line = { produto_id, descricao: 'Isca de Peixe', quantidade: 2, valor_unitario_centavos: 4900 };
  await send(`/comandas/${id}/itens/lote`, { itens: [line] });
  return id;
}

/**
 * Paid without cash, so the register's `dinheiroEmEspecie` doesn't change with it.
 */
const pix = (valor_centavos: number) => ({ pagamentos: [{ metodo: 'pix', valor_centavos }] });
const cancel = (vendaId: string) =>
  send(`/vendas/${vendaId}/cancelar`, { motivo: 'Cobrei a mesa errada.', senha_proprietario: 'demo1234' });

test('a comanda charged by mistake is open again, and its sale and every shift stay as they were', async () => {
  await send('/caixa/abertura', { valor: 100 });
  const id = await seat();
  const { numero } = await read(`/comandas/${id}`);
  const [unit] = await read(`/itens-preparo?comanda_id=${id}`);
  // The bill comes to 12,500: 9800 for the dishes, 1800 couvert for two people and 980 service
  // (10% of 9800), less 80 discount.
  const adicionais = {
    aplicar_couvert: true,
    quantidade_pessoas: 2,
    aplicar_taxa_servico: true,
    desconto_centavos: 80,
  };
  const part = [{ metodo: 'dinheiro', valor_centavos: 3000 }];
  const { comanda } = await send(`/comandas/${id}/pagamentos-parciais`, { pagamentos: part, adicionais });
  expect(comanda).toMatchObject({ soma_paga_parcial_centavos: 3000 });
  // The first shift ends with 130, its opening 100 and the 30 in cash. The rest is paid in a
  // second shift, so the cancelling meets a part that belongs to a closed one.
  at('11T23:00');
  await send('/caixa/fechamento', { valor: 130 });
  at('12T20:00');
  await send('/caixa/abertura', { valor: 100 });
  const inStock = await stock();
  const { venda } = await send(`/comandas/${id}/fechar`, pix(12_500 - 3000));
  expect(await stock()).toBe(inStock - 2);

  // Leaves out what may differ after the cancelling: the comanda's id, since the sale then points
  // to a copy, the payments and their status, and the reason, which is set to null. Lines are only
  // counted, because copied lines have new ids.
  const details = async () => {
    const { comandaId, comandaItens, pagamentos, statusPagamento, ...sale } = await read(`/vendas/${venda.id}`);
    return { ...sale, lines: comandaItens.length, motivoCancelamento: null };
  };
  const evening = () => read('/caixa/historico?date=2027-03-11');
  const [sold, shift] = [await details(), await evening()];
  expect(sold).toMatchObject({ comandaCouvertTotalCentavos: 1800, comandaTaxaServicoTotalCentavos: 980, lines: 1 });
  expect(shift).toMatchObject({ totalVendas: 30, dinheiroEmEspecie: 130 });

  // Shortly before five in the morning it is still the night of the 12th, when the comanda was
  // closed.
  at('13T04:50');
  expect(await cancel(venda.id)).toEqual({ aviso: `A comanda ${numero} está aberta de novo: cobre ou cancele.` });
  expect(await details()).toEqual(sold);
  expect(await evening()).toEqual(shift);
  // The part that the evening took goes back by a withdrawal.
  expect(await read('/caixa/resumo')).toMatchObject({ totalVendas: 0, dinheiroEmEspecie: 70 });
  expect(await stock()).toBe(inStock);
  // The open comanda keeps its id and its line's id, which the kitchen's units refer to. The
  // extras are gone, so the total is 9800 again.
  expect(await read(`/comandas/${id}`)).toMatchObject({
    status: 'aberta',
    total_centavos: 9800,
    soma_paga_parcial_centavos: 0,
    desconto_centavos: 0,
    venda_id: null,
    itens: [{ id: unit.comanda_item_id }],
  });
  expect(await read('/comandas/mesas')).toContainEqual(expect.objectContaining({ id: mesa_id, comandas_abertas: 1 }));
  // Still the two units of the first order: reopening neither copies nor removes any.
  expect(await read(`/itens-preparo?comanda_id=${id}`)).toHaveLength(2);

  const { venda: second } = await send(`/comandas/${id}/fechar`, pix(9800));
  await cancel(second.id);
  expect(await read(`/comandas/${id}`)).toMatchObject({ status: 'aberta', total_centavos: 9800 });
  expect(await evening()).toEqual(shift);
  // Still 70, which is 100 less the 30 given back at the first cancelling. Reopening emptied the
  // partial payments, so the second one doesn't return them again.
  expect(await read('/caixa/resumo')).toMatchObject({ totalVendas: 0, dinheiroEmEspecie: 70 });
});

test('a part that was given back before its comanda was charged by mistake counts once', async () => {
  await send('/caixa/abertura', { valor: 100 });
  const id = await seat();
  const part = { pagamentos: [{ metodo: 'dinheiro', valor_centavos: 3000 }] };
  await send(`/comandas/${id}/pagamentos-parciais`, part);
  const { pagamentos } = await read(`/comandas/${id}/pagamentos-parciais`);
  await send(`/comandas/${id}/pagamentos-parciais/${pagamentos[0].id}`, {}, 'DELETE');
  await cancel((await send(`/comandas/${id}/fechar`, pix(9800))).venda.id);
  // 30 came in and 30 went out before the closing, so 100 is left; returning the part once more
  // would give 70.
  expect(await read('/caixa/resumo')).toMatchObject({ totalVendas: 0, dinheiroEmEspecie: 100 });
});

test('comandas that were billed together are open again, without a card that others have by now', async () => {
  const comanda_ids = [await seat({ cartao_codigo: 'C-1' }), await seat({ cartao_codigo: 'C-2' })];
  const { venda } = await send('/comandas/fechar-lote', { comanda_ids, ...pix(19_600) });
  // Billing has freed card C-1, and new guests take it before the sale is cancelled.
  const next = await seat({ cartao_codigo: 'C-1' });
  const [one, other] = await Promise.all(comanda_ids.map((id) => read(`/comandas/${id}`)));
  const aviso = `As comandas ${one.numero} e ${other.numero} estão abertas de novo: cobre ou cancele.`;
  expect(await cancel(venda.id)).toEqual({ aviso });
  expect(await read(`/vendas/${venda.id}`)).toMatchObject({ comandaNumero: one.numero, comandaTotalCentavos: 19_600 });
  expect(await read('/comandas/cartoes/buscar?codigo=C-1')).toMatchObject({ comanda_aberta: { id: next } });
  // C-1 stays with the new guests, so the first comanda opens without a card; the second gets its
  // own back.
  expect(await read(`/comandas/${comanda_ids[0]}`)).toMatchObject({ status: 'aberta', cartao_numero: null });
  expect(await read(`/comandas/${comanda_ids[1]}`)).toMatchObject({ status: 'aberta', cartao_numero: '2' });
});

// The night ends at five: for a closing on the evening of the 11th, 04:59 still belongs to it and
// 05:00 doesn't. A refund leaves the comanda closed even minutes later.
test.each([
  ['cancelled in the same night', '12T04:59', cancel, 'aberta'],
  ['cancelled when its guests have gone', '12T05:00', cancel, 'fechada'],
  ['refunded', '11T22:10', refund, 'fechada'],
])('the comanda of a sale that is %s', async (_, time, undo, status) => {
  const id = await seat();
  const { venda } = await send(`/comandas/${id}/fechar`, pix(9800));
  at(time);
  await undo(venda.id);
  expect(await read(`/comandas/${id}`)).toMatchObject({ status });
});

/**
 * A function declaration, because the table above already uses it while the file loads; a const
 * would not be ready there.
 */
async function refund(vendaId: string) {
  const { id: clienteId } = await send('/clientes', { nome: 'Lia' });
  return send(`/vendas/${vendaId}/estorno`, { clienteId });
}

test('what a station orders and charges without the server is on the comanda that is open again', async () => {
  const id = await seat();
  const [line] = (await read(`/comandas/${id}`)).itens;
  const { venda } = await send(`/comandas/${id}/fechar`, pix(9800));
  // One time for both orders and the closing, taken while the comanda is charged. The first order
  // finds it closed and lands on another comanda; the second comes after the cancelling and lands
  // on the old one.
  const offline = { criado_em_offline: new Date().toISOString() };
  const order = async () => {
    const rolha = { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 1000, ...offline };
    return send(`/comandas/${id}/itens`, rolha);
  };
  const early = await order();
  expect(early.comanda_id).not.toBe(id);
  await cancel(venda.id);
  const late = await order();
  expect(late.comanda_id).toBe(id);

  // The station charges 9800 and twice 1000, so 11,800, though `early` stands on another comanda.
  // Closing bills that line too, and the comanda it stood on ends up closed.
  const itens_cobrados = [line, early, late].map((item) => ({ id: item.id, quantidade: item.quantidade }));
  const closed = await send(`/comandas/${id}/fechar`, { ...pix(11_800), itens_cobrados, ...offline });
  expect(closed).toMatchObject({ comanda: { id, status: 'fechada' }, venda: { total_centavos: 11_800 } });
  expect(await read(`/comandas/${early.comanda_id}`)).toMatchObject({ status: 'fechada' });
});
