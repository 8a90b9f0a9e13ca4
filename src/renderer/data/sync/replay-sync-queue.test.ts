import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { beforeEach, expect, onTestFinished, vi } from 'vitest';
import { type OfflineStation, test } from '../../../../testing/offline-station.ts';
import { apiClient } from '../api-client.ts';
import { markBackendOnline, recordHealthResult } from '../backend-status.ts';
import { noteServerTime } from '../server-clock.ts';
import { type ChargedTotal, listUncheckedSales, markSaleChecked, subscribeChargedTotals } from './charged-totals.ts';
import { type LateOrder, listLateOrders, subscribeLateOrders } from './late-orders.ts';
import { type OverdrawnCredit, subscribeOverdrawnCredit } from './overdrawn-credit.ts';
import { replayOtherCompanies } from './replay-other-companies.ts';
import { replaySyncQueue } from './replay-sync-queue.ts';
import { lastWarmUpKey, writeConfigLocal } from './sync-markers.ts';

/** What the server answers, by method and path; {} to everything else. */
let answers: Record<string, { status?: number; data?: unknown }>;
let requests: { request: string; body: Record<string, unknown> }[];

beforeEach(() => {
  answers = {};
  requests = [];
  apiClient.defaults.adapter = async (config) => answer(config);
});

test('an order goes in one request, what was printed goes first, and each change with its id and time', async ({
  station,
}) => {
  localStorage.setItem('token', 'online');
  const line = (id: string, comandaId: string) => ({ id, offline_id: id, comandaId, lote_pedido_id: 'lote-1' });
  for (const id of ['cafe', 'pao']) await queue(station, 'comanda_item_adicionar', id, line(id, 'mesa 4'));
  await queue(station, 'comanda_item_adicionar', 'suco', line('suco', 'mesa-5'));
  await queue(station, 'comanda_item_editar', 'suco', { comandaId: 'mesa-5', itemId: 'suco', quantidade: 2 });
  await queue(station, 'cliente_excluir', 'ana', { id: 'ana' }, { criado_por: 'bia' });
  await queue(station, 'preparo_impressao_historico_criar', 'via', {
    id: 'via',
    offline_id: 'via',
    empresa_id: 'loja',
  });

  expect(await replaySyncQueue()).toEqual({ processed: 6, synced: 6, failed: 0 });
  const criado_em_offline = expect.stringMatching(/^\d{4}-.*Z$/);
  expect(requests).toEqual([
    {
      request: 'post /itens-preparo/impressao-documentos/historico',
      body: { id: 'via', offline_id: 'via', criado_em_offline },
    },
    {
      request: 'post /comandas/mesa%204/itens/lote',
      body: {
        lote_pedido_id: 'lote-1',
        itens: [
          { id: 'cafe', offline_id: 'cafe' },
          { id: 'pao', offline_id: 'pao' },
        ],
        criado_em_offline,
      },
    },
    {
      request: 'post /comandas/mesa-5/itens',
      body: { id: 'suco', offline_id: 'suco', lote_pedido_id: 'lote-1', criado_em_offline },
    },
    { request: 'put /comandas/mesa-5/itens/suco', body: { quantidade: 2, criado_em_offline } },
    { request: 'delete /clientes/ana', body: { id: 'ana', criado_por_offline: 'bia' } },
  ]);
  expect(await replaySyncQueue()).toEqual({ processed: 0, synced: 0, failed: 0 });
});

test('what a wrong clock dates years back or ahead counts just before the next change, or before it is sent', async ({
  station,
}) => {
  localStorage.setItem('token', 'online');
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T15:00:00Z') });
  onTestFinished(() => void vi.useRealTimers());
  await queue(station, 'caixa_entrada', 'm1', { valor: 50 });
  vi.setSystemTime('2003-01-03T05:25:00Z');
  await queue(station, 'caixa_saida', 'm2', { valor: 10 });
  vi.setSystemTime('2026-03-13T15:00:00Z');
  await queue(station, 'caixa_fechamento', 'm3', { valor: 40 });
  await queue(station, 'caixa_abertura', 'm4', { valor: 50 });
  vi.setSystemTime('2026-03-10T18:30:00Z');
  await queue(station, 'caixa_entrada', 'm5', { valor: 20 });
  vi.setSystemTime('2003-01-03T05:25:00Z');
  await queue(station, 'comanda_criar', 'mesa-4', { id: 'mesa-4' });
  vi.setSystemTime('2026-03-10T19:00:00Z');

  answers = { 'post /caixa/saida': { status: 409 } };
  await replaySyncQueue();
  expect(requests.map(({ request, body }) => [request, body.criado_em_offline])).toEqual([
    ['post /caixa/entrada', '2026-03-10T15:00:00.000Z'],
    ['post /caixa/saida', '2026-03-10T18:29:59.997Z'],
    ['post /caixa/fechamento', '2026-03-10T18:29:59.998Z'],
    ['post /caixa/abertura', '2026-03-10T18:29:59.999Z'],
    ['post /caixa/entrada', '2026-03-10T18:30:00.000Z'],
    ['post /comandas', '2026-03-10T18:59:59.999Z'],
  ]);

  requests = [];
  vi.setSystemTime('2003-01-03T05:25:00Z');
  for (let sale = 1; sale <= 101; sale++) await queue(station, 'venda_criar', `v${sale}`, {});
  vi.setSystemTime('2026-03-10T20:00:00Z');
  await queue(station, 'caixa_fechamento', 'm6', { valor: 40 });
  vi.setSystemTime('2026-03-10T21:00:00Z');
  await replaySyncQueue();
  const times = requests.map(({ body }) => body.criado_em_offline);
  expect(times[0], 'what was refused counts in its shift').toBe('2026-03-10T18:29:59.997Z');
  expect(times.at(-1), 'one run leaves the closing to the next').toBe('2026-03-10T19:59:59.998Z');
});

test('what a clock dates an hour back goes with the time of the server', async ({ station }) => {
  localStorage.setItem('token', 'online');
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T15:00:00Z') });
  onTestFinished(() => {
    vi.useRealTimers();
    noteServerTime(new Date().toUTCString());
  });
  await writeConfigLocal(lastWarmUpKey('loja'), '2026-03-10T15:00:00Z');
  await queue(station, 'caixa_entrada', 'm1', { valor: 50 });
  vi.setSystemTime('2026-03-10T14:30:00Z');
  await queue(station, 'caixa_saida', 'm2', { valor: 10 });
  noteServerTime('Tue, 10 Mar 2026 15:30:00 GMT');
  noteServerTime('Tue, 10 Mar 2026 15:30:02 GMT');
  noteServerTime(null);
  await replaySyncQueue();
  expect(requests.map(({ body }) => body.criado_em_offline)).toEqual([
    '2026-03-10T15:00:00.000Z',
    '2026-03-10T15:30:00.000Z',
  ]);
});

test("a station's new printer leaves the others as they were set meanwhile", async ({ station }) => {
  localStorage.setItem('token', 'online');
  await queue(station, 'empresa_impressao_editar', 'loja', { device_id: 'caixa 1', impressora_etiqueta_nome: 'Argox' });
  const comanda = { impressora_nome: '', modo_conexao: 'rede', host: '10.0.0.10', porta: 9100 };
  answers = { 'get /empresa/impressao?device_id=caixa%201': { data: { comanda, balcao: { host: null }, meta: {} } } };
  await replaySyncQueue();
  const { body } = requests.find(({ request }) => request === 'patch /empresa/impressao') ?? {};
  expect(body).toMatchObject({ impressora_etiqueta_nome: 'Argox', impressora_comanda_host: '10.0.0.10' });
  expect(body).not.toHaveProperty('host');
});

test('what was made here is found under the id that the server gave it, and its local copy goes', async ({
  station,
}) => {
  localStorage.setItem('token', 'online');
  await station.save({
    vendas: [{ id: 'v1' }, { id: 'v2' }],
    movimentos_caixa: [{ id: 'c1' }],
    movimentos_credito_cliente: [{ id: 'r1' }],
  });
  await queue(station, 'caixa_abertura', 'c1', { id: 'c1', offline_id: 'c1', valor: 50 });
  await queue(station, 'caixa_continuar', 'c1', { id: 'c1' });
  await queue(station, 'orcamento_criar', 'o1', { id: 'o1', offline_id: 'o1' });
  await queue(station, 'venda_criar', 'v1', { offline_id: 'v1', orcamento_id: 'o1' });
  await queue(station, 'orcamento_status_atualizar', 'o1', { id: 'o1', status: 'finalizado', sem_converter: true });
  await queue(station, 'comanda_fechar', 'mesa-4', { offline_id: 'v2', comandaId: 'mesa-4', pagamentos: [] });
  await queue(station, 'venda_abater', 'v2', { vendaId: 'v2', offline_id: 'p1', valor_centavos: 500 });
  await queue(station, 'cliente_credito_carregar', 'r1', { clienteId: 'ana', offline_id: 'r1', amount: '25.00' });
  answers = {
    'post /caixa/abertura': { data: { id: 71 } },
    'post /orcamentos': { data: { id: 72 } },
    'post /vendas': { data: { venda: { id: '73' } } },
    'post /comandas/mesa-4/fechar': { data: { comanda: { id: 'mesa-4' }, venda: { id: 'v2' } } },
  };

  expect(await replaySyncQueue()).toMatchObject({ synced: 8 });
  expect(requests).toMatchObject([
    { body: { valor: 50, offline_id: 'c1' } },
    { request: 'patch /caixa/continuar/71' },
    { request: 'post /orcamentos', body: { offline_id: 'o1' } },
    { request: 'post /vendas', body: { orcamento_id: '72' } },
    { request: 'patch /orcamentos/72/status', body: { status: 'finalizado', sem_converter: true } },
    { request: 'post /comandas/mesa-4/fechar', body: { offline_id: 'v2', pagamentos: [] } },
    { request: 'get /vendas/v2' },
    { request: 'post /vendas/v2/abatimento', body: { offline_id: 'p1', valor_centavos: 500 } },
    { request: 'post /clientes/ana/credit', body: { offline_id: 'r1', amount: '25.00' } },
  ]);
  expect(await station.rows('vendas')).toMatchObject([{ id: 'v2' }, { id: '73' }]);
  expect(await station.rows('movimentos_caixa')).toMatchObject([{ id: '71' }]);
  // The answer to a top-up holds no movement, so the station's stays until the warm-up.
  expect(await station.rows('movimentos_credito_cliente')).toMatchObject([{ id: 'r1' }]);
});

test('a sale whose replay is cut off before the queue hears of it is owed once', async ({ station }) => {
  localStorage.setItem('token', 'online');
  const debt = { metodo: 'prazo', valor_centavos: 5000 };
  await station.save({
    vendas: [{ id: 'v1', offline: true, offline_id: 'v1', cliente_id: 'ana' }],
    usuario_pagamentos_venda: [{ ...debt, id: 'p1', venda_id: 'v1' }],
    pagamento_status: [{ id: 's1', pagamento_id: 'p1', status: 'pendente' }],
  });
  await queue(station, 'venda_criar', 'v1', { offline_id: 'v1' });
  answers = {
    'post /vendas': { data: { venda: { id: '73', cliente_id: 'ana', pagamentos: [{ ...debt, id: '80' }] } } },
  };
  vi.spyOn(station.bridge, 'markOfflineSyncSuccess').mockRejectedValueOnce(new Error('caiu'));

  await replaySyncQueue();
  expect(await station.rows('usuario_pagamentos_venda')).toMatchObject([{ id: '80', venda_id: '73' }]);
  await replaySyncQueue();
  expect(await station.rows('vendas')).toMatchObject([{ id: '73' }]);
  expect(await station.rows('pagamento_status')).toMatchObject([{ pagamento_id: '80', status: 'pendente' }]);
  expect(await replaySyncQueue()).toMatchObject({ processed: 0 });
});

test.for([
  ['post /caixa/abertura', ['post /caixa/abertura']],
  ['post /vendas', ['post /caixa/abertura', 'post /vendas', 'post /caixa/saida']],
] as const)('a shift keeps its sales when %s meets a gateway error', async ([failing, sent], { station }) => {
  localStorage.setItem('token', 'online');
  for (const tipo of ['caixa_abertura', 'venda_criar', 'caixa_saida', 'caixa_fechamento']) {
    await queue(station, tipo, tipo, { offline_id: tipo });
  }
  answers = { [failing]: { status: 502 } };
  await replaySyncQueue();
  expect(requests.map(({ request }) => request)).toEqual(sent);
});

test('a failure holds back what builds on it, and nothing else', async ({ station }) => {
  localStorage.setItem('token', 'online');
  await queue(station, 'comanda_item_adicionar', 'cafe', { id: 'cafe', comandaId: 'mesa-4' });
  await queue(station, 'comanda_fechar', 'mesa-4', { comandaId: 'mesa-4' });
  await queue(station, 'cliente_criar', 'ana', { id: 'ana' });
  await queue(station, 'cliente_excluir', 'ana', { id: 'ana' });
  await queue(station, 'cliente_excluir', 'rui', { id: 'rui' });
  answers = {
    'post /comandas/mesa-4/itens': { status: 503 },
    'post /clientes': { status: 400, data: { mensagem: 'Recusado', detalhe: 'CPF inválido' } },
    'delete /clientes/ana': { status: 404 },
    'delete /clientes/rui': { status: 404 },
  };

  expect(await replaySyncQueue()).toEqual({ processed: 5, synced: 1, failed: 3 });
  expect(await station.rows('sincronizador_dados_offline')).toMatchObject([
    { referencia_id: 'cafe', status: 'erro' },
    { referencia_id: 'mesa-4', status: 'pendente' },
    { referencia_id: 'ana', status: 'erro', ultimo_erro: 'CPF inválido' },
    { referencia_id: 'ana', status: 'erro' },
    { referencia_id: 'rui', status: 'sincronizado' },
  ]);

  answers = {};
  requests = [];
  expect(await replaySyncQueue()).toEqual({ processed: 4, synced: 4, failed: 0 });
  expect(requests.map(({ request }) => request)).toEqual([
    'post /comandas/mesa-4/itens',
    'post /comandas/mesa-4/fechar',
    'post /clientes',
    'delete /clientes/ana',
  ]);
});

test('a run ends with the company it began in; the next company has a run of its own', async ({ station }) => {
  localStorage.setItem('token', 'online');
  await queue(station, 'cliente_criar', 'ana', { id: 'ana' });
  await queue(station, 'cliente_criar', 'rui', { id: 'rui' });
  const first = replaySyncQueue();
  expect(replaySyncQueue()).toBe(first);
  apiClient.defaults.adapter = async (config) => {
    localStorage.setItem('companyId', 'filial');
    return answer(config);
  };
  await expect.poll(() => requests.length).toBe(1);

  expect(await replaySyncQueue()).toEqual({ processed: 0, synced: 0, failed: 0 });
  expect(await first).toEqual({ processed: 2, synced: 1, failed: 0 });
  expect(await station.rows('sincronizador_dados_offline')).toMatchObject([
    { status: 'sincronizado' },
    { status: 'pendente', tentativas: 0 },
  ]);
});

test('each other company that the login may use gets its changes, whatever fails elsewhere', async ({ station }) => {
  localStorage.setItem('token', 'online');
  await station.save({ empresa: [{ id: 'alheia', nome: 'Bar da Praça' }] });
  await queue(station, 'cliente_criar', 'ana', { id: 'ana' }, { empresa_id: 'filial-1' });
  for (const id of ['rui', 'bia']) await queue(station, 'cliente_criar', id, { id }, { empresa_id: 'filial-2' });
  await queue(station, 'cliente_criar', 'eva', { id: 'eva' }, { empresa_id: 'alheia' });
  const heard: string[] = [];
  answers = { 'get /empresa': { data: [{ id: 'loja' }, { id: 'filial-1' }, { id: 'filial-2' }] } };
  apiClient.defaults.adapter = async (config) => {
    const companyId = config.headers.get('x-company-id');
    heard.push(`${config.method} ${config.url} ${companyId}`);
    if (companyId === 'filial-1') throw new AxiosError('Network Error', 'ERR_NETWORK', config);
    return answer(config);
  };

  await replayOtherCompanies();
  expect(heard.toSorted()).toEqual([
    'get /empresa loja',
    'post /clientes filial-1',
    'post /clientes filial-2',
    'post /clientes filial-2',
  ]);
  expect(await station.bridge.countUnsentByCompany({ tipos: ['cliente_criar'] })).toEqual([
    { companyId: 'filial-1', companyName: '', count: 1 },
    { companyId: 'alheia', companyName: 'Bar da Praça', count: 1 },
  ]);
});

test('a change on its way to a slow server keeps its own time-out', async ({ station }) => {
  localStorage.setItem('token', 'online');
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => {
    markBackendOnline();
    vi.useRealTimers();
  });
  await queue(station, 'cliente_criar', 'ana', { id: 'ana' });
  apiClient.defaults.adapter = async (config) => {
    recordHealthResult(false);
    recordHealthResult(false);
    vi.advanceTimersByTime(60_000);
    if (config.signal?.aborted) throw new Error('Abortado');
    return answer(config);
  };
  expect(await replaySyncQueue()).toEqual({ processed: 1, synced: 1, failed: 0 });
});

test('who was charged another total than the server has for the comanda, or for what others have closed, is known', async ({
  station,
}) => {
  localStorage.setItem('token', 'online');
  await station.save({
    vendas: [
      { id: 'v1', total_centavos: 4900 },
      { id: 'v2', total_centavos: 4900 },
      { id: 'v3', total_centavos: 4900 },
      { id: 'v4', total_centavos: 4900 },
      { id: 'v5', total_centavos: 4900 },
      { id: 'v6', total_centavos: 4900 },
      { id: 'v7', total_centavos: 4900 },
      { id: 'v8', total_centavos: 4900 },
    ],
  });
  const heard: ChargedTotal[] = [];
  const stop = subscribeChargedTotals((sale) => heard.push(sale));
  for (const [id, total_centavos, elsewhere, paid = [{ valor_centavos: total_centavos }]] of [
    ['v1', 14_700, {}, [{ valor_centavos: 9700 }, { metodo: 'prazo', valor_centavos: 5000 }]],
    ['v2', 4900, {}],
    ['v3', 4900, { ja_fechada: true }],
    ['v4', 4900, { estava_cancelada: true }],
    ['v5', 4900, {}, [{ valor_centavos: 4900 }, { valor_centavos: 2000 }]],
    ['v6', 4900, { comanda_seguinte: { numero: '0042', total_centavos: 1600 } }],
  ] as const) {
    await queue(station, 'comanda_fechar', id, { offline_id: id, comandaId: id, pagamentos: [] });
    const pagamentos = paid.map((payment, index) => ({ id: `${id}-${index}`, ...payment }));
    const venda = { id: `s${id}`, numero_venda: 31, total_centavos, pagamentos };
    answers[`post /comandas/${id}/fechar`] = { data: { venda, ...elsewhere } };
  }
  await queue(station, 'venda_criar', 'v7', { offline_id: 'v7', orcamento_id: 'q1' });
  await queue(station, 'venda_criar', 'v8', { offline_id: 'v8' });
  answers['post /vendas'] = { data: { venda: { numero_venda: 31, total_centavos: 4900, orcamento_id: null } } };

  await replaySyncQueue();
  const usual = { chargedCentavos: 4900, serverCentavos: 4900, isClosedElsewhere: false, wasCancelled: false };
  expect(heard).toEqual(
    [
      { serverCentavos: 14_700, openCentavos: 5000 },
      { isClosedElsewhere: true },
      { wasCancelled: true },
      { excessCentavos: 2000 },
      { next: { numero: '0042', totalCentavos: 1600 } },
      { isWithoutQuote: true },
    ].map((news) => expect.objectContaining({ numeroVenda: '31', excessCentavos: 0, ...usual, ...news })),
  );
  stop();

  expect(await listUncheckedSales(), 'they are kept until somebody has checked them').toEqual(heard);
  await markSaleChecked('v4');
  expect((await listUncheckedSales()).map(({ id }) => id)).toEqual(['v1', 'v3', 'v5', 'v6', 'v7']);
});

test('an order that came too late for its comanda is told with the one that it is open on', async ({ station }) => {
  localStorage.setItem('token', 'online');
  await station.save({ comandas: ['c1', 'c2', 'c3', 'c4', 'c5', 'c6'].map((id) => ({ id, numero: `da ${id}` })) });
  const heard: LateOrder[] = [];
  onTestFinished(subscribeLateOrders((order) => heard.push(order)));
  const open = (id: string, total_centavos: number) => ({ comanda: { id, numero: `00${id}`, total_centavos } });
  const answered: [string, object][] = [
    ['c1', open('47', 1000)],
    ['c1', open('47', 2280)],
    ['c2', open('c2', 500)],
    ['c3', { comanda: '48' }],
    ['c4', {}],
    ['c5', open('49', 900)],
  ];
  apiClient.defaults.adapter = async (config) => {
    const line = answered.find(([comandaId]) => config.url === `/comandas/${comandaId}/itens`);
    if (line) answers[`post ${config.url}`] = { data: answered.splice(answered.indexOf(line), 1)[0]?.[1] };
    return answer(config);
  };
  for (const [comandaId] of [...answered]) await queue(station, 'comanda_item_adicionar', comandaId, { comandaId });
  for (const id of ['suco', 'pao']) {
    await queue(station, 'comanda_item_adicionar', id, { comandaId: 'c6', lote_pedido_id: 'lote-1' });
  }
  answers['post /comandas/c6/itens/lote'] = { data: { itens: [open('50', 700), open('50', 1200)] } };
  await queue(station, 'comanda_fechar', 'c5', { comandaId: 'c5', pagamentos: [] });

  await replaySyncQueue();
  const told = (id: string, totalCentavos: number, numeroFechada: string) =>
    expect.objectContaining({ id, numero: `00${id}`, totalCentavos, numeroFechada });
  expect(heard).toEqual([told('47', 1000, 'da c1'), told('47', 2280, 'da c1'), told('50', 1200, 'da c6')]);
  expect(await listLateOrders()).toEqual(heard.slice(1));
});

test('who has spent more credit than there was, here and elsewhere, is known', async ({ station }) => {
  localStorage.setItem('token', 'online');
  for (const id of ['ana', 'bia']) {
    const pagamentos = [{ metodo: 'pre_pago', valor_centavos: 2000 }];
    await queue(station, 'venda_criar', `v-${id}`, { offline_id: `v-${id}`, cliente_id: id, pagamentos });
  }
  await queue(station, 'venda_abater', 'd1', { vendaId: 'd1', cliente_id: 'caio', metodo: 'pre_pago' });
  answers['get /clientes/ana'] = { data: { nome: 'Ana', saldo_credito_centavos: -500 } };
  answers['get /clientes/caio'] = { data: { nome: 'Caio', saldo_credito_centavos: -100 } };
  const heard: OverdrawnCredit[] = [];
  const stop = subscribeOverdrawnCredit((credit) => heard.push(credit));
  await replaySyncQueue();
  await expect.poll(() => requests.map(({ request }) => request)).toContain('get /clientes/bia');
  await expect.poll(() => heard).toHaveLength(2);
  expect(heard).toEqual([
    { nome: 'Ana', missingCentavos: 500 },
    { nome: 'Caio', missingCentavos: 100 },
  ]);
  stop();
});

async function queue(
  station: OfflineStation,
  tipo: string,
  referenciaId: string,
  payload: object,
  more: { criado_por?: string; empresa_id?: string } = {},
): Promise<void> {
  const referenciaTabela = tipo === 'cliente_credito_carregar' ? 'movimentos_credito_cliente' : 'registros';
  const owner = { usuario_id: 'dono', empresa_id: station.companyId };
  await station.bridge.queueOfflineSyncItem({ tipo, referenciaTabela, referenciaId, payload, ...owner, ...more });
}

function answer(config: InternalAxiosRequestConfig): AxiosResponse {
  const request = `${config.method} ${config.url}`;
  requests.push({ request, body: config.data && JSON.parse(config.data) });
  const { status = 200, data = {} } = answers[request] ?? {};
  const response = { status, statusText: '', headers: {}, config, data };
  if (!config.validateStatus?.(status)) throw new AxiosError(`Status ${status}`, undefined, config, null, response);
  return response;
}
