/*
 * Runs the delivery routes against a demo server with the clock stopped at a morning hour, since
 * closing times, scheduled orders and the marketplace's arrivals depend on the time. The tests act
 * as the bar's owner and mostly place telephone orders through one helper, then read back what the
 * shop, the kitchen or the coupon list shows. Server and session are made anew before a test,
 * after the clock is set, and the tests move that clock themselves when time has to pass.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { WebSocket } from 'ws';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoId } from '../../demo/demo-id.ts';
import { bar } from '../../demo/empresas.ts';
import { resources } from '../../resources.ts';
import { orderWatch } from '../order-watch.ts';
import type { PedidoDelivery } from '../records/pedidos-delivery.ts';

type Session = Awaited<ReturnType<typeof logIn>>;

let app: FastifyInstance;
let owner: Session;

beforeEach(async () => {
  // A morning, when the bar is closed.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-10T09:00:00-03:00') });
  app = createDemoServer();
  owner = await logIn(app, 'demo', bar);
});

afterEach(async () => {
  vi.useRealTimers();
  await app.close();
});

/**
 * Looks up the id of a payment method by its code in the public store page, as ids are not written
 * into the tests. The result is undefined when the page does not list the code.
 */
const method = async (codigo: string) => {
  const { body } = await owner('GET', '/delivery/publico/tamarindo');
  return body.formas_pagamento.find((forma: { codigo: string }) => forma.codigo === codigo)?.id;
};

/**
 * Four skewers at 1400 make 5600, and the total of 6300 leaves 700 for the delivery fee. The
 * changes are spread last, so a test can replace a field or add one such as a coupon.
 */
const phoneOrder = async (changes: object) =>
  owner('POST', '/delivery/pedidos/manual', {
    empresa_slug: 'tamarindo',
    tipo_entrega: 'entrega',
    cliente_nome: 'Lia',
    cliente_telefone: '19 99001-0199',
    cliente_cpf: '',
    cliente_endereco: 'Rua das Acácias',
    endereco_numero: '45',
    endereco_cidade: 'Valinhos',
    forma_pagamento_id: await method('dinheiro'),
    valor_troco_centavos: 10_000,
    itens: [
      {
        produto_id: demoId('produto', `${bar} Espeto de Carne`),
        quantidade: 4,
        preco_unitario_centavos: 1400,
        componentes: [],
      },
    ],
    total_centavos: 6300,
    ...changes,
  });

// The coupon takes 10% of the goods and not of the fee: 5600 gives 560, and 6300 - 560 = 5740. The
// form still sends 6300 as its total. The use counted at the end is this very order's.
test('the shop takes an order whatever the hour and the place, and the coupon comes off its total', async () => {
  const { status, body } = await phoneOrder({ cupom: 'TAMARINDO10' });
  expect(status).toBe(200);
  const order: PedidoDelivery = (await owner('GET', `/delivery/pedidos/${body.id}`)).body;
  expect(order).toMatchObject({
    status: 'novo',
    valor_desconto_centavos: 560,
    valor_total_centavos: 5740,
    valor_troco_centavos: 10_000,
    endereco_formatado: 'Rua das Acácias, 45, Valinhos',
  });
  const coupons = (await owner('GET', '/delivery/cupons')).body;
  expect(coupons.find(({ codigo }: { codigo: string }) => codigo === 'TAMARINDO10').total_usos).toBe(1);
});

// Zero is stored as it is and has to be read as unlimited. If it were read as a limit already
// reached, the discount of 560 would not come off and the total would not be 5740.
test('a coupon with a limit of 0 has none', async () => {
  await owner('POST', '/delivery/cupons', {
    nome: 'Livre',
    codigo: 'LIVRE',
    tipo_desconto: 'percentual',
    percentual_desconto: 10,
    valor_minimo_pedido_centavos: 0,
    limite_uso: 0,
    ativo: true,
  });
  expect((await phoneOrder({ cupom: 'LIVRE' })).body.valor_total_centavos).toBe(5740);
});

test('nobody could pay a telephone order on the site', async () => {
  for (const codigo of ['pix_online', 'cartao_credito_online']) {
    expect(await phoneOrder({ forma_pagamento_id: await method(codigo) })).toMatchObject({
      status: 409,
      body: { erro: 'FORMA_INDISPONIVEL' },
    });
  }
});

// Three orders for the same hour reach the kitchen in three ways: one is moved to preparation by
// hand, one falls due as the clock advances, and one is placed when it is already due. The list of
// printed batches shows that none of them comes twice.
test('a scheduled order reaches the kitchen once, when it has to be begun or is begun before that', async () => {
  const printed: string[] = [];
  const { token } = (
    await app.inject({ method: 'POST', url: '/api/auth/login', payload: { nome_usuario: 'demo', senha: 'demo1234' } })
  ).json();
  // The socket carries its token and company in the address, so the test logs in by itself to get
  // a token it can put there.
  const stations: WebSocket = await app.injectWS(`/api/preparo/ws?token=${token}&empresaId=${bar}`);
  stations.on('message', (message) => {
    const { type, dados } = JSON.parse(String(message));
    if (type === 'novo_lote_preparo') printed.push(dados.lote_pedido_id);
  });
  const scheduled = async () => {
    // 22:30 UTC is 19:30 in São Paulo, the hour expected in the note for the kitchen.
    const { body } = await phoneOrder({ previsao_entrega: '2027-03-11T22:30:00.000Z', observacao: 'Portão azul' });
    await owner('POST', `/delivery/pedidos/${body.id}/aceitar`);
    return String(body.id);
  };
  const dishes = async (id: string) => (await owner('GET', `/itens-preparo?board=true&delivery_pedido_id=${id}`)).body;

  const early = await scheduled();
  expect(await dishes(early)).toEqual([]);
  await owner('PATCH', `/delivery/pedidos/${early}/status`, { novo_status: 'preparando' });
  expect(await dishes(early)).toMatchObject([{ quantidade: 4 }]);

  // The bar takes 25 minutes to cook and 40 to deliver.
  const inTime = await scheduled();
  // 25 + 40 minutes before 22:30 is 21:25. At 21:24 there must be nothing yet, and one minute
  // later the dishes are there.
  vi.setSystemTime('2027-03-11T21:24:00.000Z');
  expect(await dishes(inTime)).toEqual([]);
  vi.setSystemTime('2027-03-11T21:25:00.000Z');
  expect(await dishes(inTime)).toMatchObject([{ quantidade: 4, observacoes: 'Agendado: 11/03, 19:30 | Portão azul' }]);
  const late = await scheduled();
  // Finishing all dishes empties the board. Listing the orders begins those that are due, so a
  // second start of the same order would put dishes back on it.
  await owner('POST', '/itens-preparo/finalizar-todos');
  await owner('GET', '/delivery/pedidos');
  expect(await dishes(inTime)).toEqual([]);
  // Messages come over the socket some time after the request has been answered, so the list is
  // polled until it matches, order included.
  await expect.poll(() => printed).toEqual([early, inTime, late]);
});

// Another company may not save the bar's link, while the bar saves the same form, its own link
// included, without a conflict. The fee goes in as 5.5 and comes back as 550 cents. 'frete7' is
// refused because codes are put in capitals before they are compared.
test('a link and a code belong to one alone', async () => {
  const { body: settings } = await owner('GET', '/delivery/configuracoes');
  const market = await logIn(app, 'demo');
  const form = { ...settings, taxa_entrega_fixa: 5.5 };
  expect(await market('PUT', '/delivery/configuracoes', form)).toMatchObject({
    status: 409,
    body: { erro: 'LINK_EM_USO' },
  });
  expect((await owner('PUT', '/delivery/configuracoes', form)).body.taxa_entrega_fixa_centavos).toBe(550);

  const coupon = { nome: 'Frete', codigo: 'frete7', tipo_desconto: 'percentual', percentual_desconto: 5 };
  expect((await owner('POST', '/delivery/cupons', coupon)).body).toMatchObject({ erro: 'CUPOM_EXISTENTE' });
  expect((await owner('POST', '/delivery/cupons', { ...coupon, codigo: 'novo' })).body.codigo).toBe('NOVO');
});

test('orders of the marketplace come in while no screen asks for them', async () => {
  // setInterval is faked as well, and the server is built again afterwards so that an interval it
  // starts runs on the fake clock. The server from the setup is closed first, as the teardown
  // closes just the one that app holds.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval'], now: new Date('2027-03-10T09:00:00-03:00') });
  await app.close();
  app = createDemoServer({ resources: [...resources, orderWatch] });
  owner = await logIn(app, 'demo', bar);
  const today = async () => (await owner('GET', '/delivery/pedidos?data=2027-03-10')).body.length;

  const before = await today();
  // One minute of fake time brings two orders, with no request made in between.
  vi.advanceTimersByTime(60_000);
  expect(await today()).toBe(before + 2);
});

// The first call brings the orders in, so the second has nothing to import or update. The reason
// sent is the second of the three offered, and its text ends up as the order's motivo_recusa.
test('each order of the marketplace comes once, and is cancelled for one of its reasons', async () => {
  await owner('POST', '/integracoes/ifood/sincronizar');
  expect((await owner('POST', '/integracoes/ifood/sincronizar')).body.stats).toEqual({ importados: 0, atualizados: 0 });

  const orders: PedidoDelivery[] = (await owner('GET', '/delivery/pedidos?data=2027-03-10')).body;
  const { id } = orders.find(({ integracao_externa }) => integracao_externa === 'ifood') ?? {};
  const reasons = (await owner('GET', `/integracoes/ifood/pedidos/${id}/cancellationReasons`)).body;
  expect(reasons).toHaveLength(3);
  await owner('POST', `/integracoes/ifood/pedidos/${id}/cancel`, { motivo: reasons[1] });
  expect((await owner('GET', `/delivery/pedidos/${id}`)).body).toMatchObject({
    status: 'cancelado',
    motivo_recusa: 'Item indisponível',
  });
});
