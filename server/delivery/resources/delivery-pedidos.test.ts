/*
 * Follows delivery orders from the storefront to the sale, on a demo server made anew for each
 * test. Orders are placed as a customer would, through the public route, and then moved on by the
 * bar's owner. What the tests check lies mostly elsewhere: in stock, sales, the register, store
 * credit and the kitchen's dishes. An order has to be accepted, prepared and sent out before it is
 * handed over, and the hand-over needs an open register.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoId } from '../../demo/demo-id.ts';
import { bar } from '../../demo/empresas.ts';
import type { publicStore } from '../public-store.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;
let store: ReturnType<typeof publicStore>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', bar);
  // The store page is read again for each test, as it is the source of the combo's and payment
  // method's ids.
  store = (await owner('GET', '/delivery/publico/tamarindo')).body;
});

afterEach(() => app.close());

const skewer = demoId('produto', `${bar} Espeto de Carne`);

/** Two combos of a skewer and a beer, to be picked up. */
async function order(changes: object, headers = {}): Promise<string> {
  const combo = store.combos.find(({ nome }) => nome === 'Espeto com Chope');
  const payload = {
    empresa_slug: 'tamarindo',
    tipo_entrega: 'retirar',
    cliente_nome: 'Lia',
    cliente_telefone: '(19) 99001-0199',
    forma_pagamento_id: store.formas_pagamento.find(({ codigo }) => codigo === 'dinheiro')?.id,
    itens: [{ produto_combo_id: combo?.id, quantidade: 2, preco_unitario_centavos: 2100 }],
    total_centavos: 4200,
    ...changes,
  };
  // Two combos at 2100 make the total of 4200. Just the id is returned, so a refused order gives
  // undefined and shows up as a failure in the calls that follow.
  return (await app.inject({ method: 'POST', url: '/api/delivery/pedidos', headers, payload })).json().id;
}

const move = (id: string, novo_status: string) => owner('PATCH', `/delivery/pedidos/${id}/status`, { novo_status });

interface Unit {
  descricao: string;
  quantidade: number;
  status_preparo: string;
}

/**
 * Turns the dishes into short texts such as '2 Chope 300 ml: pendente', so that quantity, name,
 * state and sequence are compared at once.
 */
const dishesOf = async (id: string) => {
  const units: Unit[] = (await owner('GET', `/itens-preparo?delivery_pedido_id=${id}`)).body;
  return units.map(({ quantidade, descricao, status_preparo }) => `${quantidade} ${descricao}: ${status_preparo}`);
};

const sales = async () =>
  (await owner('GET', '/vendas/search?origem=delivery')).body.filter(
    (sale: { origemVenda: string }) => sale.origemVenda === 'delivery',
  );

/**
 * Stops one step short of 'entregue', because the tests differ in whether the register is open at
 * that point.
 */
async function bringToDoor(id: string) {
  await owner('POST', `/delivery/pedidos/${id}/aceitar`);
  await move(id, 'preparando');
  await move(id, 'saiu_entrega');
}

// A hand-over with the register closed has to leave nothing behind: the order is still
// 'saiu_entrega' and can be handed over later. The second hand-over is refused, so there is one
// new sale and the stock falls by 2, one skewer for each combo.
test('an order that is handed over is one sale, and needs an open register', async () => {
  const id = await order({ valor_troco_centavos: 5000 });
  const stock = async () => (await owner('GET', `/produtos/${skewer}`)).body.estoque;
  const [before, soldBefore] = [await stock(), (await sales()).length];
  await bringToDoor(id);
  expect(await move(id, 'entregue')).toMatchObject({ status: 409, body: { erro: 'CAIXA_FECHADO' } });
  expect((await owner('GET', `/delivery/pedidos/${id}`)).body.status).toBe('saiu_entrega');

  await owner('POST', '/caixa/abertura', { valor: 100 });
  expect((await move(id, 'entregue')).status).toBe(200);
  expect((await move(id, 'entregue')).status).toBe(409);
  expect(await stock()).toBe(before - 2);
  const [sale, ...others] = await sales();
  // The newest sale comes first; the rest must be as many as before, which rules out a second one.
  expect(others).toHaveLength(soldBefore);
  expect(sale).toMatchObject({ valorTotal: 42, formaPagamento: 'dinheiro', nomeConsumidor: 'Lia' });
});

// Goods of 4200 and a fee of 700 make 4900, and the coupon takes 10% of the goods, 420, which
// leaves 4480. The sale shows the same in reais: 42 + 7 - 4.20 = 44.80.
test("a sale's lines have the fee among them, and make its total less the discount", async () => {
  const delivered = { tipo_entrega: 'entrega', cliente_endereco: 'Rua das Acácias', endereco_numero: '45' };
  const id = await order({ ...delivered, endereco_cidade: 'Campinas', cupom: 'TAMARINDO10', total_centavos: 4480 });
  await owner('POST', '/caixa/abertura', { valor: 100 });
  await bringToDoor(id);
  await move(id, 'entregue');
  const [{ id: saleId }] = await sales();
  expect((await owner('GET', `/vendas/${saleId}`)).body).toMatchObject({
    valorTotal: 44.8,
    descontoGeralCentavos: 420,
    itens: [{ valorTotal: 42 }, { descricao: 'Taxa de entrega', valorTotal: 7 }],
  });
  const { topProductsPeriod } = (await owner('GET', '/dashboard/overview')).body;
  expect(topProductsPeriod.map(({ nome }: { nome: string }) => nome)).not.toContain('Taxa de entrega');
  // The coupon is for the goods: couriers may be paid by the fees.
  const today = todaySaoPaulo();
  const sold = (await owner('GET', `/dashboard/produtos-resultado?startDate=${today}&endDate=${today}`)).body;
  const fees = sold.find(({ nome }: { nome: string }) => nome === 'Taxa de entrega');
  // Had the discount been spread over the fee too, its revenue would be less than 7 for each
  // delivery.
  expect(fees.receita).toBe(7 * fees.quantidade);
});

// The customer logs in to the store, as the credit is that account's. After the hand-over the
// balance is down by 4200 once; a second charge at the sale would make it 8400. Cancelling the
// sale brings it back to where it began.
test('store credit pays once, and comes back with the sale or the refused order', async () => {
  const login = { telefone: '19 99001-0103', senha: 'demo1234' };
  const path = '/api/delivery/publico/tamarindo/auth';
  const { token, cliente } = (await app.inject({ method: 'POST', url: `${path}/login`, payload: login })).json();
  const credit = async () => (await owner('GET', `/clientes/${cliente.id}`)).body.saldo_credito_centavos;
  const before = await credit();
  const id = await order({ forma_pagamento_id: 'tolvarin_saldo' }, { authorization: `Bearer ${token}` });
  await owner('POST', '/caixa/abertura', { valor: 100 });
  await bringToDoor(id);
  await move(id, 'entregue');
  expect(await credit()).toBe(before - 4200);
  const [sale] = await sales();
  expect(sale).toMatchObject({ formaPagamento: 'pre_pago', clienteId: cliente.id });
  await owner('POST', `/vendas/${sale.id}/cancelar`, {
    motivo: 'O cliente devolveu tudo.',
    senha_proprietario: 'demo1234',
  });
  expect(await credit()).toBe(before);

  const refused = await order({ forma_pagamento_id: 'tolvarin_saldo' }, { authorization: `Bearer ${token}` });
  await owner('POST', `/delivery/pedidos/${refused}/recusar`, {});
  expect(await credit()).toBe(before);
  // The credit given back must not be counted among the register's cargasCredito.
  expect((await owner('GET', '/caixa/resumo')).body.cargasCredito).toBe(0);
});

// Before acceptance the kitchen has nothing. The two combos then become two skewers and two beers,
// and refusing the order after that leaves the dishes listed, but as cancelled.
test('the stations make what was accepted, a combo dish by dish, and nothing that was refused', async () => {
  const id = await order({});
  expect(await dishesOf(id)).toEqual([]);
  await owner('POST', `/delivery/pedidos/${id}/aceitar`);
  expect(await dishesOf(id)).toEqual(['2 Espeto de Carne: pendente', '2 Chope 300 ml: pendente']);
  await owner('POST', `/delivery/pedidos/${id}/recusar`, {});
  expect(await dishesOf(id)).toEqual(['2 Espeto de Carne: cancelado', '2 Chope 300 ml: cancelado']);
});

// The order is placed today for tomorrow, and tomorrow's list holds it alone. Today's list is
// checked by order number, which must fall from first to last.
test('a day has the orders placed on it and those scheduled for it, newest first', async () => {
  const tomorrow = addDays(todaySaoPaulo(), 1);
  const id = await order({ previsao_entrega: `${tomorrow}T20:00:00-03:00` });
  const listed = async (day: string): Promise<{ id: string; numero_pedido: number }[]> =>
    (await owner('GET', `/delivery/pedidos?data=${day}`)).body;
  expect((await listed(tomorrow)).map((pedido) => pedido.id)).toEqual([id]);
  const numbers = (await listed(todaySaoPaulo())).map(({ numero_pedido }) => numero_pedido);
  // The copy matters: sort works in place, and sorting the list itself would compare it with
  // itself.
  expect(numbers).toEqual([...numbers].sort((a, b) => b - a));
  expect(numbers.length).toBeGreaterThan(7);
});
