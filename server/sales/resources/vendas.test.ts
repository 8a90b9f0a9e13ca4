import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { latestStatusByPagamento } from '../../../src/renderer/data/payment-status.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar, demoEmpresa, mercado } from '../../demo/empresas.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo');
});

afterEach(() => app.close());

const read = async (path: string) => (await owner('GET', path)).body;
const send = async (path: string, body: object) => {
  const answer = await owner('POST', path, body);
  expect(answer.status, JSON.stringify(answer.body)).toBeLessThan(300);
  return answer.body;
};

const productCalled = async (nome: string) => (await read(`/produtos?search=${encodeURIComponent(nome)}`)).data[0];
const customerCalled = async (nome: string) => (await read(`/clientes?search=${encodeURIComponent(nome)}`))[0];

const sale = (produto: { id: string; nome: string }, quantidade: number, centavos: number, more: object) => ({
  total: centavos / 100,
  items: [
    {
      produto_id: produto.id,
      tipo: 'produto',
      descricao: produto.nome,
      quantidade,
      total_centavos: centavos,
      valor_unitario_centavos: centavos / quantidade,
    },
  ],
  pagamentos: [{ metodo: 'pix', valor_centavos: centavos, troco_centavos: 0 }],
  ...more,
});

test('sales are found by number, customer and consumer, within the other filters', async () => {
  const rice = await productCalled('Arroz Branco');
  const debora = await customerCalled('Débora');
  const hers = (await send('/vendas', sale(rice, 2, 987_600, { cliente_id: debora.id }))).venda;
  const other = (await send('/vendas', sale(rice, 1, 876_500, {}))).venda;
  await owner('PATCH', `/vendas/${other.id}/consumidor`, { nome_consumidor: 'Tia Débora' });

  const found = async (query: string) =>
    (await read(`/vendas/search?minValue=8000&${query}`)).map(({ id }: { id: string }) => id);
  expect(await found('q=DEBORA')).toEqual([other.id, hers.id]);
  expect(await found('q=debora&maxValue=9000')).toEqual([other.id]);
  expect(await found('q=debora%20tia')).toEqual([other.id]);
  expect(await found(`q=${hers.numero_venda}`)).toEqual([hers.id]);
  expect(await found('q=ninguem')).toEqual([]);
  const inTheBar = await logIn(app, 'demo', bar);
  expect((await inTheBar('GET', '/vendas/search?minValue=8000&q=debora')).body).toEqual([]);
});

test('a day at the till', async () => {
  const rice = await productCalled('Arroz Branco');
  const debora = await customerCalled('Débora');
  const caio = await customerCalled('Caio');
  expect((await read('/caixa/status')).status).toBe('fechado');
  await send('/caixa/abertura', { valor: 150 });
  expect(await read('/caixa/status')).toMatchObject({
    status: 'aberto',
    ultimoCaixa: { tipo: 'abertura', valor: 150 },
  });

  const cash = { metodo: 'dinheiro', valor_centavos: 5580, recebido_centavos: 6000, troco_centavos: 420 };
  const { venda } = await send('/vendas', sale(rice, 2, 5580, { pagamentos: [cash] }));
  await send('/vendas', sale(rice, 1, 2790, {}));
  const byCredit = { metodo: 'pre_pago', valor_centavos: 2790, troco_centavos: 0 };
  await send('/vendas', sale(rice, 1, 2790, { cliente_id: debora.id, pagamentos: [byCredit] }));
  const later = { metodo: 'prazo', valor_centavos: 8370, troco_centavos: 0, prazo_pagamento: '2099-01-10' };
  const onCredit = (await send('/vendas', sale(rice, 3, 8370, { cliente_id: caio.id, pagamentos: [later] }))).venda;
  await send('/caixa/saida', { valor: 50, observacoes: 'Troco do banco' });

  expect((await productCalled('Arroz Branco')).estoque).toBe(rice.estoque - 7);
  expect((await customerCalled('Débora')).saldo_credito_centavos).toBe(debora.saldo_credito_centavos - 2790);
  expect((await customerCalled('Caio')).saldo_devedor).toBeCloseTo(caio.saldo_devedor + 83.7);
  expect(await read(`/vendas/${venda.id}`)).toMatchObject({
    numero_venda: venda.numero_venda,
    valorTotal: 55.8,
    statusPagamento: 'aprovado',
    itens: [{ descricao: rice.nome, quantidade: 2, valorUnitario: 27.9 }],
    pagamentos: [{ metodo: 'dinheiro', valorRecebido: 60, troco: 4.2, statusPagamento: 'aprovado' }],
  });

  const payment = { valor_centavos: 3000, metodo: 'dinheiro' };
  expect((await owner('POST', `/vendas/${onCredit.id}/abatimento`, payment)).status).toBe(400);
  const receipt = await send(`/vendas/${onCredit.id}/abatimento`, { ...payment, prazo_pagamento: '2099-02-10' });
  expect(receipt).toMatchObject({ valor_abatido_centavos: 3000, valor_restante: 5370, quitado: false });
  const asBefore = { ...payment, valor_centavos: 8370 };
  expect((await owner('POST', `/vendas/${onCredit.id}/abatimento`, asBefore)).status).toBe(409);
  const [open] = await read(`/vendas/pending/${caio.id}`);
  expect(open).toMatchObject({ id: onCredit.id, valorPendente: 53.7 });
  expect((await read('/vendas/contas-receber')).map(({ id }: { id: string }) => id)).toContain(onCredit.id);
  expect(await read(`/vendas/${onCredit.id}/abatimento-recibo?momento=${new Date().toISOString()}`)).toMatchObject({
    cliente_nome: caio.nome,
    valor_abatido_centavos: 3000,
    valor_restante: 5370,
  });

  const summary = await read('/caixa/resumo');
  expect(summary).toMatchObject({
    valorAbertura: 150,
    quantidadeVendas: 2,
    totalVendas: 83.7,
    quantidadeVendasPrazo: 1,
    totalVendasPrazo: 83.7,
    totalSaidas: 50,
    recebimentosDeDividas: [{ total: 30, quantidadeDeRecebimentos: 1 }],
    dinheiroGavetaDetalhes: [{ recebido: 60, troco: 4.2, liquidoGaveta: 55.8 }],
  });
  await send('/caixa/fechamento', { valor: 100, observacoes: 'Conferido' });
  expect(await read('/caixa/status')).toMatchObject({ status: 'fechado', ultimoCaixa: { tipo: 'fechamento' } });
  expect(await read('/caixa/resumo')).toMatchObject({ totalVendas: 83.7, observacao: 'Conferido' });
});

test('a sale is refused without stock, unless it was paid or made before, and only one comes of it', async () => {
  const eggs = await productCalled('Ovos Brancos');
  const order = sale(eggs, 2, 2298, { offline_id: 'estacao-1' });
  const refused = await owner('POST', '/vendas', order);
  expect(refused).toMatchObject({ status: 409, body: { mensagem: expect.stringContaining('sem estoque suficiente') } });

  const criado_em_offline = new Date(Date.now() - 3 * 60 * 60 * 1000).toISOString();
  const first = await send('/vendas', { ...order, criado_em_offline });
  const again = await send('/vendas', { ...order, criado_em_offline });
  expect(again).toEqual(first);
  expect(first.venda).toMatchObject({ offline_id: 'estacao-1', criado_em: criado_em_offline });
  expect((await productCalled('Ovos Brancos')).estoque).toBe(eggs.estoque - 2);
  const { tables } = await read('/sync/vendas');
  expect(tables.vendas.filter(({ offline_id }: { offline_id: string }) => offline_id === 'estacao-1')).toHaveLength(1);

  const pagamentos = [{ metodo: 'pix_online', valor_centavos: 2298, troco_centavos: 0 }];
  expect((await owner('POST', '/vendas', sale(eggs, 2, 2298, { pagamentos }))).status).toBe(200);
});

test('what staff did without a connection is booked on them, whoever brings it in', async () => {
  const [seller] = await read('/colaboradores');
  const rice = await productCalled('Arroz Branco');
  const offline = (criado_por_offline: string) => ({ criado_em_offline: new Date().toISOString(), criado_por_offline });
  const byStaff = (await send('/vendas', sale(rice, 1, 2790, offline(seller.id)))).venda;
  expect(byStaff.responsavel_venda_id).toBe(seller.id);
  const byStranger = (await send('/vendas', sale(rice, 1, 2790, offline('desconhecido')))).venda;
  expect(byStranger.responsavel_venda_id).toBe(byStranger.usuario_id);
  expect(await send('/caixa/entrada', { valor: 5, ...offline(seller.id) })).toMatchObject({
    responsavel_criacao_id: seller.id,
  });
});

test('staff sell without "Vender", though no quote or order that is gone, unless it was billed before', async () => {
  const technician = await logIn(app, 'tecnico', demoEmpresa('oficina'));
  const [oil] = (await technician('GET', '/produtos?search=')).body.data;
  for (const [more, expected] of [
    [{}, 200],
    [{ orcamento_id: 'nenhum' }, 404],
    [{ ordem_servico_id: 'nenhuma' }, 404],
    [{ orcamento_id: 'nenhum', criado_em_offline: new Date().toISOString() }, 200],
  ] as const) {
    const { status } = await technician('POST', '/vendas', sale(oil, 1, 100, more));
    expect(status, JSON.stringify(more)).toBe(expected);
  }
});

test('late charges count to the time of the payment', async () => {
  const caio = await customerCalled('Caio');
  const rice = await productCalled('Arroz Branco');
  const day = (daysAgo: number) => new Date(Date.now() - daysAgo * 24 * 60 * 60 * 1000).toISOString();
  const due = { metodo: 'prazo', valor_centavos: 10_000, troco_centavos: 0, prazo_pagamento: day(30).slice(0, 10) };
  const old = { cliente_id: caio.id, pagamentos: [due], criado_em_offline: day(60) };
  const { venda } = await send('/vendas', sale(rice, 4, 10_000, old));

  const inTime = { valor_centavos: 4000, metodo: 'pix', prazo_pagamento: '2099-01-01', criado_em_offline: day(40) };
  expect(await send(`/vendas/${venda.id}/abatimento`, inTime)).toMatchObject({ valor_restante: 6000 });
  const { recebimento } = (await read('/sync/vendas')).tables.vendas.find(({ id }: { id: string }) => id === venda.id);
  expect(recebimento).toBe('pendente');

  const second = (await send('/vendas', sale(rice, 4, 10_000, old))).venda;
  const today = { valor_centavos: 10_000, metodo: 'dinheiro', prazo_pagamento: '2099-01-01' };
  expect((await owner('POST', `/vendas/${second.id}/abatimento`, today)).body).toMatchObject({ erro: 'CAIXA_FECHADO' });
  await send('/caixa/abertura', { valor: 0 });
  const late = await send(`/vendas/${second.id}/abatimento`, today);
  expect(late).toMatchObject({ valor_multa_centavos: 200, quitado: false });
  expect(late.valor_juros_centavos).toBeGreaterThan(0);
});

test('money taken without a connection for a debt that was paid meanwhile is the customer’s credit', async () => {
  await send('/caixa/abertura', { valor: 0 });
  const caio = await customerCalled('Caio');
  const rice = await productCalled('Arroz Branco');
  const due = { metodo: 'prazo', valor_centavos: 2790, troco_centavos: 0 };
  const { venda } = await send('/vendas', sale(rice, 1, 2790, { cliente_id: caio.id, pagamentos: [due] }));
  const pay = (valor_centavos: number, more = {}) =>
    owner('POST', `/vendas/${venda.id}/abatimento`, { valor_centavos, prazo_pagamento: '2099-01-01', ...more });
  const criado_em_offline = new Date().toISOString();
  const offline = { metodo: 'dinheiro', criado_em_offline };

  // Two stations have spent the same credit.
  const spent = { metodo: 'pre_pago', valor_centavos: 5580, troco_centavos: 0 };
  await send('/vendas', sale(rice, 2, 5580, { cliente_id: caio.id, pagamentos: [spent], criado_em_offline }));
  await pay(2000, { metodo: 'pix' });
  expect((await pay(2790, offline)).body).toMatchObject({ valor_abatido_centavos: 790, quitado: true });
  expect((await pay(1000)).status).toBe(409);
  expect((await pay(1000, offline)).body).toMatchObject({ valor_abatido_centavos: 0, quitado: true });
  await pay(500, { ...offline, metodo: 'pre_pago' });

  expect((await customerCalled('Caio')).saldo_credito_centavos).toBe(caio.saldo_credito_centavos - 5580 + 3000);
  expect(await read('/caixa/resumo')).toMatchObject({ cargasCredito: 30, recebimentosDeDividas: [{ total: 27.9 }] });
});

test('a debt payment that the server hears of after a later one leaves the stations the right debt', async () => {
  await send('/caixa/abertura', { valor: 0 });
  const due = { metodo: 'prazo', valor_centavos: 2790, troco_centavos: 0 };
  const onCredit = { cliente_id: (await customerCalled('Caio')).id, pagamentos: [due] };
  const { venda } = await send('/vendas', sale(await productCalled('Arroz Branco'), 1, 2790, onCredit));
  const earlier = { criado_em_offline: new Date().toISOString() };
  const pay = { valor_centavos: 500, metodo: 'pix', prazo_pagamento: '2099-01-01' };
  await send(`/vendas/${venda.id}/abatimento`, pay);
  await send(`/vendas/${venda.id}/abatimento`, { ...pay, ...earlier });

  const { usuario_pagamentos_venda: payments, pagamento_status: statuses } = (await read('/sync/vendas')).tables;
  const latest = latestStatusByPagamento<{ status: string }>(statuses);
  const open = payments.filter(
    ({ id, venda_id }: Record<'id' | 'venda_id', string>) =>
      venda_id === venda.id && latest.get(id)?.status === 'pendente',
  );
  expect(open).toMatchObject([{ valor_centavos: 1790 }]);
});

test('who owes or has credit is a customer, though somebody deleted them meanwhile', async () => {
  const caio = await customerCalled('Caio');
  await owner('DELETE', `/clientes/${caio.id}`);
  const rice = await productCalled('Arroz Branco');
  const offline = { cliente_id: caio.id, criado_em_offline: new Date().toISOString() };
  await send('/vendas', sale(rice, 1, 2790, offline));
  expect(await customerCalled('Caio')).toBeUndefined();
  const pagamentos = [{ metodo: 'prazo', valor_centavos: 2790, troco_centavos: 0 }];
  await send('/vendas', sale(rice, 1, 2790, { ...offline, pagamentos }));
  expect(await customerCalled('Caio')).toMatchObject({ id: caio.id, saldo_devedor: 27.9 });

  await owner('DELETE', `/clientes/${caio.id}`);
  const loaded = { amount: 2000, paymentMethod: 'dinheiro', criado_em_offline: offline.criado_em_offline };
  await send(`/clientes/${caio.id}/credit`, loaded);
  expect(await customerCalled('Caio')).toMatchObject({ id: caio.id, saldo_credito: 20 });

  // Chosen at the counter before another station deleted them.
  await owner('DELETE', `/clientes/${caio.id}`);
  await send('/caixa/abertura', { valor: 0 });
  await send('/vendas', sale(rice, 1, 2790, { cliente_id: caio.id, pagamentos }));
  expect(await customerCalled('Caio')).toMatchObject({ id: caio.id, saldo_devedor: 55.8 });
});

test('of a debt payment, the register counts only what was not store credit', async () => {
  await send('/caixa/abertura', { valor: 0 });
  const due = { metodo: 'prazo', valor_centavos: 2790, troco_centavos: 0 };
  const onCredit = { cliente_id: (await customerCalled('Débora')).id, pagamentos: [due] };
  const { venda } = await send('/vendas', sale(await productCalled('Arroz Branco'), 1, 2790, onCredit));
  const debtsReceived = async () => (await read('/caixa/resumo')).recebimentosDeDividas[0]?.total ?? 0;
  const before = await debtsReceived();

  const pay = (body: object) => send(`/vendas/${venda.id}/abatimento`, { prazo_pagamento: '2099-01-01', ...body });
  await pay({ valor_centavos: 500, metodo: 'pre_pago' });
  await pay({ valor_centavos: 1000, metodo: 'pagamento_misto', payment_amounts: { pix: '7.00', pre_pago: '3.00' } });

  const shift = `/caixa/abatimentos?inicio=${venda.criado_em}&fim=2099-01-01T00:00:00.000Z`;
  expect(await read(shift)).toMatchObject([{ valor: 7 }]);
  expect(await debtsReceived()).toBeCloseTo(before + 7);
});

test('a debt paid in two ways is split as typed, and shows only in the register of whoever took it', async () => {
  await owner('PATCH', `/empresa/${mercado}`, { modo_caixa: 'colaborador' });
  await send('/caixa/abertura', { valor: 0 });
  const due = { metodo: 'prazo', valor_centavos: 150_000, troco_centavos: 0 };
  const onCredit = { cliente_id: (await customerCalled('Caio')).id, pagamentos: [due] };
  const { venda } = await send('/vendas', sale(await productCalled('Arroz Branco'), 1, 150_000, onCredit));
  const shift = `/caixa/abatimentos?inicio=${venda.criado_em}&fim=2099-01-01T00:00:00.000Z`;

  const payment_amounts = { pix: '1.200,00', dinheiro: '300.00' };
  await send(`/vendas/${venda.id}/abatimento`, { valor_centavos: 150_000, metodo: 'pagamento_misto', payment_amounts });
  expect((await read(`/vendas/${venda.id}`)).pagamentos.slice(1)).toMatchObject([
    { metodo: 'pix', valor: 1200 },
    { metodo: 'dinheiro', valor: 300 },
  ]);
  expect(await read(shift)).toMatchObject([{ venda_id: venda.id, valor: 1500 }]);
  const cashier = await logIn(app, 'caixa');
  expect((await cashier('GET', shift)).body).toEqual([]);
});

test('a cancelled sale gives back goods and credit and counts no more', async () => {
  const rice = await productCalled('Arroz Branco');
  const debora = await customerCalled('Débora');
  await send('/caixa/abertura', { valor: 0 });
  const byCredit = { metodo: 'pre_pago', valor_centavos: 2790, troco_centavos: 0 };
  const { venda } = await send('/vendas', sale(rice, 1, 2790, { cliente_id: debora.id, pagamentos: [byCredit] }));
  const reason = { motivo: 'Cliente desistiu da compra', senha_proprietario: 'errada' };
  expect((await owner('POST', `/vendas/${venda.id}/cancelar`, reason)).status).toBe(403);
  await send(`/vendas/${venda.id}/cancelar`, { ...reason, senha_proprietario: 'demo1234' });

  expect((await productCalled('Arroz Branco')).estoque).toBe(rice.estoque);
  expect((await customerCalled('Débora')).saldo_credito_centavos).toBe(debora.saldo_credito_centavos);
  expect(await read(`/vendas/search?statusFilter=cancelado&clienteId=${debora.id}`)).toMatchObject([{ id: venda.id }]);
  expect((await read('/caixa/resumo')).vendasPorFormaPagamento).toEqual([]);
});
