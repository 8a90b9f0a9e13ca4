/*
 * Checks how commission is earned, paid and reversed, by sending requests to a demo server under a
 * clock that the tests move by hand. withSeller sets up one seller with one unpaid sale and
 * returns helpers that share that server, the owner's session and the seller's id. Within them
 * calculate works out a payment, register books it and pay does both in one go, so a test can slip
 * a sale or a cancellation in between. Amounts go into sell in centavos and come out of owed in
 * reais: 15_000 at 2 percent reads as 3.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { calculatePayment, registerPayment } from '../../../testing/commission-payment.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

/**
 * Spread into the bodies that cancel a sale or exchange one of its items.
 */
const consent = { motivo: 'O cliente levou o errado.', senha_proprietario: 'demo1234' };
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
/**
 * The faked Date stands still until this moves it, so records made without a call to it in between
 * carry the same time.
 */
const pass = (time: number) => vi.setSystemTime(Date.now() + time);

// Noon UTC is morning in São Paulo on the same date, so the minutes that a test lets pass cross no
// day boundary there. Only Date is faked: real timers keep running, and the server's asynchronous
// work does not hang.
beforeEach(() => {
  const tomorrow = new Date(Date.now() + DAY).toISOString().slice(0, 10);
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${tomorrow}T12:00:00Z`) });
});
afterEach(() => {
  vi.useRealTimers();
});

/** A business whose newest seller has sold one basket for 150 reais. */
async function withSeller(terms: object) {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  // The terms come last, so a test can also override comissiona_produtos.
  const form = { nome: 'Davi Rocha', email: 'davi@exemplo.com.br', comissiona_produtos: true, ...terms };
  const { id } = (await owner('POST', '/colaboradores', form)).body;
  const path = `/colaboradores/${id}`;

  /** One line for each amount, in centavos. */
  async function sell(centavos: number[] = [15_000], changes: object = {}) {
    // A minute before and after sets the sale apart from whatever the test does next. Terms,
    // payments and sales are put in order by time, and equal times would leave that order open.
    pass(MINUTE);
    const total_centavos = centavos.reduce((sum, one) => sum + one, 0);
    const items = centavos.map((one) => ({
      produto_id: null,
      tipo: 'produto',
      descricao: 'Cesta',
      quantidade: 1,
      valor_unitario: one / 100,
      valor_unitario_centavos: one,
      total: one / 100,
      total_centavos: one,
      componentes: null,
    }));
    const pagamentos = [{ metodo: 'dinheiro', valor_centavos: total_centavos }];
    // The changes come last and replace whole fields: a responsavel_venda_id of undefined makes a
    // sale without this seller, and a test that changes the total has to pass matching pagamentos.
    const sale = { total: total_centavos / 100, responsavel_venda_id: id, items, pagamentos, ...changes };
    const answer = await owner('POST', '/vendas', sale);
    pass(MINUTE);
    return answer.body.venda;
  }

  const read = async (asked: string) => (await owner('GET', asked)).body;
  // Undefined once nothing gross is open, because the route leaves such members out.
  const toPay = async () =>
    (await read('/colaboradores/comissoes-a-pagar')).find(
      (row: { colaborador_id: string }) => row.colaborador_id === id,
    );
  // The gross commission in reais, or 0 when fees and advances use it up. An advance smaller than
  // the commission therefore doesn't show here.
  const owed = async () => (await read(`${path}/total-comissoes`)).total_comissoes;

  // The callback picks the lines to pay by line and place; without it the payment covers what is
  // open.
  async function calculate(isPaid?: Parameters<typeof calculatePayment>[2]) {
    const payment = await calculatePayment(owner, id, isPaid);
    pass(MINUTE);
    return payment;
  }
  // Resolves to the id of the payment, or to the error code when the server refuses, which is why
  // tests compare the result with strings such as COMISSAO_ALTERADA.
  const register = async (payment: Awaited<ReturnType<typeof calculate>>) => {
    const answer = await registerPayment(owner, payment);
    pass(MINUTE);
    return answer;
  };
  const pay = async (isPaid?: Parameters<typeof calculate>[0]) => register(await calculate(isPaid));
  const cancel = (comissao_id: string) => owner('PATCH', `${path}/cancelar-pagamentos`, { comissao_id });

  // Each test thus begins with 150 reais sold and unpaid. Those that need a clean start call pay
  // first.
  await sell();
  return { app, owner, id, path, sell, read, toPay, owed, calculate, register, pay, cancel };
}

test('a sale earns commission until that is paid, and again when the payment is cancelled', async () => {
  const { app, owner, id, path, read, toPay, owed, calculate, register, cancel } = await withSeller({ comissao: 2 });
  expect(await read(`${path}/resumo-vendas`)).toEqual({ total: 150, count: 1 });
  expect((await read(`/dashboard/overview?responsavel_venda_id=${id}`)).dailySales).toEqual({ total: 150, count: 1 });

  const vale = (await owner('POST', '/colaboradores/vales', { colaborador_id: id, valor: 1.2 })).body;
  expect(vale).toMatchObject({ valor_centavos: 120, status: 'ativo', colaborador_nome: 'Davi Rocha' });
  // 2 percent of 15,000 centavos is 300 gross; the advance of 120 leaves 180, which is 1.80 reais.
  const balance = { total_comissao_bruta_centavos: 300, total_vales_centavos: 120, total_comissao_reais: 1.8 };
  expect(await toPay()).toMatchObject(balance);
  const [line] = await read(`${path}/produtos-venda`);
  expect(line).toMatchObject({ nome: 'Cesta', percentual: 2, valor: 3, pagamento: 'Dinheiro' });

  const payment = await calculate();
  const pagamento_id = await register(payment);
  // The same calculation can't be booked twice, since its line is already paid.
  expect(await register(payment)).toBe('COMISSAO_ALTERADA');
  expect(await toPay()).toBeUndefined();
  const [newest] = await read('/colaboradores/comissoes-pagas');
  expect(newest).toMatchObject({ comissao_id: pagamento_id, total_pago: 1.8 });
  expect(await read(`${path}/detalhes-pagamentos?comissao_id=${pagamento_id}`)).toMatchObject([
    { tipo_item: 'produto', item_nome: 'Cesta', valor_pago: 3 },
    { tipo_item: 'vale', valor_pago: 1.2 },
  ]);

  // Cancelling reopens both the line and the advance that was taken off, so the balance equals the
  // one before the payment.
  await cancel(pagamento_id);
  expect(await toPay()).toMatchObject(balance);
  // The gross 3 and not the net 1.80, as the advance covers only part of it.
  expect(await owed()).toBe(3);
  // Together with the first 1.20 the advances now reach 3.00, which leaves nothing to pay out.
  await owner('POST', '/colaboradores/vales', { colaborador_id: id, valor: 1.8 });
  expect(await owed(), 'the advances have paid it').toBe(0);
  await app.close();
});

test('a payment takes nothing that changed since it was worked out', async () => {
  const { app, owner, id, sell, read, toPay, calculate, register, cancel } = await withSeller({ comissao: 2 });
  const vale = (await owner('POST', '/colaboradores/vales', { colaborador_id: id, valor: 1 })).body;
  const shown = await calculate();
  await owner('DELETE', `/colaboradores/vales/${vale.id}`);
  expect(await register(shown)).toBe('VALE_DESCONTADO');
  // The refusal concerned the advance alone: the commission line had been booked by then, so there
  // is a payment to cancel before the line can be calculated again.
  await cancel((await read('/colaboradores/comissoes-pagas'))[0].comissao_id);

  const again = await calculate();
  await sell([10_000]);
  expect(await register(again)).not.toBe('COMISSAO_ALTERADA');
  // 2 percent of the 100 reais sold after the calculation; the 300 centavos of the first sale are
  // paid.
  expect(await toPay(), 'what was sold meanwhile waits').toMatchObject({ total_comissao_bruta_centavos: 200 });
  await app.close();
});

test('two payments at once pay no line twice', async () => {
  const { app, owner, sell, calculate, pay } = await withSeller({ comissao: 2 });
  await pay();
  await sell([10_000, 5000, 2000]);
  const [one, other, third] = (await calculate()).lines;
  // Posts single lines, so that two payments can be interleaved. Without a pagamento_id the server
  // opens a new payment and answers with its id; with one the line joins that payment.
  const register = async (line?: object, pagamento_id?: string) =>
    (await owner('POST', '/colaboradores/registrar-pagamento-comissao', { ...line, pagamento_id })).body;
  const { pagamento_id: first } = await register(one);
  expect(await register(one)).toMatchObject({ erro: 'COMISSAO_ALTERADA' });
  expect(await register(third, first), 'a refused payment stops no other').toEqual({ pagamento_id: first });
  const { pagamento_id: second } = await register(other);
  // A line that belongs to one payment is refused by the other, in both directions.
  expect(await register(other, first)).toMatchObject({ erro: 'COMISSAO_ALTERADA' });
  expect(await register(one, second)).toMatchObject({ erro: 'COMISSAO_ALTERADA' });
  await app.close();
});

test('a sale goes by the terms of its time, and those of today can be corrected', async () => {
  const { app, owner, path, sell, owed, pay } = await withSeller({});
  const change = async (terms: object) => {
    await owner('PATCH', path, terms);
    pass(MINUTE);
  };
  // New terms also apply to what was sold earlier on the same day. A day has to pass for the first
  // sale to keep its own terms, under which it earned nothing.
  pass(DAY);
  await change({ comissao: 50 });
  expect(await owed(), 'what was sold before').toBe(0);
  await sell();
  expect(await owed()).toBe(75);
  // Corrects the 50 percent of the same day: the 150 reais now earn 7.50 instead of 75.
  await change({ comissao: 5 });
  expect(await owed()).toBe(7.5);

  pass(DAY);
  expect(await owed()).toBe(7.5);
  const onRevenue = { modo_comissao: 'faturamento_total', comissao_faturamento_total_percentual: 1 };
  await change(onRevenue);
  expect(await owed()).toBe(7.5);
  // The new mode adds 1 percent of 150, so 1.50, to the 7.50 still open from the day before.
  await sell();
  expect(await owed()).toBe(9);

  // Settles the 7.50 earned on lines; the share of the revenue has to wait for a second payment.
  await pay();
  expect(await owed(), 'what they sold themselves is paid first').toBe(1.5);
  await pay();
  // Goes back to a mode by line on the day of a sale already paid by revenue. That sale must not
  // come up again as an unpaid line.
  await change({ modo_comissao: 'fixo' });
  expect(await owed(), 'what was paid stays paid').toBe(0);
  await sell();
  await pay();
  await change(onRevenue);
  expect(await owed()).toBe(0);
  await app.close();
});

test('what was sold between two payments decides on the range, paid or not, and a deleted range stays owed', async () => {
  const { app, owner, path, sell, read, owed, pay } = await withSeller({ modo_comissao: 'faixa' });
  // The limits are created out of order and lie one centavo apart. A sale of exactly 15,000 earns
  // 4 percent, or 6 reais, so a limit includes its own amount.
  for (const [valor_limite_centavos, percentual] of [
    [null, 10],
    [15_000, 4],
    [14_999, 2],
  ]) {
    await owner('POST', `${path}/faixas-comissao`, { valor_limite_centavos, percentual });
  }
  expect(await owed()).toBe(6);
  await sell([10_000]);
  // The sales now add up to 25,000, past the highest limit, so the range without one applies to
  // both: 10 percent of 250 reais.
  expect(await owed()).toBe(25);
  // Pays the 10 reais of the second sale. The first keeps its 10 percent, because the paid sale
  // still counts towards the range; 150 alone would drop back to 4 percent and 6 reais.
  await pay((_, place) => place === 0);
  expect(await owed()).toBe(15);

  for (const { id } of await read(`${path}/faixas-comissao`)) {
    pass(MINUTE);
    await owner('DELETE', `${path}/faixas-comissao/${id}`);
  }
  expect(await owed()).toBe(15);
  await pay();
  expect(await owed()).toBe(0);
  await app.close();
});

test('a share of the revenue is paid once for each sale, whenever that arrives', async () => {
  const terms = { modo_comissao: 'faturamento_total', comissao_faturamento_total_percentual: 1 };
  const { app, sell, owed, calculate, register, cancel } = await withSeller(terms);
  expect(await owed()).toBe(1.5);
  const shown = await calculate();
  // Three minutes back lies before the sale that the payment covers, as a sale made without a
  // connection can.
  const criado_em_offline = new Date(Date.now() - 3 * MINUTE).toISOString();
  await sell([20_000]);
  const paid = await register(shown);
  expect(await register(shown)).toBe('COMISSAO_ALTERADA');
  // The payment took only the sale it was calculated from, so 1 percent of the 200 reais sold
  // since stays open.
  expect(await owed()).toBe(2);
  await sell([30_000], { criado_em_offline });
  // The late sale adds 3 to the open 2, although its time is earlier than that of the payment.
  expect(await owed(), 'a sale that a station sends later').toBe(5);
  await cancel(paid);
  // Cancelling gives back the 1.50 of the first sale alone, on top of 2 and 3.
  expect(await owed()).toBe(6.5);
  await app.close();
});

test('an exchange owes its seller only what the new line earns more', async () => {
  const { app, owner, sell, read, owed, pay } = await withSeller({ comissao: 10 });
  await pay();
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const { id: vendaId } = await sell([10_000]);
  expect(await owed()).toBe(10);
  const paid = await pay();
  const { data } = await read('/produtos?search=arroz');
  const exchange = async (centavos: number) => {
    // Reads the line anew each time, so the second exchange works on what the first one left
    // behind.
    const [{ id }] = (await read(`/vendas/${vendaId}`)).itens;
    const product = { produto_id_novo: data[0].id, quantidade: 1, valor_unitario_centavos: centavos };
    const difference = { metodo_diferenca: 'dinheiro', forma_devolucao_diferenca: 'troco', ...consent };
    expect((await owner('POST', `/vendas/${vendaId}/itens/${id}/trocar`, { ...product, ...difference })).status).toBe(
      200,
    );
  };
  await exchange(8000);
  // The new line earns 8 where 10 was paid. The excess is not claimed back, so the amount stops at
  // 0.
  expect(await owed()).toBe(0);
  await exchange(13_000);
  // 10 percent of 130 is 13, less the 10 paid for the line it replaced.
  expect(await owed()).toBe(3);
  await pay();
  expect(await owed()).toBe(0);
  await owner(
    'PATCH',
    `/colaboradores/${(await read('/colaboradores/comissoes-pagas'))[0].colaborador_id}/cancelar-pagamentos`,
    { comissao_id: paid },
  );
  // With the first payment cancelled only the later 3 counts as paid, out of 13 earned.
  expect(await owed()).toBe(10);
  await app.close();
});

test('a quote that is billed again for more owes those who worked on it the difference', async () => {
  const { app, owner, id, path, sell, read, owed, pay } = await withSeller({ comissao: 10 });
  await pay();
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const [{ id: cliente_id }] = await read('/clientes');
  const itens = [{ descricao: 'Cesta', quantidade: 1, preco_unitario_centavos: 10_000 }];
  const quote = (await owner('POST', '/orcamentos', { cliente_id, colaborador_ids: [id], itens })).body;
  // Bills the quote without a seller, so the commission can come only from having worked on it.
  const bill = (centavos: number) => sell([centavos], { orcamento_id: quote.id, responsavel_venda_id: undefined });
  const sale = await bill(10_000);
  expect(await owed()).toBe(10);
  const comissao_id = await pay();
  expect(await owed()).toBe(0);
  const [line] = await read(`${path}/detalhes-pagamentos?comissao_id=${comissao_id}`);
  expect(line).toMatchObject({ total_item_centavos: 10_000, valor_pago: 10 });

  const produto_id_novo = (await read('/produtos')).data[0].id;
  const other = { produto_id_novo, quantidade: 1, valor_unitario_centavos: 10_000, ...consent };
  // Swaps the item at the same price before the sale is cancelled, so what was paid must still be
  // found after the original line is gone.
  expect((await owner('POST', `/vendas/${sale.id}/itens/${sale.itens[0].id}/trocar`, other)).status).toBe(200);
  await owner('POST', `/vendas/${sale.id}/cancelar`, consent);
  await bill(13_000);
  // The second bill earns 13 and 10 was paid under the cancelled sale.
  expect(await owed()).toBe(3);
  // The work was done, whatever becomes of the quote.
  expect((await owner('DELETE', `/orcamentos/${quote.id}`)).status).toBe(204);
  expect(await owed()).toBe(3);
  await pay();
  expect(await owed()).toBe(0);
  await app.close();
});

test('who worked on another’s quote earns by the range that its sale alone reaches', async () => {
  const { app, owner, id, path, sell, read, owed } = await withSeller({ modo_comissao: 'faixa', comissao: 50 });
  for (const [valor_limite_centavos, percentual] of [
    [20_000, 1],
    [null, 10],
  ]) {
    await owner('POST', `${path}/faixas-comissao`, { valor_limite_centavos, percentual });
  }
  const [{ id: cliente_id }] = await read('/clientes');
  const itens = [{ descricao: 'Cesta', quantidade: 1, preco_unitario_centavos: 10_000 }];
  const quote = (await owner('POST', '/orcamentos', { cliente_id, colaborador_ids: [id], itens })).body;
  expect(await owed()).toBe(1.5);
  await sell([10_000], { orcamento_id: quote.id, responsavel_venda_id: undefined });
  // The quote's 100 reais stay below the 200 limit on their own and earn 1 percent, which adds 1
  // to the 1.50. Added to the earlier 150 they would have reached the 10 percent range. The
  // comissao of 50 plays no part in this mode.
  expect(await owed()).toBe(2.5);
  await app.close();
});

test('a job earns its commission once, whoever bills it again and by whichever record', async () => {
  const { app, owner, id, read, sell, owed, pay } = await withSeller({ comissao: 10 });
  await pay();
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const [{ id: cliente_id }] = await read('/clientes');
  const itens = [{ descricao: 'Cesta', quantidade: 1, preco_unitario_centavos: 10_000 }];
  const quote = (await owner('POST', '/orcamentos', { cliente_id, colaborador_ids: [id], itens })).body;
  const byOther = { responsavel_venda_id: undefined };

  await owner('POST', `/vendas/${(await sell([10_000], { orcamento_id: quote.id, ...byOther })).id}/cancelar`, consent);
  const sale = await sell([10_000], { orcamento_id: quote.id });
  // The member is both the seller and one who worked on the quote, yet the 100 reais earn 10 once,
  // and the cancelled bill earns nothing.
  expect(await owed()).toBe(10);
  await pay();
  await owner('POST', `/vendas/${sale.id}/cancelar`, consent);
  const order = (await owner('POST', `/orcamentos/${quote.id}/converter-os`, {})).body;
  // The service order made from the quote counts as the same job, so the 10 already paid is taken
  // off the 13.
  const dearer = await sell([13_000], { ordem_servico_id: order.id, ...byOther });
  expect(await owed()).toBe(3);
  await pay();
  expect(await owed()).toBe(0);
  await owner('POST', `/vendas/${dearer.id}/cancelar`, consent);
  // This time the member sells it, which changes the way the commission arises but not the 13
  // already received.
  await sell([13_000], { ordem_servico_id: order.id });
  expect(await owed()).toBe(0);
  await app.close();
});

test('a comanda that is charged again after a mistake earns its commission once', async () => {
  const { app, owner, owed, pay } = await withSeller({
    modo_comissao: 'faturamento_total',
    comissao_faturamento_total_percentual: 10,
  });
  await pay();
  const comanda = (await owner('POST', '/comandas', {})).body;
  const order = async (valor_unitario_centavos: number) =>
    owner('POST', `/comandas/${comanda.id}/itens`, { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos });
  // Closes the comanda, which creates a sale, and lets a minute pass on both sides as sell does.
  const charge = async (valor_centavos: number) => {
    pass(MINUTE);
    const pagamentos = [{ metodo: 'pix', valor_centavos }];
    const { venda } = (await owner('POST', `/comandas/${comanda.id}/fechar`, { pagamentos })).body;
    pass(MINUTE);
    return venda.id;
  };
  await order(10_000);
  const mistake = await charge(10_000);
  expect(await owed()).toBe(10);
  await pay();
  await owner('POST', `/vendas/${mistake}/cancelar`, consent);
  // Cancelling the sale opened the comanda again: the new item joins the old one, and 130 reais
  // are charged.
  await order(3000);
  await charge(13_000);
  // 10 percent of 130 is 13, and the 10 paid for the mistaken sale counts against it.
  expect(await owed()).toBe(3);
  await app.close();
});

test('a discount on the whole sale lowers the commission', async () => {
  const { app, sell, owed, pay } = await withSeller({ comissao: 10 });
  await pay();
  const pagamentos = [{ metodo: 'dinheiro', valor_centavos: 7500 }];
  // 100 reais of items less a discount of 25 leave 75, and the 10 percent is taken from that.
  await sell([4000, 6000], { total: 75, desconto_geral_centavos: 2500, pagamentos });
  expect(await owed()).toBe(7.5);
  await app.close();
});

test('whoever leaves is owed what they earned until then', async () => {
  const { app, owner, path, sell, toPay, pay } = await withSeller({ comissao: 2 });
  await owner('DELETE', path);
  await sell();
  // Still 2 percent of the first 150 reais: the sale made after the member left adds nothing.
  expect(await toPay()).toMatchObject({ total_comissao_bruta_centavos: 300 });
  await pay();
  expect(await toPay()).toBeUndefined();
  await app.close();
});

test('a sale’s fee comes off once, also when a line of it is left for later', async () => {
  const { app, sell, toPay, pay, cancel } = await withSeller({ comissao: 10, repasse_taxa_pagamento: true });
  await pay();
  // Both lines earn 500 centavos, while the card fee of 319 belongs to the sale as a whole.
  await sell([5000, 5000], { pagamentos: [{ metodo: 'cartao_credito', valor_centavos: 10_000 }] });
  expect(await toPay()).toMatchObject({ total_taxa_repasse_centavos: 319 });
  const paid = await pay((_, place) => place === 0);
  // The first line bore the whole fee, so the second is owed in full. Cancelling brings back the
  // line and the fee together.
  expect(await toPay()).toMatchObject({ total_comissao_bruta_centavos: 500, total_taxa_repasse_centavos: 0 });
  await cancel(paid);
  expect(await toPay()).toMatchObject({ total_comissao_bruta_centavos: 1000, total_taxa_repasse_centavos: 319 });
  await app.close();
});
