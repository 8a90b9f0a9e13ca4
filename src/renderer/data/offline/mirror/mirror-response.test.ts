/*
 * Sends requests through the app's own API client with canned server answers and checks what the
 * station's local tables and its stored product list hold afterwards. An axios adapter stands in
 * for the network, so the mirror is reached the same way as after a live answer. Rows are read as
 * soon as `exchange` resolves, so the tests count on the mirror having written by then; the
 * product list is polled where a sale changes it. Tests that need stock or credit seed the station
 * first, as the expected figures are differences from those seeds.
 */
import type { AxiosRequestConfig, InternalAxiosRequestConfig } from 'axios';
import { afterEach, beforeEach, expect } from 'vitest';
import { type OfflineStation, test } from '../../../../../testing/offline-station.ts';
import { saveReadModels } from '../../../../../testing/read-models.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import { productList, readReadModel } from '../read-models.ts';
import { mirrorResponseToLocalTables } from './mirror-response.ts';

// The client gets the mirror by connection, so it is attached before each test and detached after
// it. Without this the requests would succeed but leave the tables untouched.
beforeEach(() => connectClient({ mirrorResponseToLocalTables }));
afterEach(() => connectClient({ mirrorResponseToLocalTables: undefined }));

/**
 * This header makes the mirror treat an answer as a replay of work already done on this station. A
 * sale sent this way is kept, but its stock and credit aren't taken a second time.
 */
const replayed = { headers: { 'x-bypass-offline': '1' } };

/** Sends a request that the server answers like this. */
async function exchange(request: string, answer: unknown, config?: AxiosRequestConfig): Promise<void> {
  const [method, url] = request.split(' ');
  const adapter = async (sent: InternalAxiosRequestConfig) => {
    // A function is called only once the request is under way, so a test can change the session
    // between the question and its answer.
    const data = typeof answer === 'function' ? answer() : answer;
    // The config has to go back with the answer: the mirror reads the method, the path, the
    // request body, the company and the replay header from it.
    return { data, status: 200, statusText: 'OK', headers: {}, config: sent };
  };
  await apiClient.request({ method, url, adapter, ...config });
}

const coffee = { id: 'cafe', empresa_id: 'loja', nome: 'Café', estoque: 10, gera_preparo: true };

/**
 * The same product goes into the table and into the stored list, because a change must reach both.
 * Ana's 5000 centavos are the starting balance for the credit tests.
 */
async function stockProducts({ bridge, companyId, save }: OfflineStation): Promise<void> {
  await save({ produtos: [coffee], clientes: [{ id: 'ana', empresa_id: 'loja', saldo_credito_centavos: 5000 }] });
  await saveReadModels(bridge, companyId, { [productList]: { data: [coffee], total: 1 } });
}

async function listed({ bridge, companyId }: OfflineStation): Promise<unknown> {
  return readReadModel(bridge, companyId, productList);
}

// Stock starts at 10. Each sale takes 1.2 + 0.8 = 2, and the line marked `combo_item` takes
// nothing. Two live sales leave 6, and the replayed third changes neither stock nor credit. Only
// the PRE_PAGO payment draws on store credit, so 5000 - 2 × 1000 = 3000.
test('a sale takes stock and store credit once, also when sales come together or were made here', async ({
  station,
}) => {
  await stockProducts(station);
  const sale = (id: string) => ({
    venda: {
      id,
      numero_venda: 123,
      cliente_id: 'ana',
      itens: [
        { produto_id: 'cafe', quantidade: 1.2 },
        { produto_id: 'cafe', quantidade: 0.8 },
        { id: `${id}-combo`, produto_id: 'cafe', quantidade: 5, combo_item: true },
      ],
      pagamentos: [
        { id: `${id}-prazo`, metodo: 'prazo', valor_centavos: 3000 },
        { id: `${id}-credito`, metodo: 'PRE_PAGO', valor_centavos: 1000 },
      ],
    },
    nfce: { status: 'autorizada' },
  });
  // Both sales are sent at once on purpose. If their writes overlapped, each could start from a
  // stock of 10 and leave 8 instead of 6.
  await Promise.all([exchange('post /vendas', sale('v1')), exchange('post /vendas', sale('v2'))]);
  await exchange('post /vendas', sale('v3'), replayed);

  expect(await station.rows('produtos')).toMatchObject([{ estoque: 6 }]);
  // The stored list may follow a little after the tables, hence the polling.
  await expect.poll(() => listed(station)).toMatchObject({ data: [{ estoque: 6 }], total: 1 });
  expect(await station.rows('clientes')).toMatchObject([{ saldo_credito_centavos: 3000, saldo_credito: 30 }]);
  const movements = await station.rows('movimentos_estoque');
  // Four movements, not six or more: the combo lines write none, and neither does the replayed v3.
  expect(movements.map(({ quantidade, motivo }) => [Number(quantidade), motivo])).toEqual(
    [1.2, 0.8, 1.2, 0.8].map((quantity) => [quantity, 'Venda ID: 123']),
  );
  // The replayed sale is still stored with all three of its lines, combo line included; only its
  // effects on stock and credit are left out.
  expect(await station.rows('vendas')).toHaveLength(3);
  expect((await station.rows('itens_venda')).map(({ venda_id }) => venda_id)).toEqual(
    ['v1', 'v2', 'v3'].flatMap((id) => [id, id, id]),
  );
  const statuses = await station.rows('pagamento_status');
  // What is sold on account stays pending until it is paid, while a payment from store credit is
  // approved at once.
  expect(statuses.filter(({ pagamento_id }) => String(pagamento_id).startsWith('v1'))).toMatchObject([
    { pagamento_id: 'v1-prazo', status: 'pendente' },
    { pagamento_id: 'v1-credito', status: 'aprovado' },
  ]);
});

// The cart's `offline_id` stands only in the request, so the mirror has to store it with the sale.
// It is what ties a cart that comes back to a sale the server has already taken.
test('a paid sale whose cart comes back after a power cut is found without a connection', async ({ station }) => {
  const itens = [{ id: 'i1', produto_id: 'cafe', quantidade: 2, total_centavos: 4000 }];
  const pagamentos = [{ id: 'p1', metodo: 'pix', valor_centavos: 4000 }];
  const venda = { id: 'v1', numero_venda: 31, total_centavos: 4000, itens, pagamentos };
  await exchange('post /vendas', { venda }, { data: { offline_id: 'carrinho' } });

  // Same `offline_id`, but other items and another payment. The bridge must answer with the stored
  // sale v1 and queue nothing, or the cart would be sold twice.
  const nextCustomer = {
    offline_id: 'carrinho',
    items: [{ produto_id: 'pao', quantidade: 1, total_centavos: 100 }],
    pagamentos: [{ metodo: 'dinheiro', valor_centavos: 100 }],
  };
  const order = { userId: 'dono', companyId: station.companyId, payload: nextCustomer };
  const found = await station.bridge.criarVendaOffline(order);
  expect(found.venda).toMatchObject({ ...venda, numero_venda: '31', offline: false });
  expect(await station.queued()).toEqual([]);
});

test('an answer belongs to the company for which it was asked', async ({ station }) => {
  // The company changes while the answer is on its way. Rui still belongs to `loja`, because the
  // mirror goes by the company header of the request and not by the session as it is when the
  // answer arrives.
  await exchange('post /clientes', () => {
    localStorage.setItem('companyId', 'filial');
    return { id: 'rui', nome: 'Rui' };
  });
  await exchange('post /clientes', { id: 'bia', nome: 'Bia' });
  expect(await station.rows('clientes')).toMatchObject([
    { id: 'rui', empresa_id: 'loja' },
    { id: 'bia', empresa_id: 'filial' },
  ]);
});

test('the product list follows what is created, repriced and deleted', async ({ station }) => {
  await stockProducts(station);
  await exchange('post /produtos', { id: 'pao', nome: 'Pão', preco: 1 });
  expect(await listed(station)).toMatchObject({ data: [{ id: 'pao' }, { id: 'cafe' }] });

  // `novo` is priced by the server but unknown on this station. A price alone doesn't make a
  // product, so it must not turn up in the list.
  const produtos = [
    { ...coffee, preco: 7 },
    { id: 'novo', preco: 3 },
  ];
  await exchange('post /produtos/precos-em-lote', { alteracao_id: 'a1', produtos });
  expect(await listed(station)).toMatchObject({ data: [{ id: 'pao' }, { id: 'cafe', preco: 7 }] });

  await exchange('delete /produtos/pao', { mensagem: 'Produto excluído' });
  expect(await listed(station)).toMatchObject({ data: [{ id: 'cafe' }], total: 1 });
  // A deleted product leaves the list, but its row stays in the table, marked as deleted.
  expect(await station.rows('produtos')).toContainEqual(expect.objectContaining({ id: 'pao', excluido: 1 }));
});

test.for([
  { name: 'adds what was paid', answer: { id: 'ana' }, balance: 7500, movements: 1 },
  {
    name: 'takes the balance of the server',
    answer: { id: 'ana', saldo_credito_centavos: 9000 },
    balance: 9000,
    movements: 1,
  },
  { name: 'leaves alone what was loaded here', answer: { id: 'ana' }, config: replayed, balance: 5000, movements: 0 },
  {
    name: 'takes only the balance for what was loaded here',
    answer: { id: 'ana', saldo_credito_centavos: 9000 },
    config: replayed,
    balance: 9000,
    movements: 0,
  },
])('store credit: $name', async ({ answer, config, balance, movements }, { station }) => {
  // The balance starts at 5000 and 25.00 is loaded, which gives 7500 when the server names no
  // balance. A balance that it does name wins, even for a replay, but a replay writes no second
  // movement.
  await stockProducts(station);
  const data = { amount: '25.00', paymentMethod: 'pix' };
  await exchange('post /clientes/ana/credit', answer, { data, ...config });
  expect(await station.rows('clientes')).toMatchObject([{ saldo_credito_centavos: balance }]);
  const written = await station.rows('movimentos_credito_cliente');
  expect(written.map(({ tipo, valor_centavos }) => [tipo, valor_centavos])).toEqual(
    Array(movements).fill(['recarga', 2500]),
  );
});

test('withdrawn credit can no longer be spent here', async ({ station }) => {
  await stockProducts(station);
  // 5000 - 2000 = 3000. The movement keeps a positive amount; its `tipo` tells that the money went
  // out.
  await exchange('post /clientes/ana/credit/debit', { id: 'ana' }, { data: { amount: '20.00', paymentMethod: 'pix' } });
  expect(await station.rows('clientes')).toMatchObject([{ saldo_credito_centavos: 3000 }]);
  expect(await station.rows('movimentos_credito_cliente')).toMatchObject([{ tipo: 'retirada', valor_centavos: 2000 }]);
});

test('a register that is known here keeps what its status leaves out', async ({ station }) => {
  // The status gives the opening time only to the minute and names no employee. For the known a1
  // the stored seconds and `leo` must survive.
  const criado_em = '2025-03-05T11:30:07.250Z';
  await station.save({ movimentos_caixa: [{ id: 'a1', empresa_id: 'loja', criado_em, colaborador_id: 'leo' }] });
  const status = (id: string) => ({ ultimoCaixa: { id, tipo: 'abertura', valor: 50, criadoEm: '05/03/2025 08:30' } });
  await exchange('get /caixa/status', status('a1'));
  await exchange('get /caixa/status', status('a2'));
  expect(await station.rows('movimentos_caixa')).toMatchObject([
    { id: 'a1', tipo: 'abertura', criado_em, colaborador_id: 'leo' },
    { id: 'a2', criado_em: new Date(2025, 2, 5, 8, 30).toISOString(), colaborador_id: null, usuario_id: 'dono' },
  ]);
});

const comanda = { id: 'c1', empresa_id: 'loja', numero: '7', status: 'aberta', mesa_id: 'm1' };

test('a comanda is followed from its opening to the sale', async ({ station }) => {
  await stockProducts(station);
  await station.save({ mesas: ['m1', 'm2'].map((id) => ({ id, empresa_id: 'loja', numero: id, status: 'livre' })) });
  const tables = async () => (await station.rows('mesas')).map(({ status }) => status);
  const opened = { ...comanda, cartao_comanda_id: 'k1' };
  // The answer names only the card's id; its barcode comes from the request.
  await exchange('post /comandas', opened, { data: { cartao_codigo: '0042' } });
  expect(await station.rows('cartoes_comanda')).toMatchObject([{ id: 'k1', codigo_barras: '0042', ativo: 1 }]);
  expect(await tables()).toEqual(['ocupada', 'livre']);

  const item = { comanda_id: 'c1', produto_id: 'cafe', quantidade: 2, status: 'pendente', total_centavos: 4000 };
  const itens = [
    { ...item, id: 'i1', observacoes: 'quente', componentes: [{ nome: 'leite' }, { nome: 'canela' }] },
    { ...item, id: 'i2' },
  ];
  // Two items of quantity 2 give four preparation units, one per piece. The note and the chosen
  // components are joined into one text, and an item with neither gets null.
  await exchange('post /comandas/c1/itens/lote', { lote_pedido_id: 'l1', itens });
  const units = await station.rows('itens_preparo');
  expect(units.map(({ observacoes }) => observacoes)).toEqual([
    ...Array(2).fill('quente | +leite, +canela'),
    null,
    null,
  ]);
  await exchange('delete /comandas/c1/itens/i2', { mensagem: 'ok' }, { data: { motivo_cancelamento: 'engano' } });
  // i9 was never stored, so cancelling it must change nothing. Cancelling i2 brings the comanda
  // from 8000 centavos and 4 pieces down to 4000 and 2.
  await exchange('delete /comandas/c1/itens/i9', { mensagem: 'ok' });
  expect(await station.rows('comandas')).toMatchObject([{ total_centavos: 4000, total_itens: 2 }]);

  await exchange('put /comandas/c1/trocar-mesa', { mensagem: 'ok' }, { data: { nova_mesa_id: 'm2' } });
  expect(await tables()).toEqual(['livre', 'ocupada']);

  const closed = {
    ...comanda,
    mesa_id: 'm2',
    status: 'fechada',
    itens: [itens[0], { ...itens[1], status: 'cancelado' }],
  };
  const pagamentos = [
    { metodo: 'dinheiro', valor_centavos: 1000, recebido_centavos: 1000 },
    { metodo: 'prazo', valor_centavos: 3000, recebido_centavos: 3000 },
  ];
  const answer = { comanda: closed, venda: { id: 'v1', numero_venda: 8 } };
  // The answer's sale has neither items nor payments: the items come from the comanda and the
  // payments from the request.
  await exchange('post /comandas/c1/fechar', answer, { data: { pagamentos }, ...replayed });
  expect(await tables()).toEqual(['livre', 'livre']);
  // A payment on account has brought in no money yet, so 0 is kept as received although the
  // request says 3000.
  expect(await station.rows('usuario_pagamentos_venda')).toMatchObject([
    { venda_id: 'v1', recebido_centavos: 1000 },
    { venda_id: 'v1', recebido_centavos: 0 },
  ]);
  expect(await station.rows('pagamento_status')).toMatchObject([{ status: 'aprovado' }, { status: 'pendente' }]);
  // The cancelled i2 is neither sold nor taken from stock: only i1 counts, and 10 - 2 leaves 8.
  // The stock is taken although this closing is sent as a replay.
  expect(await station.rows('itens_venda')).toMatchObject([{ venda_id: 'v1', total_centavos: 4000 }]);
  expect(await station.rows('produtos')).toMatchObject([{ estoque: 8 }]);
  await expect.poll(() => listed(station)).toMatchObject({ data: [{ estoque: 8 }] });
});

test('a table is free again when another station has closed or cancelled its comanda', async ({ station }) => {
  await station.save({ mesas: [{ id: 'm1', empresa_id: 'loja', numero: '1', status: 'livre' }] });
  const table = async () => (await station.rows('mesas'))[0]?.status;
  await exchange('get /comandas/c1', comanda);
  expect(await table()).toBe('ocupada');
  await exchange('get /comandas/c1', { ...comanda, status: 'fechada' });
  expect(await table()).toBe('livre');
});

test("a customer's addresses are those that the last change answered", async ({ station }) => {
  const home = { id: 'e1', endereco: 'Rua A', principal: true };
  await exchange('post /clientes/ana/enderecos', { enderecos: [home, { id: 'e2', endereco: 'Rua B' }] });
  // The answer is the customer's whole list, so an address missing from it is marked as deleted
  // rather than removed.
  await exchange('delete /clientes/ana/enderecos/e2', { enderecos: [home] });
  expect(await station.rows('clientes_enderecos')).toMatchObject([
    { id: 'e1', cliente_id: 'ana', excluido: 0 },
    { id: 'e2', cliente_id: 'ana', excluido: 1 },
  ]);
});

test('reading a comanda does not undo what the server has not heard of yet', async ({ station }) => {
  await station.save({ comandas: [{ ...comanda, status: 'fechada' }] });
  const closing = { tipo: 'comanda_fechar', referenciaTabela: 'comandas', referenciaId: 'c1', payload: {} };
  // The queued closing is what protects c1: the server still calls it open because it hasn't been
  // told. c2 has nothing queued, so its answer is stored as it comes.
  await station.bridge.queueOfflineSyncItem({ ...closing, usuario_id: 'dono', empresa_id: 'loja' });
  await exchange('get /comandas/c1', comanda);
  await exchange('get /comandas/c2', { ...comanda, id: 'c2' });
  // This path also fits the form of a single comanda. The settings must not end up as a row in
  // `comandas`.
  await exchange('get /comandas/configuracoes', { id: 'regras', habilitar_couvert: true });
  expect(await station.rows('comandas')).toMatchObject([
    { id: 'c1', status: 'fechada' },
    { id: 'c2', status: 'aberta' },
  ]);
});
