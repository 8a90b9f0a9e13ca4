/*
 * Drives the contract routes through a demo server, so that stock, sales, register and notices are
 * tested as they move together. Before each test a new server is made, the owner logs in and the
 * register is opened. The helpers all go through that login, and rental builds the form whose
 * changed copies the tests post and patch. Stock partly comes from the demo data, so many tests
 * read it first and compare differences. Contracts are made on the real day; where a test needs a
 * later one, only Date is faked.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { locacao } from '../../demo/empresas.ts';
import { suggestedMessage } from '../due-notices.ts';
import type { Contrato } from '../records/contratos.ts';

let app: FastifyInstance;
/**
 * Looked up by the helpers at each call, so a test that moves the clock can put a new login here
 * and they go on with it.
 */
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', locacao);
  // The deposit in rental is paid in cash, and with a closed register such a contract is refused
  // with CAIXA_FECHADO.
  await owner('POST', '/caixa/abertura', { valor: 100 });
});

afterEach(async () => {
  // Some tests fake Date. Undone here, even after a failure, or the next test would count its days
  // from theirs.
  vi.useRealTimers();
  await app.close();
});

type Method = 'POST' | 'PATCH' | 'DELETE';
const read = async (path: string) => (await owner('GET', path)).body;
/**
 * For steps that must succeed: a status of 300 or more fails at once and shows the answer's body,
 * instead of surfacing later as a missing field.
 */
const send = async (path: string, body: object = {}, method: Method = 'POST') => {
  const answer = await owner(method, path, body);
  expect(answer.status, JSON.stringify(answer.body)).toBeLessThan(300);
  return answer.body;
};
/**
 * For steps that must be refused. An answer without erro gives undefined, so comparing with a code
 * also fails when the call went through.
 */
const refusalOf = async (path: string, body: object = {}, method: Method = 'POST') =>
  (await owner(method, path, body)).body?.erro;

/**
 * Counted from today in São Paulo, so that the tests hold whenever they run. Under a faked clock
 * it counts from the faked day.
 */
const day = (days: number) => addDays(todaySaoPaulo(), days);
/**
 * Takes the first hit of the search and reads it anew each time, since the stock fields change
 * between steps.
 */
const product = async (nome: string) => (await read(`/produtos?search=${encodeURIComponent(nome)}`)).data[0];
/**
 * With a contrato_id the question is asked for that contract, whose own pieces don't count against
 * it: where it holds both of two, others get 0 and it gets 2.
 */
const free = async (produto_id: string, from: number, to: number, contrato_id: string | null = null) => {
  const dates = { data_inicio: day(from), data_fim: day(to) };
  return (await send('/produtos/disponibilidade', { produto_ids: [produto_id], ...dates, contrato_id }))[0].disponivel;
};

/** Noivo's suit for R$ 300,00, of which R$ 100,00 are paid at once. */
async function rental(nome: string, from: number | null, to: number | null, quantidade = 1) {
  // A null from or to leaves that date out of the contract, which changes on which days it holds
  // its pieces.
  const { id: produto_id } = await product(nome);
  const [cliente] = await read('/clientes?search=Amanda');
  const line = { produto_nome: nome, descricao: nome, valor_unitario_centavos: 0, valor_total_centavos: 0 };
  // The amounts don't follow quantidade: it is 30000 centavos in total with 10000 as deposit, so
  // 20000 are left for the delivery, on credit in three instalments.
  return {
    modelo_id: (await read('/contratos/modelos')).find(({ ativo, tipo }: Model) => ativo && tipo === 'locacao').id,
    cliente_id: cliente.id,
    tipo: 'locacao',
    status: 'aberto',
    data_inicio: from === null ? null : day(from),
    data_fim: to === null ? null : day(to),
    data_vencimento: to === null ? null : day(to),
    valor_subtotal_centavos: 30_000,
    valor_desconto_centavos: 0,
    valor_caucao_centavos: 10_000,
    valor_total_centavos: 30_000,
    texto_snapshot: 'Cláusulas',
    observacoes: null,
    itens: [{ ...line, produto_id, quantidade }],
    configuracoes_json: {
      forma_pagamento_caucao_codigo: 'dinheiro',
      forma_pagamento_locacao_codigo: 'prazo',
      parcelas: 3,
      assinatura: 'no balcão',
    },
  };
}
interface Model {
  ativo: boolean;
  tipo: string;
}

/**
 * Lowers the stock itself, which no promise does. Used after contracts are made, it leaves more
 * promised than there is.
 */
const takeFromStock = async (nome: string, quantity: number) => {
  const { id: productId } = await product(nome);
  await send('/estoque/movimentos', { productId, type: 'saida', quantity, reason: 'Rasgou' });
};

/**
 * Spread into removals that also undo sales; without it they are refused with SENHA_INCORRETA.
 */
const consent = { senha_proprietario: 'demo1234' };

test('a piece is promised once for each day, by whoever saves first', async () => {
  const { id, estoque, estoque_reservado } = await product('Smoking Preto 50');
  expect([estoque, await free(id, 100, 103)]).toEqual([2, 2]);
  const contrato = await send('/contratos', await rental('Smoking Preto 50', 100, 103, 2));

  // Both ends of a rental count as taken: from 103 on nothing is free, while 104 and 99 are
  // outside and leave both pieces.
  expect([await free(id, 103, 110), await free(id, 104, 110), await free(id, 90, 99)]).toEqual([0, 2, 2]);
  expect(await free(id, 101, 102, contrato.id)).toBe(2);
  expect(await refusalOf('/contratos', await rental('Smoking Preto 50', 103, 105))).toBe('ESTOQUE_INSUFICIENTE');
  // The refused contract left no trace: the reservation grew by the 2 of the first one, and the
  // stock itself is the same.
  expect(await product('Smoking Preto 50')).toMatchObject({ estoque, estoque_reservado: estoque_reservado + 2 });

  const sold = { produto_id: id, tipo: 'produto', descricao: 'Smoking', quantidade: 1, valor_unitario: 9, total: 9 };
  const sale = { total: 9, items: [sold], pagamentos: [{ metodo: 'dinheiro', valor_centavos: 900 }] };
  // A plain sale can't have a promised piece either, although the rental is a hundred days away
  // and both pieces are still in stock.
  expect(await refusalOf('/vendas', sale)).toBe('ESTOQUE_INSUFICIENTE');

  // Without a date it holds every day; two that follow each other hold one piece at a time.
  await send('/contratos', await rental('Terno Slim Preto 46', null, 120));
  const { id: suit } = await product('Terno Slim Preto 46');
  await send('/contratos', await rental('Terno Slim Preto 46', 200, 201));
  // The first rental lacks only its start, yet it still counts on day 300, long after its end on
  // day 120. Between 199 and 205 the second one takes another piece, hence 1 and then 0.
  expect([await free(suit, 300, 301), await free(suit, 199, 205)]).toEqual([1, 0]);
});

test('deposit and rest are sales that add up to the total, and the pieces go out and come back', async () => {
  const form = await rental('Terno Azul-Marinho 48', 60, 62);
  const contrato = await send('/contratos', form);
  const path = `/contratos/${contrato.id}`;
  // The deposit is sold as soon as the contract is made. Contracts count in centavos and sales
  // answer in reais, so 10000 is told as 100.
  expect(await read(`/vendas/${contrato.caucao_venda_id}`)).toMatchObject({ origemVenda: 'contrato', valorTotal: 100 });
  // An open contract can't be finished directly; it has to be delivered first.
  expect(await refusalOf(`${path}/status`, { status: 'finalizado' }, 'PATCH')).toBe('STATUS_INVALIDO');

  await send(`${path}/status`, { status: 'entregue' }, 'PATCH');
  // Repeated on purpose. The second call is accepted but must not bill again: the match below also
  // compares the length of the list, so a second sale would fail it.
  const delivered = await send(`${path}/status`, { status: 'entregue' }, 'PATCH');
  const pending = (await read(`/vendas/pending/${form.cliente_id}`)).filter(
    ({ contratoId }: { contratoId: string }) => contratoId === contrato.id,
  );
  expect(pending).toMatchObject([{ id: delivered.venda_id, valorPendente: 200 }]);
  // 200 in three parts gives 66.66 twice, and the last one takes the two cents that are left over:
  // 66.68.
  expect(pending[0].pagamentos.map(({ saldo, prazoPagamento }: Instalment) => [saldo, prazoPagamento])).toEqual([
    [66.66, day(30)],
    [66.66, day(60)],
    [66.68, day(90)],
  ]);
  const { id: produto_id, estoque } = await product('Terno Azul-Marinho 48');
  expect(await product('Terno Azul-Marinho 48')).toMatchObject({ estoque_alocado: 1 });
  // Days 0 and 1 lie long before the rental begins on day 60, but the piece has left the shop and
  // is missing on them too.
  expect(await free(produto_id, 0, 1)).toBe(estoque - 1);

  const change = { ...form, itens: contrato.itens, valor_subtotal_centavos: 40_000, valor_total_centavos: 40_000 };
  expect(await refusalOf(path, change, 'PATCH')).toBe('CONTRATO_ENTREGUE');
  // Here the amounts are those of the saved contract, so it is the changed way of paying alone
  // that is refused once the sale exists.
  for (const terms of [{ parcelas: 6 }, { forma_pagamento_locacao_codigo: 'pix' }]) {
    const configuracoes_json = { ...form.configuracoes_json, ...terms };
    expect(await refusalOf(path, { ...form, itens: contrato.itens, configuracoes_json }, 'PATCH')).toBe(
      'CONTRATO_ENTREGUE',
    );
  }
  await send(`${path}/status`, { status: 'finalizado' }, 'PATCH');
  expect(await product('Terno Azul-Marinho 48')).toMatchObject({ estoque, estoque_alocado: 0 });
  const moves = (await read(`/estoque/movimentos/${produto_id}`)).map(({ tipo }: { tipo: string }) => tipo);
  // Moves are listed newest first: the return stands before the handover.
  expect(moves.slice(0, 2)).toEqual(['liberacao_contrato', 'alocacao_contrato']);
});

test('a deposit that was given back is not taken for paid, and delivery bills the whole rental', async () => {
  const contrato = await send('/contratos', await rental('Terno Azul-Marinho 48', 60, 62));
  const cancel = { motivo: 'O cliente pediu de volta', senha_proprietario: 'demo1234' };
  await send(`/vendas/${contrato.caucao_venda_id}/cancelar`, cancel);
  // The contract was still open, so undoing the sale goes through forgetDeposit: the amount falls
  // to 0 and the deposit's method is cleared, while parcelas keeps its 3.
  expect(await read(`/contratos/${contrato.id}`)).toMatchObject({
    valor_caucao_centavos: 0,
    caucao_venda_id: null,
    configuracoes_json: { forma_pagamento_caucao_codigo: null, parcelas: 3 },
  });
  const { venda_id } = await send(`/contratos/${contrato.id}/status`, { status: 'entregue' }, 'PATCH');
  // With no deposit to take off, the sale is for 300 instead of 200.
  expect(await read(`/vendas/${venda_id}`)).toMatchObject({ valorTotal: 300 });
});

test('what an undone sale had billed of a delivered rental is billed again, once, and no piece moves', async () => {
  const form = await rental('Terno Azul-Marinho 48', 60, 62);
  const contrato = await send('/contratos', {
    ...form,
    configuracoes_json: { ...form.configuracoes_json, parcelas: 1 },
  });
  const path = `/contratos/${contrato.id}`;
  // valor_centavos is the amount the caller expects to charge; left undefined, it drops out of the
  // JSON body.
  const bill = (status: string, valor_centavos?: number) => send(`${path}/status`, { status, valor_centavos }, 'PATCH');
  // The expected amount must match what is due: 30000 less the deposit of 10000 is 20000, so 30000
  // is refused and nothing is delivered.
  expect(await refusalOf(`${path}/status`, { status: 'entregue', valor_centavos: 30_000 }, 'PATCH')).toBe(
    'CONTRATO_ALTERADO',
  );
  const { venda_id } = await bill('entregue', 20_000);
  const moves = async () => (await read(`/estoque/movimentos/${form.itens[0]?.produto_id}`)).length;
  const movesAtDelivery = await moves();
  const cancel = { motivo: 'Cancelada por engano', senha_proprietario: 'demo1234' };
  await send(`/vendas/${venda_id}/cancelar`, cancel);
  // Undoing the sale doesn't undo the delivery: the contract stays entregue and its 20000 are due
  // again.
  expect(await read(path)).toMatchObject({ status: 'entregue', venda_id: null, valor_a_faturar_centavos: 20_000 });
  await send(`/vendas/${contrato.caucao_venda_id}/cancelar`, cancel);
  // On a delivered contract the deposit keeps its amount when its sale is undone, unlike on an
  // open one, so both parts are due: 10000 and 20000.
  expect(await read(path)).toMatchObject({ valor_caucao_centavos: 10_000, valor_a_faturar_centavos: 30_000 });

  // The price was wrong, and the customer pays both in another way. "Faturar" alone charges it.
  const { itens } = await read(path);
  const otherwise = { forma_pagamento_caucao_codigo: 'pix', forma_pagamento_locacao_codigo: 'pix', parcelas: 1 };
  const edit = { ...form, itens, configuracoes_json: otherwise };
  const cheaper = { ...edit, valor_desconto_centavos: 5000, valor_total_centavos: 25_000 };
  // The price may change while nothing is billed, but the deposit's amount may not, even though
  // its sale is undone.
  expect(await refusalOf(path, { ...cheaper, valor_caucao_centavos: 9000 }, 'PATCH')).toBe('CONTRATO_ENTREGUE');
  await send(path, cheaper, 'PATCH');
  // The same status without an amount charges nothing: 30000 less the discount of 5000 is still
  // due.
  expect((await bill('entregue')).valor_a_faturar_centavos).toBe(25_000);
  const billed = await bill('entregue', 25_000);
  // A repeated call gives an equal answer, with the same sale ids, so a double click doesn't
  // charge twice.
  expect(await bill('entregue', 25_000)).toEqual(billed);
  expect(billed.valor_a_faturar_centavos).toBe(0);
  // This form has the old price without the discount. Now that both sales exist again, the price
  // is fixed.
  expect(await refusalOf(path, edit, 'PATCH')).toBe('CONTRATO_ENTREGUE');
  const sales = await Promise.all([billed.caucao_venda_id, billed.venda_id].map((id) => read(`/vendas/${id}`)));
  // The 25000 are split over two sales once more: 10000 for the deposit and 15000 for the rest,
  // both with the edited method.
  expect(sales.map(({ valorTotal, pagamentos }) => [valorTotal, pagamentos[0].metodo])).toEqual([
    [100, 'pix'],
    [150, 'pix'],
  ]);
  expect(await moves()).toBe(movesAtDelivery);
});

test('a delivered rental stays one whatever its model becomes, and gives its pieces back when it goes with its sales', async () => {
  const form = await rental('Terno Azul-Marinho 48', 60, 62);
  const contrato = await send('/contratos', form);
  const path = `/contratos/${contrato.id}`;
  await send(`${path}/status`, { status: 'entregue' }, 'PATCH');
  // The save is accepted, but the new tipo isn't taken over: the contract stays a locacao and its
  // piece stays allocated.
  await send(path, { ...form, tipo: 'servico', itens: contrato.itens }, 'PATCH');
  expect(await read(path)).toMatchObject({ tipo: 'locacao' });
  expect(await product('Terno Azul-Marinho 48')).toMatchObject({ estoque_alocado: 1 });
  // The list still had it as open.
  const asOpen = { devolver_estoque: false, excluir_vendas_relacionadas: true, senha_proprietario: 'demo1234' };
  const { estoque } = await product('Terno Azul-Marinho 48');
  // devolver_estoque is false, yet the piece comes back because the sales go too. Where the sales
  // are kept, the same flag takes the piece out of the stock, as the removal test further down
  // shows.
  await send(path, asOpen, 'DELETE');
  expect(await product('Terno Azul-Marinho 48')).toMatchObject({ estoque, estoque_alocado: 0 });
});

test('a deposit or a delivery that is paid at once needs an open register; what goes back or on credit needs none', async () => {
  const form = await rental('Terno Azul-Marinho 48', 60, 62);
  const { id } = await send('/contratos', form);
  const atOnce = { ...form.configuracoes_json, forma_pagamento_locacao_codigo: 'pix' };
  // Made while the register is open, because its deposit is in cash; only its rest, by pix, is
  // left for the time after closing.
  const paidAtDelivery = await send('/contratos', {
    ...(await rental('Colete Prata 48', 40, 41)),
    configuracoes_json: atOnce,
  });
  // The opening 100 and two cash deposits of 100 each make 300.
  await send('/caixa/fechamento', { valor: 300 });
  expect(await refusalOf('/contratos', await rental('Terno Slim Preto 48', 60, 62))).toBe('CAIXA_FECHADO');
  const dearer = { ...form, valor_caucao_centavos: 12_000 };
  // A dearer deposit means a new sale in cash, so it needs the register; dropping the deposit in
  // the next step doesn't.
  expect(await refusalOf(`/contratos/${id}`, dearer, 'PATCH')).toBe('CAIXA_FECHADO');
  await send(`/contratos/${id}`, { ...form, valor_caucao_centavos: 0 }, 'PATCH');
  const delivered = { status: 'entregue' };
  expect(await refusalOf(`/contratos/${paidAtDelivery.id}/status`, delivered, 'PATCH')).toBe('CAIXA_FECHADO');
  // Goes through with the register closed because the rest is on credit.
  await send(`/contratos/${id}/status`, delivered, 'PATCH');
});

interface Instalment {
  saldo: number;
  prazoPagamento: string;
}

test('an untouched save changes nothing; another deposit takes the place of the first', async () => {
  const form = await rental('Terno Slim Preto 48', 150, 152);
  // The first atualizado_em is kept aside to play the outdated form at the end.
  const { atualizado_em, ...contrato } = await send('/contratos', form);
  const path = `/contratos/${contrato.id}`;
  // The form also asks for finalizado, which an edit must ignore: the answer has to equal the
  // contract as it was made, still open.
  const saved = await send(path, { ...form, itens: contrato.itens, status: 'finalizado' }, 'PATCH');
  const times = { atualizado_em: expect.anything(), criado_em: expect.anything() };
  const itens = contrato.itens.map((item: object) => ({ ...item, ...times }));
  // Only the times may differ. As caucao_venda_id is compared too, an untouched save must not have
  // replaced the deposit's sale.
  expect(saved).toEqual({ ...contrato, itens, atualizado_em: expect.anything() });

  const changed = await send(path, { ...form, itens: contrato.itens, valor_caucao_centavos: 5000 }, 'PATCH');
  // The deposit's sale isn't altered: the one for 100 is cancelled and another for 50 is made.
  expect(await read(`/vendas/${contrato.caucao_venda_id}`)).toMatchObject({ statusPagamento: 'cancelado' });
  expect(await read(`/vendas/${changed.caucao_venda_id}`)).toMatchObject({ valorTotal: 50 });
  // One centavo more than the total of 30000: a deposit can't exceed the contract.
  expect(await refusalOf(path, { ...form, valor_caucao_centavos: 30_001 }, 'PATCH')).toBe('DADOS_INVALIDOS');
  // Another form still has the contract as it was first.
  expect(await refusalOf(path, { ...form, atualizado_em }, 'PATCH')).toBe('EDICAO_DESATUALIZADA');
});

test('a rental whose piece was lost can still be edited, and goes on longer unless somebody else is promised the piece', async () => {
  const nome = 'Terno Azul-Marinho 48';
  const form = await rental(nome, 0, 2, 3);
  const contrato = await send('/contratos', form);
  const path = `/contratos/${contrato.id}`;
  await send(`${path}/status`, { status: 'entregue' }, 'PATCH');
  await takeFromStock(nome, 1);
  // Keeps the saved lines with their ids, so that the edit counts as the same pieces and not as
  // new ones.
  const edit = (changes: object) => ({ ...form, itens: contrato.itens, observacoes: 'Uma rasgou', ...changes });
  await send(path, edit({}), 'PATCH');
  // Ends on day 4 instead of 2. Nobody else is promised a piece on the added days, so the lost one
  // doesn't stand in the way.
  await send(path, edit({ data_fim: day(4) }), 'PATCH');
  // Somebody else has one of them from the seventh day on.
  expect(await refusalOf(path, edit({ data_fim: day(7) }), 'PATCH')).toBe('ESTOQUE_INSUFICIENTE');
});

test.each([60, null])(
  'a delivered suit is exchanged for another size: the first is free again (day %s)',
  async (day) => {
    // In this test day is the value from the table and hides the helper of the same name.
    const suits = [await product('Terno Slim Preto 46'), await product('Terno Slim Preto 48')];
    // Asks about day 60 in both runs: a rental without dates holds its piece on every day, so the
    // same numbers are expected.
    const left = () => Promise.all(suits.map(({ id }) => free(id, 60, 60)));
    const [before = 0, after = 0] = await left();
    const form = await rental('Terno Slim Preto 46', day, day);
    const path = `/contratos/${(await send('/contratos', form)).id}`;
    await send(`${path}/status`, { status: 'entregue' }, 'PATCH');
    expect(await left()).toEqual([before - 1, after]);

    // The line comes from the form and has no id, so the exchange sends a new line in place of the
    // saved one.
    const exchange = (quantidade: number) => ({
      ...form,
      itens: [{ ...form.itens[0], produto_id: suits[1].id, quantidade }],
    });
    // One more than the whole stock of the other size. That the counts below are exact also shows
    // that this refusal moved nothing.
    expect(await refusalOf(path, exchange(suits[1].estoque + 1), 'PATCH')).toBe('ESTOQUE_INSUFICIENTE');
    await send(path, exchange(1), 'PATCH');
    expect(await left()).toEqual([before, after - 1]);
    const moves = await Promise.all(suits.map(({ id }) => read(`/estoque/movimentos/${id}`)));
    // Looks at the newest move of each suit only: the first size came back and the second went
    // out.
    expect(moves.map(([{ tipo, quantidade }]) => [tipo, quantidade])).toEqual([
      ['liberacao_contrato', 1],
      ['alocacao_contrato', 1],
    ]);
  },
);

test('without dates, a piece is handed over only while it is in the shop', async () => {
  const [first, second] = [
    await send('/contratos', await rental('Colete Prata 48', null, null)),
    await send('/contratos', await rental('Colete Prata 48', null, null)),
  ];
  const { estoque, estoque_alocado = 0 } = await product('Colete Prata 48');
  // Leaves exactly one piece in the shop: with 5 in stock and 1 out, 3 are taken, and of the 2
  // that remain one is out.
  await takeFromStock('Colete Prata 48', estoque - estoque_alocado - 1);
  // Calls owner instead of send, because some of the deliveries are meant to be refused.
  const deliver = (id: string) => owner('PATCH', `/contratos/${id}/status`, { status: 'entregue' });
  expect((await deliver(first.id)).status).toBe(200);
  // The refusal names the contract that has the last piece, so that the shop knows whom to ask.
  expect((await deliver(second.id)).body).toMatchObject({
    erro: 'ESTOQUE_INSUFICIENTE',
    mensagem: expect.stringContaining(`#${first.numero_contrato}`),
  });
  await send(`/contratos/${first.id}/status`, { status: 'finalizado' }, 'PATCH');
  expect((await deliver(second.id)).status).toBe(200);
});

test('a piece that is fetched early must be free until the rental begins, and names who has it or is promised it', async () => {
  const nome = 'Smoking Preto 50';
  const contrato = await send('/contratos', await rental(nome, 10, 12, 2));
  const inBetween = await send('/contratos', await rental(nome, 4, 6));
  // Begins after the first rental has ended, so it must neither block the handover nor be named.
  await send('/contratos', await rental(nome, 14, 16));
  const deliver = () => owner('PATCH', `/contratos/${contrato.id}/status`, { status: 'entregue' });
  // Contract 9 comes from the demo data and is still out; it is named before any promise is.
  expect((await deliver()).body.mensagem).toContain('Está no contrato #9: se já voltou, falta "Finalizar".');
  const [late] = await read('/contratos?search=CAIO&status=entregue');
  await send(`/contratos/${late.id}/status`, { status: 'finalizado' }, 'PATCH');
  // Fetched today, the pieces would be gone from day 0 to 12, across days 4 to 6 of the rental in
  // between. The $ makes sure that the one for 14 to 16 isn't named after it.
  expect((await deliver()).body.mensagem).toMatch(
    new RegExp(` Reservado no contrato #${inBetween.numero_contrato}\\.$`),
  );

  // The others never came.
  vi.useFakeTimers({ now: new Date(`${day(20)}T15:00:00Z`), toFake: ['Date'] });
  owner = await logIn(app, 'demo', locacao);
  expect((await deliver()).status).toBe(200);
});

/** Six are promised for the days 10 to 12 and four for others. Then one is lost. */
async function tenCloaks(from: number, to: number) {
  await send('/produtos', { nome: 'Capa', estoque: 10 });
  const forms = [await rental('Capa', 10, 12, 6), await rental('Capa', from, to, 4)];
  // Both are made before the loss, so ten stay promised when only nine are left.
  const [six, four] = [await send('/contratos', forms[0]), await send('/contratos', forms[1])];
  await takeFromStock('Capa', 1);
  const deliver = (id: string) => owner('PATCH', `/contratos/${id}/status`, { status: 'entregue' });
  return { six, four, deliver };
}

test('two rentals that count on a lost piece are edited and handed over as far as there are pieces', async () => {
  const { six, four, deliver } = await tenCloaks(10, 12);
  // Undefined drops out of the JSON, so atualizado_em isn't sent and earlier steps don't make the
  // edit outdated.
  const edit = (contrato: Contrato & { itens: object[] }, changes: object, quantidade: number) =>
    owner('PATCH', `/contratos/${contrato.id}`, {
      ...contrato,
      atualizado_em: undefined,
      itens: contrato.itens.map((item) => ({ ...item, quantidade })),
      ...changes,
    });
  // Six and four are more than the nine that are left, yet an edit that asks for nothing more goes
  // through.
  expect((await edit(six, { observacoes: 'Rua Nova, 7' }, 6)).status).toBe(200);
  // Nine less the four promised to the other rental are 5.
  expect((await edit(six, {}, 7)).body.mensagem).toContain('Disponível: 5, solicitado: 7.');
  // Another day is a new demand and is checked as one: beside the other's four only 5 are free,
  // short of 6.
  expect((await edit(six, { data_fim: day(13) }, 6)).body.erro).toBe('ESTOQUE_INSUFICIENTE');

  expect((await deliver(six.id)).status).toBe(200);
  // Six of the nine have left, so 3 are in the shop; the four can go out only once they are cut to
  // three, as the next edit does.
  expect((await deliver(four.id)).body.mensagem).toMatch(/na loja. Disponível: 3, solicitado: 4. Está no contrato #/);
  expect((await edit(four, {}, 3)).status).toBe(200);
  expect((await deliver(four.id)).status).toBe(200);
  expect((await edit(four, {}, 4)).body.erro).toBe('ESTOQUE_INSUFICIENTE');
});

// Six are wanted of nine, and others are promised four, so where they clash only five are left.
// Fetched on day 9, the rental of days 10 to 12 takes that day as well: others from 9 to 11 are in
// the way, while others from 10 to 12 meet it only on its own days. Fetched on day 13, after its
// end, it clashes with 13 to 15 but not with 14 to 16.
test.each([
  { on: 9, others: [10, 12], status: 200 },
  { on: 12, others: [12, 14], status: 200 },
  { on: 9, others: [9, 11], status: 409 },
  { on: 9, others: [5, 8], status: 200 },
  { on: 13, others: [13, 15], status: 409 },
  { on: 13, others: [14, 16], status: 200 },
])('on its own days a rental has its pieces, outside them others may be promised them: %o', async (delivery) => {
  // The zeros only satisfy the type; each row gives two days.
  const [from = 0, to = 0] = delivery.others;
  const { six, deliver } = await tenCloaks(from, to);
  // The contracts were made on the real day, and only the handover happens on the faked one. 15:00
  // UTC is noon in São Paulo, so both are on the same date.
  vi.useFakeTimers({ now: new Date(`${day(delivery.on)}T15:00:00Z`), toFake: ['Date'] });
  owner = await logIn(app, 'demo', locacao);
  expect((await deliver(six.id)).status).toBe(delivery.status);
});

test('a removal undoes the sales and frees the pieces, or leaves both as they are', async () => {
  const remove = async (options: object) => {
    const contrato = await send('/contratos', await rental('Colete Prata 48', 40, 41));
    const { venda_id } = await send(`/contratos/${contrato.id}/status`, { status: 'entregue' }, 'PATCH');
    await send(`/contratos/${contrato.id}`, options, 'DELETE');
    // The contract itself is gone after the removal, whatever became of its sales.
    expect(await refusalOf(`/contratos/${contrato.id}/status`, { status: 'finalizado' }, 'PATCH')).toBe(
      'NAO_ENCONTRADO',
    );
    // Sales are read after the contract is gone: undone ones are kept as cancelled, not deleted.
    const sales = await Promise.all([contrato.caucao_venda_id, venda_id].map((id) => read(`/vendas/${id}`)));
    const { estoque, estoque_alocado } = await product('Colete Prata 48');
    return [...sales.map(({ statusPagamento }) => statusPagamento), estoque, estoque_alocado];
  };
  const before = await product('Colete Prata 48');
  const { estoque, estoque_alocado } = before;
  const withSales = { devolver_estoque: true, excluir_vendas_relacionadas: true };
  // Another piece on purpose: this contract stays after the refusal and would otherwise weigh on
  // the counts of Colete Prata 48.
  const { id } = await send('/contratos', await rental('Terno Slim Preto 48', 40, 41));
  expect(await refusalOf(`/contratos/${id}`, withSales, 'DELETE')).toBe('SENHA_INCORRETA');
  expect(await remove({ ...withSales, ...consent })).toEqual([
    ...['cancelado', 'cancelado'],
    ...[estoque, estoque_alocado],
  ]);
  // With the sales kept, the deposit stays paid and the rest stays owed. The piece isn't given
  // back: it leaves the stock for good and is no longer counted as allocated.
  expect(await remove({ devolver_estoque: false, excluir_vendas_relacionadas: false })).toEqual([
    ...['aprovado', 'pendente'],
    ...[estoque - 1, estoque_alocado],
  ]);
});

test('a removal that is refused for an NF-e past its deadline goes on after the cancellation that it asks for', async () => {
  const form = await rental('Colete Prata 48', 40, 41);
  const { id, caucao_venda_id } = await send('/contratos', form);
  await send('/fiscal/nfe/emitir-agora', { venda_id: caucao_venda_id, cliente_id: form.cliente_id });
  // 25 hours later the deadline for cancelling the NF-e has passed, so the removal can't undo the
  // sale by itself.
  vi.useFakeTimers({ now: Date.now() + 25 * 60 * 60 * 1000, toFake: ['Date'] });
  const withSales = { excluir_vendas_relacionadas: true, ...consent };
  const { body } = await owner('DELETE', `/contratos/${id}`, withSales);
  expect(body.mensagem).toContain('cancele antes a venda');
  await send(`/vendas/${caucao_venda_id}/cancelar`, { motivo: 'O cliente desistiu.', ...consent });
  // The very same request now goes through, since the sale that blocked it is already cancelled.
  await send(`/contratos/${id}`, withSales, 'DELETE');
});

test('contracts are found by number, customer and model, by every user', async () => {
  const numbers = async (query: string) =>
    (await read(`/contratos?${query}`)).map((row: { numero_contrato: string }) => row.numero_contrato);
  // Typed in lower case and without accents, and both words together lead to a single contract.
  expect(await numbers('search=iris%20confeccao')).toEqual(['21']);
  expect(await numbers('search=CAIO&status=entregue')).toEqual(['9']);
  expect((await (await logIn(app, 'caixa'))('GET', '/contratos')).status).toBe(200);

  expect(await refusalOf('/contratos/modelos', { nome: ' ', tipo: 'outro' })).toBe('DADOS_INVALIDOS');
  const [{ id }] = await read('/contratos?search=21');
  const { modelo_id, modelo_nome } = await read(`/contratos/${id}`);
  const modelo = (await read('/contratos/modelos')).find((one: { id: string }) => one.id === modelo_id);
  await send(`/contratos/modelos/${modelo_id}`, { ...modelo, texto_template: 'Primeira.' }, 'PATCH');
  const second = { ...modelo, texto_template: 'Segunda.' };
  // second still carries the state read before the first save, so it is outdated and must not
  // overwrite 'Primeira.'.
  expect(await refusalOf(`/contratos/modelos/${modelo_id}`, second, 'PATCH')).toBe('EDICAO_DESATUALIZADA');
  await send(`/contratos/modelos/${modelo_id}`, {}, 'DELETE');
  // The contract keeps its own copy of the model's id and name, so it still tells them after the
  // model is removed.
  expect(await read(`/contratos/${id}`)).toMatchObject({ modelo_id, modelo_nome });
});

test('due notices wait while WhatsApp is disconnected, and the last message is told', async () => {
  const { id } = await send('/contratos', await rental('Terno Slim Preto 48', 80, 83));
  const path = `/contratos/${id}/whatsapp`;
  expect((await read(path)).ultimo_aviso).toBeUndefined();
  const { conexao } = await read('/integracao-whatsapp/status');
  await send(`/integracao-whatsapp/${conexao.id_conexao}/desconectar`);

  // Day 82 is the day before the rental falls due.
  vi.useFakeTimers({ now: new Date(`${day(82)}T15:00:00Z`), toFake: ['Date'] });
  owner = await logIn(app, 'demo', locacao);
  expect((await read(path)).ultimo_aviso).toMatchObject({ tipo: 'contrato_vencimento', status: 'pendente' });
  // A message by hand is refused while disconnected; only the due notice waits.
  expect(await refusalOf(path, { mensagem: 'Até amanhã!' })).toBe('WHATSAPP_DESCONECTADO');

  await send('/integracao-whatsapp/criar-conexao', { nome_conexao: 'Loja' });
  // day counts from the faked today here, so this is still day 82, one minute later.
  vi.setSystemTime(new Date(`${day(0)}T15:01:00Z`));
  // The notice that waited is told as sent after the new connection, without a second one being
  // asked for.
  expect((await read(path)).ultimo_aviso).toMatchObject({ tipo: 'contrato_vencimento', status: 'enviado' });
  await send(path, { mensagem: 'Até amanhã!' });
  expect((await read(path)).ultimo_aviso).toMatchObject({ tipo: 'contrato_manual', status: 'enviado' });
});

test('only a rental that is still out is asked for its pieces', () => {
  // Both messages are about a contract eight days past due, so the status alone makes the
  // difference.
  const messageFor = (status: Contrato['status']) =>
    suggestedMessage({ numero: 7, data_vencimento: '2026-05-02', status }, 'Amanda', 'Cambraia', '2026-05-10');
  expect(messageFor('entregue')).toContain('devolução');
  expect(messageFor('finalizado')).not.toContain('devolução');
});
