import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { WebSocket } from 'ws';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar } from '../../demo/empresas.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', bar);
});

afterEach(() => app.close());

const read = async (path: string) => (await owner('GET', path)).body;
const send = async (path: string, body: object, method: 'POST' | 'PUT' | 'PATCH' | 'DELETE' = 'POST') => {
  const answer = await owner(method, path, body);
  expect(answer.status, JSON.stringify(answer.body)).toBeLessThan(300);
  return answer.body;
};

const tableNumber = async (wanted: string) =>
  (await read('/comandas/mesas')).find(({ numero }: { numero: string }) => numero === wanted);

async function line(nome: string, quantidade: number, more: { id?: string; offline_id?: string } = {}) {
  const produto = (await read(`/produtos?search=${encodeURIComponent(nome)}`)).data[0];
  const valor_unitario_centavos = Math.round(produto.preco * 100);
  return {
    produto_id: produto.id,
    descricao: produto.nome,
    quantidade,
    valor_unitario_centavos,
    brinde: false,
    ...more,
  };
}

test('a comanda is opened, ordered on, moved, paid in parts and becomes a sale', async () => {
  const table = await tableNumber('7');
  const comanda = await send('/comandas', {
    mesa_id: table.id,
    cliente_nome: 'Rita',
    numero: '',
    cartao_codigo: 'C-77',
  });
  expect(comanda).toMatchObject({ status: 'aberta', mesa_numero: '7', cartao_numero: '77' });
  expect(await tableNumber('7')).toMatchObject({ status: 'ocupada', comandas_abertas: 1 });
  expect(await read('/comandas/cartoes/buscar?codigo=C-77')).toMatchObject({ comanda_aberta: { id: comanda.id } });
  expect((await owner('POST', '/comandas', { cartao_codigo: 'C-77' })).status).toBe(409);

  const order = { itens: [await line('Isca de Peixe', 2), await line('Água com Gás', 1)] };
  const { itens } = await send(`/comandas/${comanda.id}/itens/lote`, order);
  await send(`/comandas/${comanda.id}/itens/${itens[1].id}`, { motivo_cancelamento: 'Veio errado' }, 'DELETE');
  const units = await read(`/itens-preparo?comanda_id=${comanda.id}`);
  expect(units).toMatchObject([
    { descricao: 'Isca de Peixe', quantidade: 1, quantidade_original: 2, mesa_numero_snapshot: '7' },
    { status_preparo: 'pendente' },
  ]);
  await send(`/itens-preparo/${units[0].id}/status`, { status_preparo: 'pronto' }, 'PATCH');

  const free = await tableNumber('8');
  await send(`/comandas/${comanda.id}/trocar-mesa`, { nova_mesa_id: free.id }, 'PUT');
  expect(await tableNumber('7')).toMatchObject({ status: 'livre' });
  expect(await read(`/itens-preparo?comanda_id=${comanda.id}&board=true`)).toMatchObject([
    { mesa_numero_snapshot: '8' },
    { mesa_numero_snapshot: '8' },
  ]);
  expect(await read(`/comandas/${comanda.id}`)).toMatchObject({
    mesa_numero: '8',
    total_andamento_centavos: 9800,
    itens: [{ status: 'preparando' }, { status: 'cancelado' }],
  });

  const adicionais = {
    aplicar_couvert: true,
    quantidade_pessoas: 2,
    aplicar_taxa_servico: true,
    desconto_centavos: 80,
  };
  const half = { metodo: 'pix', valor_centavos: 6000, recebido_centavos: 6000, participante: 'Rita' };
  const first = await send(`/comandas/${comanda.id}/pagamentos-parciais`, { pagamentos: [half], adicionais });
  expect(first).toMatchObject({ fechada: false, saldo_restante_centavos: 9800 + 1800 + 980 - 80 - 6000 });
  const consent = { senha_proprietario: 'demo1234' };
  expect((await owner('POST', `/comandas/${comanda.id}/cancelar`, consent)).body.mensagem).toContain('60,00 pagos');
  const cash = { metodo: 'dinheiro', valor_centavos: 6500, recebido_centavos: 7000 };
  expect((await owner('POST', `/comandas/${comanda.id}/fechar`, { pagamentos: [half] })).status).toBe(409);
  const closed = await send(`/comandas/${comanda.id}/fechar`, { pagamentos: [cash] });
  expect(closed).toMatchObject({ comanda: { status: 'fechada' }, venda: { total_centavos: 12_500 } });
  expect(await tableNumber('8')).toMatchObject({ status: 'livre' });
  expect(await read(`/vendas/${closed.venda.id}`)).toMatchObject({
    origemVenda: 'comanda',
    valorTotal: 125,
    comandaTaxaServicoTotalCentavos: 980,
    comandaItens: [{ descricao: 'Isca de Peixe' }],
    pagamentos: [{ metodo: 'pix' }, { metodo: 'dinheiro', troco: 5 }],
  });
});

test('after an exchange the service fee follows the items', async () => {
  await send('/caixa/abertura', { valor: 100 });
  const { id } = await send('/comandas', {});
  await send(`/comandas/${id}/itens`, { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 10_400 });
  const adicionais = { aplicar_taxa_servico: true, desconto_centavos: 400 };
  const { venda } = await send(`/comandas/${id}/fechar`, {
    pagamentos: [{ metodo: 'dinheiro', valor_centavos: 11_040 }],
    adicionais,
  });
  const sold = await read(`/vendas/${venda.id}`);
  expect(sold).toMatchObject({ valorTotal: 110.4, comandaTaxaServicoTotalCentavos: 1040 });

  const { produto_id } = await line('Pudim', 1);
  const consent = { motivo: 'O cliente pediu outro.', senha_proprietario: 'demo1234' };
  const troca = { produto_id_novo: produto_id, quantidade: 1, valor_unitario_centavos: 3400 };
  const path = `/vendas/${venda.id}/itens/${sold.itens[0].id}/trocar`;
  await send(path, { ...troca, ...consent, forma_devolucao_diferenca: 'troco' });
  expect(await read(`/vendas/${venda.id}`)).toMatchObject({
    valorTotal: 37.4,
    comandaTaxaServicoTotalCentavos: 340,
    comandaDescontoCentavos: 0,
  });
});

test('comandas are billed together: one that paid a part in cash was charged a service fee, the other was not', async () => {
  await send('/caixa/abertura', { valor: 100 });
  const seat = async () => {
    const { id } = await send('/comandas', {});
    await send(`/comandas/${id}/itens`, { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 10_000 });
    return id;
  };
  const comanda_ids = [await seat(), await seat()];
  const part = { metodo: 'dinheiro', valor_centavos: 1000, recebido_centavos: 5000 };
  const adicionais = { aplicar_taxa_servico: true };
  await send(`/comandas/${comanda_ids[1]}/pagamentos-parciais`, { pagamentos: [part], adicionais });
  const inDrawer = { recebido: 50, troco: 40, liquidoGaveta: 10 };
  expect(await read('/caixa/resumo')).toMatchObject({ dinheiroGavetaDetalhes: [inDrawer] });

  const pagamentos = [{ metodo: 'pix', valor_centavos: 20_000 }];
  const { venda } = await send('/comandas/fechar-lote', { comanda_ids, pagamentos });
  expect(await read('/caixa/resumo')).toMatchObject({ dinheiroGavetaDetalhes: [inDrawer] });
  const sold = await read(`/vendas/${venda.id}`);
  const fee = { comandaTaxaServicoPercentual: 5, comandaTaxaServicoTotalCentavos: 1000 };
  expect(sold).toMatchObject({ ...fee, valorTotal: 210 });
});

test('who names no extras for comandas that are billed together has them in the payments', async () => {
  const comanda_ids = [(await send('/comandas', {})).id, (await send('/comandas', {})).id];
  const rolha = { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 10_000 };
  await send(`/comandas/${comanda_ids[0]}/itens`, rolha);
  const pagamentos = [{ metodo: 'pix', valor_centavos: 11_000 }];
  const { venda } = await send('/comandas/fechar-lote', { comanda_ids, pagamentos });
  expect(await read(`/vendas/${venda.id}`)).toMatchObject({ valorTotal: 110 });
});

test('of comandas that are billed together, those that have paid no part bear fee, cover and discount', async () => {
  const seat = async (valor_unitario_centavos: number) => {
    const { id } = await send('/comandas', {});
    await send(`/comandas/${id}/itens`, { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos });
    return id;
  };
  const comanda_ids = [await seat(10_000), await seat(2005), await seat(10_005)];
  const part = { pagamentos: [{ metodo: 'pix', valor_centavos: 1000 }], adicionais: { aplicar_taxa_servico: true } };
  await send(`/comandas/${comanda_ids[0]}/pagamentos-parciais`, part);

  // Above what the second one comes to.
  const adicionais = {
    aplicar_couvert: true,
    quantidade_pessoas: 3,
    aplicar_taxa_servico: true,
    desconto_centavos: 6000,
  };
  const pagamentos = [{ metodo: 'pix', valor_centavos: 10_000 + (2005 + 201 + 2700 + 10_005 + 1001 - 6000) }];
  const { venda } = await send('/comandas/fechar-lote', { comanda_ids, pagamentos, adicionais });
  expect(await read(`/vendas/${venda.id}`)).toMatchObject({
    valorTotal: 209.12,
    descontoGeralCentavos: 6000,
    comandaCouvertQuantidadePessoas: 3,
    comandaCouvertTotalCentavos: 2700,
    comandaTaxaServicoTotalCentavos: 1000 + 201 + 1001,
  });
});

test('a weighed portion, ordered as one unit, takes its weight from the stock', async () => {
  const costela = { nome: 'Costela', preco: 119, tipo_venda: 'peso', unidade_medida_id: 2, estoque: 0.5 };
  const { id: produto_id } = await send('/produtos', costela);
  const { id } = await send('/comandas', {});
  const portion = { produto_id, descricao: 'Costela (333 g)', quantidade: 1, valor_unitario_centavos: 3963 };
  await send(`/comandas/${id}/itens/lote`, { itens: [{ ...portion, peso_kg: 0.333 }] });
  const { venda } = await send(`/comandas/${id}/fechar`, { pagamentos: [{ metodo: 'pix', valor_centavos: 3963 }] });
  const [sold] = (await read(`/vendas/${venda.id}`)).itens;
  expect(sold).toMatchObject({ quantidade: 0.333, valorUnitario: 119.01, valorTotal: 39.63 });
  expect(await read(`/produtos/${produto_id}`)).toMatchObject({ estoque: 0.167 });
});

test('of two guests on one bill, each spends their own credit and owes their own debt', async () => {
  const lia = await send('/clientes', { nome: 'Lia', saldo_credito: 30 });
  const rui = await send('/clientes', { nome: 'Rui' });
  const { id } = await send('/comandas', {});
  await send(`/comandas/${id}/itens`, { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 5000 });
  const pagamentos = [
    { metodo: 'pre_pago', valor_centavos: 2000, cliente_id: lia.id },
    { metodo: 'prazo', valor_centavos: 3000, cliente_id: rui.id },
  ];
  await send(`/comandas/${id}/fechar`, { pagamentos });
  expect(await read(`/clientes/${lia.id}`)).toMatchObject({ saldo_credito: 10, saldo_devedor: 0 });
  expect(await read(`/clientes/${rui.id}`)).toMatchObject({ saldo_credito: 0, saldo_devedor: 30 });
});

test('who takes a bill on account without the server owes no part that was paid elsewhere', async () => {
  const { id: cliente_id } = await send('/clientes', { nome: 'Rui' });
  const { id } = await send('/comandas', {});
  await send(`/comandas/${id}/itens`, { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 5000 });
  await send(`/comandas/${id}/pagamentos-parciais`, { pagamentos: [{ metodo: 'pix', valor_centavos: 2000 }] });
  const pagamentos = [{ metodo: 'prazo', valor_centavos: 5000, cliente_id }];
  await send(`/comandas/${id}/fechar`, { pagamentos, criado_em_offline: new Date().toISOString() });
  expect(await read(`/clientes/${cliente_id}`)).toMatchObject({ saldo_devedor: 30 });
});

test('orders that a station sends again are taken once, line by line', async () => {
  const offline = { criado_em_offline: new Date(Date.now() - 60 * 60 * 1000).toISOString() };
  const { id } = await send('/comandas', { id: 'estacao-comanda', offline_id: 'estacao-comanda', ...offline });
  expect(id).toBe('estacao-comanda');
  const made = async (name: string, quantidade: number) =>
    line('Espeto de Carne', quantidade, { id: name, offline_id: name });
  const [one, two, three] = [
    await made('0a1b2c3d-0001', 2),
    await made('0a1b2c3d-0002', 1),
    await made('0a1b2c3d-0003', 1),
  ];

  const path = `/comandas/${id}/itens/lote`;
  const first = await send(path, { itens: [one, two], lote_pedido_id: 'lote-1', ...offline });
  const again = await send(path, { itens: [one, two, three], lote_pedido_id: 'lote-1', ...offline });
  expect(again.itens.slice(0, 2)).toEqual(first.itens);
  expect(await read(`/comandas/${id}`)).toMatchObject({
    total_itens: 4,
    itens: [{ id: one.id }, { id: two.id }, { id: three.id }],
  });
  const units = await read(`/itens-preparo?comanda_id=${id}`);
  expect(units).toHaveLength(4);
  expect(units[1]).toMatchObject({ id: '0a1b2c3d-0001-0000-0000-000000000002', lote_pedido_id: 'lote-1' });

  const closing = { pagamentos: [{ metodo: 'pix', valor_centavos: 5600 }], offline_id: 'estacao-venda', ...offline };
  const sold = await send(`/comandas/${id}/fechar`, closing);
  expect(await send(`/comandas/${id}/fechar`, closing)).toEqual(sold);
  expect(sold.venda).toMatchObject({ offline_id: 'estacao-venda', criado_em: offline.criado_em_offline });
  expect(sold.venda.pagamentos).toHaveLength(1);
});

test('guests who ordered nothing pay their cover', async () => {
  const { id } = await send('/comandas', {});
  const pagamentos = [{ metodo: 'pix', valor_centavos: 1800 }];
  expect((await owner('POST', `/comandas/${id}/fechar`, { pagamentos })).body.erro).toBe('COMANDA_VAZIA');
  const adicionais = { aplicar_couvert: true, quantidade_pessoas: 2 };
  const { venda } = await send(`/comandas/${id}/fechar`, { pagamentos, adicionais });
  expect(await read(`/vendas/${venda.id}`)).toMatchObject({ valorTotal: 18, comandaCouvertTotalCentavos: 1800 });
});

test('what others ordered on a comanda that was closed without the server stays open on its sale until it is paid', async () => {
  await send('/caixa/abertura', { valor: 100 });
  const { id } = await send('/comandas', { numero: '901' });
  await send(`/comandas/${id}/itens`, await line('Espeto de Carne', 3));
  const { total_centavos } = await read(`/comandas/${id}`);
  const pagamentos = [{ metodo: 'pix', valor_centavos: 1000 }];
  const { venda } = await send(`/comandas/${id}/fechar`, { pagamentos, criado_em_offline: new Date().toISOString() });
  expect(venda.pagamentos).toMatchObject([
    { metodo: 'pix', valor_centavos: 1000 },
    { metodo: 'prazo', valor_centavos: total_centavos - 1000, recebido_centavos: 0 },
  ]);

  await send(`/vendas/${venda.id}/abatimento`, { valor_centavos: total_centavos - 1000, metodo: 'dinheiro' });
  const total = (total_centavos - 1000) / 100;
  expect(await read('/caixa/resumo')).toMatchObject({
    recebimentosDeDividas: [{ total }],
    dinheiroEmEspecie: 100 + total,
  });
});

test('what was ordered without the server on a comanda that others closed is billed on another one, and nothing twice', async () => {
  const opened = await send('/comandas', { cliente_nome: 'Lia' });
  const cover = { pagamentos: [{ metodo: 'pix', valor_centavos: 1400 }] };
  await send(`/comandas/${opened.id}/itens`, await line('Espeto de Carne', 1));
  const { venda: sold } = await send(`/comandas/${opened.id}/fechar`, cover);

  const offline = { criado_em_offline: new Date().toISOString() };
  const order = async () => ({ itens: [await line('Espeto de Carne', 1)], ...offline });
  await send(`/comandas/${opened.id}/itens/lote`, await order());
  const { itens } = await send(`/comandas/${opened.id}/itens/lote`, await order());
  expect(itens[0].comanda).toMatchObject({ status: 'aberta', cliente_nome: 'Lia', total_itens: 2 });
  const adicionais = { aplicar_couvert: true, quantidade_pessoas: 1 };
  const { comanda, venda } = await send(`/comandas/${opened.id}/fechar`, { ...cover, ...offline, adicionais });
  expect(comanda).toMatchObject({ id: itens[0].comanda_id, status: 'fechada' });
  expect(venda.total_centavos, 'the cover is on the first bill').toBe(2800);

  const sales = async () => (await read('/vendas/search')).length;
  const before = await sales();
  const again = await send(`/comandas/${opened.id}/fechar`, { ...cover, ...offline });
  expect(again).toMatchObject({ ja_fechada: true, venda: { id: sold.id } });
  expect(await sales()).toBe(before);
});

test.for(['as a whole', 'line by line', 'in part'])(
  'a comanda that others cancelled %s and guests paid without the server is a sale of what they were charged',
  async (how) => {
    const { id } = await send('/comandas', {});
    const offline = { criado_em_offline: new Date().toISOString() };
    const order = async (quantidade: number, descricao = 'Espeto de Carne') => {
      const body = { ...(await line(descricao, quantidade)), ...offline };
      return { id: (await send(`/comandas/${id}/itens`, body)).id, quantidade };
    };
    const cancelLine = (item: { id: string }) =>
      send(`/comandas/${id}/itens/${item.id}`, { motivo_cancelamento: 'Não veio' }, 'DELETE');
    const [first, second, water] = [await order(1), await order(3), await order(1, 'Água com Gás')];
    const itens_cobrados = [first, second, water];
    await cancelLine(await order(1));
    await cancelLine(first);
    await send(`/comandas/${id}/itens`, { descricao: 'Rolha', quantidade: 1, valor_unitario_centavos: 3000 });
    if (how === 'as a whole') {
      await send(`/comandas/${id}/itens/${water.id}`, { quantidade: 2 }, 'PUT');
      await send(`/comandas/${id}/cancelar`, { senha_proprietario: 'demo1234' });
    } else if (how === 'in part') await send(`/comandas/${id}/itens/${second.id}`, { quantidade: 1 }, 'PUT');
    else await cancelLine(second);

    const pagamentos = [{ metodo: 'pix', valor_centavos: 6200 }];
    expect(await send(`/comandas/${id}/fechar`, { pagamentos, itens_cobrados, ...offline })).toMatchObject({
      estava_cancelada: true,
      comanda: { id, status: 'fechada' },
      venda: { total_centavos: 6200 },
    });
  },
);

test('what others ordered while guests paid without the server is no part of their sale, and is still to be paid', async () => {
  const { id } = await send('/comandas', { cliente_nome: 'Lia' });
  const order = async (descricao: string) => (await send(`/comandas/${id}/itens`, await line(descricao, 1))).id;
  const itens_cobrados = [{ id: await order('Espeto de Carne'), quantidade: 1 }];
  const later = await order('Isca de Peixe');
  await send(`/comandas/${id}/itens/${itens_cobrados[0]?.id}`, { quantidade: 3 }, 'PUT');

  const pagamentos = [{ metodo: 'pix', valor_centavos: 1400 }];
  const offline = { criado_em_offline: new Date().toISOString() };
  const closed = await send(`/comandas/${id}/fechar`, { pagamentos, itens_cobrados, ...offline });
  expect(closed).toMatchObject({ venda: { total_centavos: 1400 }, comanda_seguinte: { total_centavos: 7700 } });
  const open = (await read('/comandas?status=aberta&include_itens=true')).find(
    ({ numero }: { numero: string }) => numero === closed.comanda_seguinte.numero,
  );
  expect(open).toMatchObject({ cliente_nome: 'Lia', itens: [{ quantidade: 2, total_centavos: 2800 }, { id: later }] });
  const work = await read(`/itens-preparo?comanda_id=${open.id}`);
  const agrupador_origem = `Comanda #${open.numero}`;
  const [raised] = open.itens;
  expect(work.map((unit: { comanda_item_id: string }) => unit.comanda_item_id).toSorted()).toEqual(
    [later, raised.id, raised.id].toSorted(),
  );
  expect(work[0]).toMatchObject({ agrupador_origem });

  // A third station closed it without the server, too.
  const again = await send(`/comandas/${id}/fechar`, { pagamentos, itens_cobrados, ...offline });
  expect(again).toMatchObject({ ja_fechada: true, venda: { id: closed.venda.id } });
});

test('nobody pays more than the bill, and what a cancelled line was paid with goes back in cash', async () => {
  await send('/caixa/abertura', { valor: 100 });
  const { id } = await send('/comandas', {});
  const rolha = { descricao: 'Rolha', valor_unitario_centavos: 3000 };
  const { itens } = await send(`/comandas/${id}/itens/lote`, {
    itens: [
      { ...rolha, quantidade: 2 },
      { ...rolha, quantidade: 1 },
    ],
  });
  const pay = (pagamentos: object[]) => owner('POST', `/comandas/${id}/fechar`, { pagamentos });
  const card = { metodo: 'cartao_debito', valor_centavos: 8000 };
  await send(`/comandas/${id}/pagamentos-parciais`, { pagamentos: [card] });
  expect((await pay([{ ...card, valor_centavos: 9000 }])).body.erro).toBe('VALOR_EXCEDENTE');

  await send(`/comandas/${id}/itens/${itens[1].id}`, { motivo_cancelamento: 'Não veio' }, 'DELETE');
  const { venda } = (await pay([])).body;
  expect(await read(`/vendas/${venda.id}`)).toMatchObject({
    valorTotal: 60,
    pagamentos: [
      { metodo: 'cartao_debito', valor: 80 },
      { metodo: 'dinheiro', valor: -20 },
    ],
  });
  expect(await read('/caixa/resumo')).toMatchObject({ totalVendas: 60 });
});

test('the kitchen follows an edited line, and what was added is an order of its own', async () => {
  const { id } = await send('/comandas', {});
  const { itens, lote_pedido_id } = await send(`/comandas/${id}/itens/lote`, {
    itens: [await line('Espeto de Carne', 3)],
  });
  const edit = (changes: object) => send(`/comandas/${id}/itens/${itens[0].id}`, changes, 'PUT');
  const board = () => read(`/itens-preparo?board=true&comanda_id=${id}`);
  await edit({ quantidade: 1, observacoes: 'ALERGIA a amendoim' });
  expect(await board()).toMatchObject([{ observacoes: 'ALERGIA a amendoim', quantidade_original: 1, lote_pedido_id }]);

  await edit({ quantidade: 3, lote_pedido_id: 'acrescimo' });
  await edit({ quantidade: 3, lote_pedido_id: 'de novo' });
  const added = { observacoes: 'ALERGIA a amendoim', quantidade_original: 2, lote_pedido_id: 'acrescimo' };
  expect(await board()).toMatchObject([{ lote_pedido_id }, added, added]);
  for (const unit of await board())
    await send(`/itens-preparo/${unit.id}/status`, { status_preparo: 'entregue' }, 'PATCH');
  expect(await read(`/comandas/${id}`)).toMatchObject({ itens: [{ status: 'entregue' }] });

  await send(`/comandas/${id}/itens`, await line('Espeto de Carne', 1));
  expect(await board()).toMatchObject([{ lote_pedido_id: expect.any(String) }]);
});

test('kitchen and screens hear of an order at once', async () => {
  const { token } = (
    await app.inject({ method: 'POST', url: '/api/auth/login', payload: { nome_usuario: 'demo', senha: 'demo1234' } })
  ).json();
  const heard: { type: string }[] = [];
  for (const channel of ['preparo', 'comandas']) {
    const socket: WebSocket = await app.injectWS(`/api/${channel}/ws?token=${token}&empresaId=${bar}`);
    socket.on('message', (message) => heard.push(JSON.parse(String(message))));
  }
  const { id } = await send('/comandas', {});
  await send(`/comandas/${id}/itens/lote`, { itens: [await line('Chope', 3), await line('Pudim', 1)] });
  await expect.poll(() => heard).toHaveLength(3);
  expect(heard.find(({ type }) => type === 'novo_lote_preparo')).toMatchObject({
    dados: { destino: 'bar', comanda_id: id, itens: [{ descricao: 'Chope 300 ml', quantidade: 3 }] },
  });
});

test('a printed bill tells who pays the cover until a payment does, and locks its comanda where the company wants that', async () => {
  const { id } = await send('/comandas', {});
  const order = { itens: [await line('Pudim', 1)] };
  await send(`/comandas/${id}/itens/lote`, order);
  const print = (couvert_quantidade_pessoas: number) =>
    send('/empresa/impressao-documentos/historico', {
      ...{ tipo_origem: 'comanda', tipo_documento: 'recibo_comanda', origem_id: id, status: 'sucesso' },
      payload_snapshot: { couvert_quantidade_pessoas },
    });
  const cover = async () => {
    const { couvert_quantidade_pessoas, couvert_total_centavos } = await read(`/comandas/${id}`);
    return [couvert_quantidade_pessoas, couvert_total_centavos];
  };
  await print(4);
  expect(await cover()).toEqual([4, 0]);
  const part = { pagamentos: [{ metodo: 'pix', valor_centavos: 100 }] };
  const adicionais = { aplicar_couvert: true, quantidade_pessoas: 3 };
  await send(`/comandas/${id}/pagamentos-parciais`, { ...part, adicionais });
  await print(4);
  expect(await cover()).toEqual([3, 2700]);

  await send('/comandas/configuracoes', { travar_mesa_ao_imprimir: true }, 'PUT');
  await print(3);
  expect((await owner('POST', `/comandas/${id}/itens/lote`, order)).body.erro).toBe('COMANDA_TRAVADA');
  await send(`/comandas/${id}/liberar`, { senha_proprietario: 'demo1234' });
  await send(`/comandas/${id}/itens/lote`, order);
});

test('a cancelled comanda leaves the kitchen nothing to make', async () => {
  const { id } = await send('/comandas', {});
  await send(`/comandas/${id}/itens/lote`, { itens: [await line('Chope', 2)] });
  expect(await read(`/itens-preparo?board=true&comanda_id=${id}`)).toHaveLength(2);
  const [unit] = await read(`/itens-preparo?comanda_id=${id}`);
  await send(`/comandas/${id}/cancelar`, { senha_proprietario: 'demo1234' });
  // A cook's board may be a moment old.
  await send(`/itens-preparo/${unit.id}/status`, { status_preparo: 'preparando' }, 'PATCH');
  expect(await read(`/itens-preparo?board=true&comanda_id=${id}`)).toEqual([]);
});

test('without sale beyond stock, open comandas leave each other what they do not hold, gifts aside', async () => {
  await send(`/empresa/${bar}`, { permitir_venda_estoque_zerado: false }, 'PATCH');
  const open = async () => `/comandas/${(await send('/comandas', {})).id}/itens`;
  const [first, second] = [await open(), await open()];
  const order = async (path: string, quantidade: number) =>
    (await owner('POST', `${path}/lote`, { itens: [await line('Pudim', quantidade)] })).body;
  const { itens } = await send(`${first}/lote`, {
    itens: [{ ...(await line('Pudim', 13)), brinde: true }, await line('Pudim', 7)],
  });
  const left = {
    erro: 'ESTOQUE_INSUFICIENTE',
    mensagem: expect.stringContaining('disponível: 5 além do que já foi pedido'),
  };
  expect(await order(second, 6)).toMatchObject(left);

  const edit = `${first}/${itens[1].id}`;
  expect((await owner('PUT', edit, { quantidade: 13 })).body).toMatchObject(left);
  await send(edit, { quantidade: 8 }, 'PUT');
  await order(second, 4);
  expect((await order(second, 1)).erro).toBe('ESTOQUE_INSUFICIENTE');
  await send(edit, { quantidade: 9, criado_em_offline: new Date().toISOString() }, 'PUT');
  await send(first.replace('/itens', '/cancelar'), { senha_proprietario: 'demo1234' });
  await order(second, 8);
  expect((await order(second, 1)).erro).toBe('ESTOQUE_INSUFICIENTE');
});

test('a table takes 1 to 20 comandas', async () => {
  const table = { numero: '40', nome: 'Mezanino' };
  expect((await owner('POST', '/comandas/mesas', { ...table, capacidade: 21 })).status).toBe(400);
  const { id } = await send('/comandas/mesas', { ...table, capacidade: 20 });
  expect((await owner('PUT', `/comandas/mesas/${id}`, { ...table, capacidade: 0 })).status).toBe(400);
});

test('a full table takes no new comanda, but one that moves there, unless it is in maintenance', async () => {
  const table = { numero: '40', nome: 'Mezanino', capacidade: 1 };
  const { id: mesa_id } = await send('/comandas/mesas', table);
  await send('/comandas', { mesa_id });
  expect((await owner('POST', '/comandas', { mesa_id })).body.erro).toBe('MESA_LOTADA');
  const { id } = await send('/comandas', {});
  await send(`/comandas/${id}/trocar-mesa`, { nova_mesa_id: mesa_id }, 'PUT');
  expect(await tableNumber('40')).toMatchObject({ comandas_abertas: 2 });
  const closed = await tableNumber('7');
  await send(`/comandas/mesas/${closed.id}`, { status: 'manutencao' }, 'PUT');
  const move = await owner('PUT', `/comandas/${id}/trocar-mesa`, { nova_mesa_id: closed.id });
  expect(move.body.erro).toBe('MESA_EM_MANUTENCAO');
});

test('one station alone prints a ticket', async () => {
  const path = '/itens-preparo/impressao-documentos';
  const ticket = { tipo_origem: 'cozinha', tipo_documento: 'pedido_preparo', origem_id: null, quantidade_vias: 1 };
  const reserve = () => send(`${path}/auto-reservar`, { ...ticket, chave_grupo: 'lote|bar', payload_snapshot: {} });
  const { historico } = await reserve();
  expect(await reserve()).toMatchObject({ reservado: false, ja_impresso: false });

  const result = { ...ticket, reserva_id: historico.id, payload_snapshot: { chave_grupo: 'lote|bar' } };
  await send(`${path}/historico`, { ...result, status: 'falha', vias_impressas: 0 });
  const second = await reserve();
  expect(second.reservado).toBe(true);
  await send(`${path}/historico`, { ...result, reserva_id: second.historico.id, status: 'sucesso', vias_impressas: 1 });
  expect(await reserve()).toMatchObject({ reservado: false, ja_impresso: true });
});
