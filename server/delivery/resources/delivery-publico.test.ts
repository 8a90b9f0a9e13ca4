/*
 * Drives the public storefront, the tracking page and customer accounts of a demo server through
 * its HTTP routes and websockets, while the shop's side is played by a logged-in owner. Before
 * each test a server is created, the owner logs in and the menu is read, and the helpers build
 * order lines and payment ids from that menu. The base order is valid as it stands, so a test
 * passes just the fields it wants to differ. Amounts are in centavos, and the client must send the
 * same total that the server works out.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { WebSocket } from 'ws';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoId } from '../../demo/demo-id.ts';
import { bar } from '../../demo/empresas.ts';
import type { publicStore } from '../public-store.ts';

const MINUTE = 60 * 1000;

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;
/**
 * A snapshot from before the test began. What the owner changes later does not show here, so a
 * test that needs the new state has to visit the menu again.
 */
let menu: ReturnType<typeof publicStore>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', bar);
  menu = (await visit('/publico/tamarindo')).body;
});

afterEach(async () => {
  // Some tests replace the clock. Without this reset their shifted date would carry over into the
  // next test's login and orders.
  vi.useRealTimers();
  await app.close();
});

async function visit(path: string, payload?: object, headers: Record<string, string> = {}, method?: 'PATCH') {
  // The payload key is left out altogether when there is none, so a read goes out without a body.
  const request = { url: `/api/delivery${path}`, headers, ...(payload && { payload }) };
  // An empty object is truthy, so passing {} makes a POST with an empty body, while undefined
  // makes a GET. PATCH has to be asked for. An answer without a body is read as undefined, since
  // parsing it as JSON would throw.
  const answer = await app.inject({ method: method ?? (payload ? 'POST' : 'GET'), ...request });
  return { status: answer.statusCode, body: answer.body ? answer.json() : undefined };
}

/**
 * Gives undefined for a code that the menu does not list.
 */
const method = (codigo: string) => menu.formas_pagamento.find((forma) => forma.codigo === codigo)?.id;
const product = (nome: string) => menu.produtos.find((entry) => entry.nome === nome);

function line(nome: string, price: number, ...chosen: string[]) {
  // Looks for each chosen name in every component group of the product and pairs the option's id
  // with its group's id. A name that no group has drops out silently, and a product missing from
  // the menu gets no components.
  const componentes = (product(nome)?.grupos_componentes ?? []).flatMap((group) =>
    chosen.flatMap((name) =>
      group.componentes
        .filter((option) => option.nome === name)
        .map(({ id }) => ({ grupo_produto_id: group.id, componente_id: id })),
    ),
  );
  // The id is derived from the name and not taken from the menu, so a line can also be built for a
  // product that the menu leaves out, such as Costela Assada.
  const produto_id = demoId('produto', `${bar} ${nome}`);
  return { produto_id, quantidade: 1, preco_unitario_centavos: price, observacoes: '', componentes };
}

/**
 * The changes are spread last and win over the defaults. The total is not recalculated: whoever
 * changes the items, the delivery or the payment method must also pass the total that fits.
 */
const order = (changes: object, headers?: Record<string, string>) =>
  visit(
    '/pedidos',
    {
      empresa_slug: 'tamarindo',
      tipo_entrega: 'retirar',
      cliente_nome: 'Lia',
      cliente_telefone: '(19) 99001-0199',
      cliente_cpf: '529.982.247-25',
      forma_pagamento_id: method('dinheiro'),
      itens: [line('Espeto de Carne', 1400)],
      total_centavos: 1400,
      ...changes,
    },
    headers,
  );

/**
 * An address inside the delivery area. Spread into an order it also switches it from pickup to
 * delivery, which adds the fee of 700 to the total.
 */
const home = {
  tipo_entrega: 'entrega',
  cliente_endereco: 'Rua das Acácias',
  endereco_numero: '45',
  endereco_cidade: 'Campinas',
};

test('the menu stands in the order of its categories and tells no cost and no stock', () => {
  expect(menu.configuracoes).toMatchObject({
    aberto: true,
    taxa_entrega_fixa_centavos: 700,
    tempo_entrega_minutos: 40,
  });
  // A Set keeps the order of first appearance, so this compares the order of the categories and
  // not that of the products.
  expect([...new Set(menu.produtos.map(({ categoria }) => categoria))].slice(0, 3)).toEqual([
    'Petiscos',
    'Pratos',
    'Espetos',
  ]);
  expect(product('Costela Assada')).toBeUndefined();
  // Searching the whole serialized menu also catches such a field at any depth, under a product or
  // a component.
  expect(JSON.stringify(menu)).not.toMatch(/custo|estoque|margem/);
});

test('one order is the same for the customer and for the shop, which hears of it and moves it', async () => {
  // Marks the notifications that are already there as seen, so that the order made below is the
  // one left to take.
  await owner('POST', '/delivery/pedidos/notificacoes/visualizar');
  // Both sockets, the shop's and the customer's, write to this one list, in the order in which
  // their messages arrive.
  const heard: string[] = [];
  const listen = async (url: string) => {
    const socket: WebSocket = await app.injectWS(url);
    socket.on('message', (message) => heard.push(JSON.parse(String(message)).type));
  };
  const { token } = (
    await app.inject({ method: 'POST', url: '/api/auth/login', payload: { nome_usuario: 'demo', senha: 'demo1234' } })
  ).json();
  // The shop listens before the order is made, otherwise it would miss the message that announces
  // it. The customer's socket can open only afterwards, since its address needs the order's id and
  // token.
  await listen(`/api/delivery/ws?token=${token}&empresaId=${bar}`);

  const itens = [line('Pizza Meio a Meio', 5850, 'Calabresa', 'Carne-seca'), line('Salada do Quintal', 2390)];
  // The items come to 8240, the coupon takes 10% of that, 824, and the delivery fee adds 700,
  // which makes 8116. The fee is not discounted.
  const total_centavos = 5850 + 2390 - 824 + 700;
  // The coupon is typed in small letters here and in capitals further down; both spellings find
  // it.
  const troco = { valor_troco_centavos: 10_000, cupom: 'tamarindo10' };
  const created = (await order({ ...home, ...troco, itens, total_centavos })).body;
  await listen(`/api/delivery/ws/publico?pedidoId=${created.id}&token=${created.tracking_token}`);

  const seen = (await visit(`/publico/rastreamento/${created.tracking_code}`)).body;
  const shop = (await owner('GET', `/delivery/pedidos/${created.id}`)).body;
  // Three separate reads, the creation answer, the tracking page and the shop's view, must agree
  // on the total.
  expect([created, seen, shop].map((read) => read.valor_total_centavos)).toEqual(Array(3).fill(total_centavos));
  expect(shop).toMatchObject({ status: 'novo', endereco_formatado: 'Rua das Acácias, 45, Campinas' });
  // The token proves that the caller is the customer, so the shop's view must not carry it.
  expect(shop.tracking_token).toBeUndefined();

  await owner('POST', '/caixa/abertura', { valor: 100 });
  // The moves run in sequence, each starting from the status that the one before it left behind.
  for (const [call, path, body] of [
    ['POST', 'aceitar'],
    ['PATCH', 'status', { novo_status: 'preparando' }],
    ['PATCH', 'status', { novo_status: 'saiu_entrega' }],
    ['PATCH', 'status', { novo_status: 'entregue' }],
  ] as const) {
    expect((await owner(call, `/delivery/pedidos/${created.id}/${path}`, body)).status).toBe(200);
  }
  // The order is delivered by now, so accepting it a second time is refused.
  expect((await owner('POST', `/delivery/pedidos/${created.id}/aceitar`)).body.mensagem).toContain('já mudou');
  const { historico_status } = (await visit(`/publico/rastreamento/${created.tracking_code}`)).body;
  expect(historico_status.map(({ status }: { status: string }) => status)).toEqual([
    'novo',
    'aceito',
    'preparando',
    'saiu_entrega',
    'entregue',
  ]);
  // Messages arrive on their own time after the HTTP answers, hence the polling. Four moves after
  // creation make four updates.
  await expect.poll(() => heard.filter((type) => type === 'pedido_publico_atualizado')).toHaveLength(4);
  expect(heard[0]).toBe('novo_pedido');
  // The last new order was taken, which ends the alarm on every screen.
  expect(heard).toContain('notificacoes_atualizadas');
});

test('an order is read by its code, or by its id with its token', async () => {
  const { id, tracking_token } = (await order({})).body;
  const path = `/publico/pedidos/${id}/tamarindo`;
  // A missing token and a wrong one get the same 404 as an unknown order, so the answer does not
  // reveal that the id exists.
  expect((await visit(path)).status).toBe(404);
  expect((await visit(path, undefined, { 'x-delivery-tracking-token': 'a' })).status).toBe(404);
  expect((await visit(`${path}?tracking_token=${tracking_token}`)).body.id).toBe(id);
});

test('what can not be sold as sent is refused with its cause', async () => {
  // Each row changes the valid base order in one respect and names a part of the message expected
  // for it. Where a row changes the price or the delivery, it adjusts the total as well, as in
  // 1400 + 700 = 2100 for Valinhos, so that the total is not the cause of the refusal.
  const refused: [cause: string, changes: object][] = [
    ['mudou: agora custa R$ 14,00', { itens: [line('Espeto de Carne', 1300)], total_centavos: 1300 }],
    ['total do pedido mudou', { total_centavos: 1399 }],
    ['ao menos 2', { itens: [line('Pizza Meio a Meio', 4800, 'Calabresa')] }],
    ['"Costela Assada" saiu do cardápio', { itens: [line('Costela Assada', 11_900)] }],
    ['só entrega em Campinas', { ...home, endereco_cidade: 'Valinhos', total_centavos: 2100 }],
    ['cupom venceu', { cupom: 'ABERTURA' }],
    ['a partir de R$ 40,00', { cupom: 'TAMARINDO10' }],
    ['a prazo', { forma_pagamento_id: method('prazo') }],
    ['Entre na sua conta', { forma_pagamento_id: 'tolvarin_saldo' }],
    ['Confira os dados', { observacao: { aqui: 1 } }],
    ['O troco precisa ser', { valor_troco_centavos: 'a'.repeat(1001) }],
    ['até 1000 letras', { itens: [{ ...line('Espeto de Carne', 1400), observacoes: 'a'.repeat(1001) }] }],
  ];
  for (const [cause, changes] of refused) {
    const { status, body } = await order(changes);
    // Currency formatting can put a non-breaking space after R$, so all white space is made plain
    // before comparing. Checking status and message together shows the message when the status is
    // wrong.
    expect([status >= 400, body.mensagem.replace(/\s/g, ' ')]).toEqual([true, expect.stringContaining(cause)]);
  }
});

test('where stock is a limit, the last piece is promised once', async () => {
  // It will be ready on the next business day.
  vi.useFakeTimers({ now: new Date(`${addDays(todaySaoPaulo(), 1)}T04:50:00-03:00`), toFake: ['Date'] });
  await owner('PATCH', `/empresa/${bar}`, { permitir_venda_estoque_zerado: false });
  await owner('PATCH', `/produtos/${demoId('produto', `${bar} Espeto de Carne`)}`, { estoque: 1 });
  // This order holds the single piece, so the next finds 0 left. Refusing it frees the piece for a
  // third order, which holds it again until the clock moves on a day.
  const { id } = (await order({})).body;
  expect((await order({})).body.mensagem).toContain('disponível: 0 além do que já foi pedido');
  await owner('POST', `/delivery/pedidos/${id}/recusar`, {});
  expect((await order({})).status).toBe(200);
  vi.setSystemTime(Date.now() + 24 * 60 * MINUTE);
  expect((await order({})).status, 'one of yesterday holds nothing').toBe(200);
});

test('outside the business hours the store takes no order', async () => {
  // Closes every weekday in the list, so the result does not depend on the day the test runs.
  for (const { dia_semana } of menu.horarios_funcionamento) {
    await owner('POST', '/empresa/horarios-funcionamento', { dia_semana, fechado: true });
  }
  expect((await visit('/publico/tamarindo')).body.configuracoes.aberto).toBe(false);
  expect((await order({})).body.mensagem).toContain('fechada');
});

test('an order is scheduled for a time of the coming week at which the store is open', async () => {
  const tomorrow = new Date(Date.now() + 24 * 60 * MINUTE);
  // The night belongs to the hours of the day before.
  tomorrow.setHours(12);
  const at = async (time: Date) => (await order({ previsao_entrega: time.toISOString() })).body.erro;
  // The same time is tried before and after its weekday is closed, which shows that the closing
  // causes the later refusal.
  expect(await at(tomorrow)).toBeUndefined();
  expect(await at(new Date('3000-01-01T12:00:00Z'))).toBe('HORARIO_FECHADO');
  // getDay counts from Sunday as 0, while this list is indexed from Monday: Monday gives (1 + 6) %
  // 7 = 0 and Sunday gives (0 + 6) % 7 = 6.
  const { dia_semana } = menu.horarios_funcionamento[(tomorrow.getDay() + 6) % 7] ?? {};
  await owner('POST', '/empresa/horarios-funcionamento', { dia_semana, fechado: true });
  expect(await at(tomorrow)).toBe('HORARIO_FECHADO');
});

test('the shop hears of a Pix order once it is paid, and gives the money back when it refuses', async () => {
  const balance = async () => (await owner('GET', '/empresa/carteira/resumo')).body.saldo_disponivel_centavos;
  const before = await balance();
  const { id, status, pagamento_online, tracking_token } = (await order({ forma_pagamento_id: method('pix_online') }))
    .body;
  expect([status, pagamento_online.sandbox_confirmavel]).toEqual(['aguardando_pagamento', true]);

  const asCustomer = { 'x-delivery-tracking-token': tracking_token };
  const path = `/publico/pedidos/${id}/tamarindo`;
  expect((await visit(`${path}/verificar-pagamento`, {}, asCustomer)).status).toBe(409);
  // Confirms twice on purpose: the balance below may rise by 1400 once, not by 2800.
  for (let time = 0; time < 2; time++) await visit(`${path}/confirmar-pagamento-sandbox`, {}, asCustomer);
  expect((await visit(path, undefined, asCustomer)).body).toMatchObject({ status: 'novo', status_pagamento: 'pago' });
  expect(await balance()).toBe(before + 1400);

  await owner('POST', `/delivery/pedidos/${id}/recusar`, { motivo_recusa: 'Acabou o gás' });
  expect((await visit(path, undefined, asCustomer)).body).toMatchObject({ motivo_recusa: 'Acabou o gás' });
  // The refusal takes the 1400 out of the wallet again, back to the balance before the order.
  expect(await balance()).toBe(before);
});

test('a Pix that nobody pays expires after half an hour', async () => {
  const { tracking_code } = (await order({ forma_pagamento_id: method('pix_online') })).body;
  const status = async () => (await visit(`/publico/rastreamento/${tracking_code}`)).body.status;
  vi.useFakeTimers({ now: Date.now() + 29 * MINUTE, toFake: ['Date'] });
  expect(await status()).toBe('aguardando_pagamento');
  // Date.now() is already the faked time, so this adds up to 31 minutes after the order, just past
  // the limit of 30.
  vi.setSystemTime(Date.now() + 2 * MINUTE);
  expect(await status()).toBe('expirado');
});

test('a phone opens an account with its code, which pays with its card and its credit', async () => {
  const auth = '/publico/tamarindo/auth';
  const telefone = '(19) 99001-0177';
  const { mensagem } = (await visit(`${auth}/cadastro`, { nome: 'Nina Rocha', telefone, senha: 'segredo' })).body;
  const codigo = /\d{6}/.exec(mensagem)?.[0] ?? '';
  // Guarantees a code that differs from the real one, even if that happens to be all zeros.
  const wrong = codigo === '000000' ? '000001' : '000000';
  expect((await visit(`${auth}/confirmar-cadastro`, { telefone, codigo: wrong })).status).toBe(400);
  const { token, cliente } = (await visit(`${auth}/confirmar-cadastro`, { telefone, codigo })).body;
  expect((await visit(`${auth}/cadastro`, { nome: 'Nina', telefone, senha: 'segredo' })).body.mensagem).toContain(
    'Já existe uma conta delivery',
  );
  expect((await visit(`${auth}/login`, { telefone, senha: 'errada' })).body.mensagem).toContain('Telefone ou senha');

  const headers = { authorization: `Bearer ${token}` };
  const profile = { nome: 'Nina Rocha', email: '', cpf: '', telefone: '(19) 99001-0178' };
  // A new phone number is refused because no code has confirmed it; the same profile with the
  // confirmed number passes.
  expect((await visit(`${auth}/perfil`, profile, headers, 'PATCH')).body.erro).toBe('TELEFONE_NAO_CONFIRMADO');
  expect((await visit(`${auth}/perfil`, { ...profile, telefone }, headers, 'PATCH')).status).toBe(200);
  const address = { ...home, endereco: 'Rua das Acácias', numero: '45', cidade: 'Campinas', principal: true };
  expect((await visit(`${auth}/enderecos`, address, headers)).body.enderecos).toHaveLength(1);
  const registered = (await owner('GET', `/clientes/${cliente.id}`)).body;
  expect(registered).toMatchObject({ cliente_delivery: true, endereco: 'Rua das Acácias' });
  // The customer's token is good for the storefront alone. This goes through app.inject because
  // visit would put the delivery prefix before the path.
  expect((await app.inject({ url: '/api/clientes', headers })).statusCode).toBe(401);

  const card = {
    holder_name: 'NINA ROCHA',
    number: '5300000022223339',
    expiry_month: '12',
    expiry_year: '39',
    ccv: '123',
  };
  // This payment method adds 149 to the 1400 of the item, and the total sent must include it.
  const byCard = { forma_pagamento_id: method('cartao_credito_online'), total_centavos: 1400 + 149 };
  const declined = { ...card, number: '4529000011112228' };
  expect((await order({ ...byCard, cartao: declined }, headers)).body.mensagem).toContain('recusou');
  expect((await order({ ...byCard, cartao: card, salvar_cartao_na_conta: true }, headers)).body.status).toBe('novo');
  const { cartoes } = (await visit(`${auth}/cartoes`, undefined, headers)).body;
  expect(cartoes).toMatchObject([{ ultimos_4: '3339', holder_name: 'NINA ROCHA' }]);
  // Pays with the id of the stored card, without sending its number again.
  expect((await order({ ...byCard, cartao_salvo_id: cartoes[0].id }, headers)).status).toBe(200);

  const byCredit = { forma_pagamento_id: 'tolvarin_saldo' };
  expect((await order(byCredit, headers)).body.mensagem).toContain('saldo não cobre');
  await owner('POST', '/caixa/abertura', { valor: 0 });
  await owner('POST', `/clientes/${cliente.id}/credit`, { amount: '20.00', paymentMethod: 'pix' });
  const credit = async () => (await owner('GET', `/clientes/${cliente.id}`)).body.saldo_credito_centavos;
  const { id } = (await order(byCredit, headers)).body;
  // 2000 of credit less the order's 1400 leaves 600, and refusing the order brings it back to
  // 2000.
  expect(await credit()).toBe(600);
  await owner('POST', `/delivery/pedidos/${id}/recusar`, {});
  expect(await credit()).toBe(2000);
  // Two orders by card and one by credit. The declined card and the uncovered credit left no order
  // behind, while the refused order still counts.
  expect((await visit(`${auth}/ultimos-pedidos`, undefined, headers)).body.pedidos).toHaveLength(3);
});

test('who buys on account at the storefront has time to pay', async () => {
  const account = { telefone: '19 99001-0103', senha: 'demo1234' };
  const { token, cliente } = (await visit('/publico/tamarindo/auth/login', account)).body;
  // The customer's own term is set to zero days, yet the debt must fall due later than now.
  await owner('PATCH', `/clientes/${cliente.id}`, { limite_devedor: 1, prazo_vencimento: 0 });
  const { id } = (await order({ forma_pagamento_id: method('prazo') }, { authorization: `Bearer ${token}` })).body;
  await owner('POST', '/caixa/abertura', { valor: 0 });
  await owner('POST', `/delivery/pedidos/${id}/aceitar`);
  for (const novo_status of ['preparando', 'saiu_entrega', 'entregue']) {
    await owner('PATCH', `/delivery/pedidos/${id}/status`, { novo_status });
  }
  const [debt] = (await owner('GET', `/vendas/pending/${cliente.id}`)).body;
  expect(Date.parse(debt.pagamentos[0].prazoPagamento)).toBeGreaterThan(Date.now());
});

test('a new password ends the sessions of the old one', async () => {
  const auth = '/publico/tamarindo/auth';
  const telefone = '19 99001-0103';
  const { token } = (await visit(`${auth}/login`, { telefone, senha: 'demo1234' })).body;
  const { mensagem } = (await visit(`${auth}/solicitar-codigo-recuperacao`, { telefone })).body;
  const codigo = /\d{6}/.exec(mensagem)?.[0];
  await visit(`${auth}/redefinir-senha`, { telefone, codigo, nova_senha: 'outra-senha' });
  // The token was issued before the password changed and must stop working, although nobody logged
  // out.
  expect((await visit(`${auth}/me`, undefined, { authorization: `Bearer ${token}` })).status).toBe(401);
  expect((await visit(`${auth}/login`, { telefone, senha: 'outra-senha' })).status).toBe(200);
});
