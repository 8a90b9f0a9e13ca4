/*
 * Plays through what happens at a station when requests to the server get lost, are refused or
 * come back late, and checks what the queue, the replay and the warm-up leave on either side.
 * Tests write through `apiClient`, whose adapter the `shop` fixture wraps with faults. What gets
 * lost on the way is queued, and a later replay or timed sync sends it. The clock is faked, so a
 * test moves it on to start a timed sync, and `timedSync` keeps that run so that it can be
 * awaited.
 */
import { type AxiosAdapter, AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { expect, onTestFinished, vi } from 'vitest';
import { test as atStation } from '../../../../testing/offline-station.ts';
import { connectToMarket } from '../../../../testing/station-line.ts';
import type { PreparationItem } from '../../comandas/preparo-record.ts';
import { apiClient } from '../api-client.ts';
import { markBackendOnline, recordHealthResult } from '../backend-status.ts';
import { connectClient } from '../client-connections.ts';
import { mirrorResponseToLocalTables } from '../offline/mirror/mirror-response.ts';
import * as offlineRouting from '../offline/offline-routing.ts';
import { keepPreparationNews } from '../offline/preparo/preparation-news.ts';
import { catchUpWithServer, refreshAfterLoss, replayWholeQueue, runDesktopSync } from './desktop-sync.ts';
import { subscribeRefusals } from './refused-changes.ts';
import { dropRefusedChange, listRefusedChanges, repeatRefusedChange } from './refused-list.ts';
import { withServerRecordId } from './server-ids.ts';

/** Meets a request on its way; `send` takes it to the server. */
type Fault = (config: InternalAxiosRequestConfig, send: () => Promise<AxiosResponse>) => Promise<AxiosResponse>;

interface Shop {
  /** The next requests that begin so, like "post /vendas", meet these faults, one each. */
  harm(request: string, ...faults: Fault[]): void;
  /** What has reached the server since the first warm-up. */
  heard: string[];
  /**
   * What the server has, read with `line.elsewhere` and not with the station's client.
   */
  there(path: string): Promise<Record<string, unknown>>;
  /** What the station shows without a connection. */
  here(path: string): Promise<Record<string, unknown>>;
}

let timedSync: Promise<void> | undefined;
connectClient({
  ...offlineRouting,
  mirrorResponseToLocalTables,
  replayWholeQueue,
  // The assignment keeps the run for `nextTimedSync` to await, and still hands the same promise to
  // whoever started it.
  catchUpWithServer: () => (timedSync = catchUpWithServer()),
});
apiClient.interceptors.request.use(withServerRecordId);

const test = atStation.extend<{ shop: Shop }>({
  // Naming `station` has it set up before the shop, though its value isn't needed here.
  shop: async ({ station: _ }, use) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const line = await connectToMarket();
    await line.elsewhere('POST', '/clientes', { id: ana, nome: 'Ana' });
    await line.elsewhere('POST', '/caixa/abertura', { valor: 100 });
    // Brings Ana and the open register to the station. The adapter is wrapped only afterwards, so
    // `heard` starts out empty.
    await runDesktopSync();

    const server = apiClient.defaults.adapter as AxiosAdapter;
    const waiting = new Map<string, Fault[]>();
    const heard: string[] = [];
    apiClient.defaults.adapter = (config) => {
      const request = `${config.method} ${config.url}`;
      // Noted once the server has answered, well or badly. A fault that never calls `send` leaves
      // no trace in `heard`.
      const send = () => server(config).finally(() => heard.push(request));
      // The first beginning that fits wins, even when its faults are used up: "post /clientes"
      // also meets the post of a credit below it. Harming the same beginning again replaces what
      // was left of its list.
      const [, faults] = [...waiting].find(([beginning]) => request.startsWith(beginning)) ?? [];
      return faults?.shift()?.(config, send) ?? send();
    };
    // The date has to move with the timers, as due times are compared with `Date.now()`.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    await use({
      heard,
      harm: (request, ...faults) => void waiting.set(request, faults),
      there: async (path) => (await line.elsewhere('GET', path)).body,
      async here(path) {
        // The line is cut for this one read and restored even if it fails, or later requests of
        // the test would stay offline.
        line.cut();
        return (await apiClient.get(path).finally(line.restore)).data;
      },
    });
    // No timed sync is left for the next test.
    localStorage.removeItem('token');
    // Has to come while the clock is still faked and after the token is gone: a timed sync that
    // starts now returns before it sends anything.
    vi.runOnlyPendingTimers();
    vi.useRealTimers();
  },
});

/**
 * The fixture above reads this only when a test runs, by which time it is set.
 */
const ana = '6d1f0a52-7c1e-4d0b-9a55-0f3f6a1b2c3d';
const order = { itens: [{ descricao: 'Porção', quantidade: 1, valor_unitario_centavos: 5000 }] };
/**
 * 2500 centavos, which the customer's `saldo_credito` shows as 25.
 */
const topUp = () => apiClient.post(`/clientes/${ana}/credit`, { amount: 2500, paymentMethod: 'pix' });

test('after a lost order the comanda is shown and closed here, and the server hears of both in their order', async ({
  shop,
}) => {
  const comanda = `/comandas/${(await apiClient.post('/comandas', { cliente_nome: 'Rui' })).data.id}`;
  // The beginning also fits `/itens/lote`, so the order is lost and queued. The closing must not
  // overtake it: it is queued behind it, and `heard` has neither.
  shop.harm(`post ${comanda}/itens`, lost);
  await apiClient.post(`${comanda}/itens/lote`, order);
  expect((await apiClient.get(comanda)).data).toMatchObject({ total_centavos: 5000 });
  await apiClient.post(`${comanda}/fechar`, { pagamentos: [{ metodo: 'pix', valor_centavos: 5000 }] });
  for (const path of ['/avisos', '/vendas/contas-receber']) await apiClient.get(path);
  expect(shop.heard).toEqual(['post /comandas', 'get /avisos', 'get /vendas/contas-receber']);

  await nextTimedSync();
  expect(await shop.there(comanda)).toMatchObject({ status: 'fechada', total_centavos: 5000 });
  await apiClient.get(comanda);
  // With nothing left to send for it, the comanda is read from the server again.
  expect(shop.heard.at(-1)).toBe(`get ${comanda}`);
});

test('a write that only the server can carry out waits for the queue', async ({ shop }) => {
  shop.harm('post /clientes', lost);
  const { id } = (await apiClient.post('/clientes', { nome: 'Rui' })).data;
  await apiClient.post(`/clientes/${id}/dependentes`, { nome: 'Bia' });
  // The lost attempt isn't heard, so the first entry is the replay. It has to come before the
  // dependant, whose customer the server wouldn't know otherwise.
  expect(shop.heard).toEqual(['post /clientes', `post /clientes/${id}/dependentes`]);
});

test('a quote written without an answer can be linked to its job and converted at once', async ({ shop }) => {
  const { id: pedido } = (await apiClient.post('/pedidos', { cliente_id: ana })).data;
  shop.harm('post /orcamentos', lost);
  const itens = [{ descricao: 'Portão', quantidade: 1, preco_unitario_centavos: 90_000 }];
  const { id: orcamento_id } = (await apiClient.post('/orcamentos', { cliente_id: ana, itens })).data;
  const linked = (await apiClient.patch(`/pedidos/${pedido}`, { orcamento_id, status: 'orcamento' })).data;
  // The status of the quote is already in this answer, although the quote itself never got one
  // from the server.
  expect(linked).toMatchObject({ status_codigo: 'orcamento', orcamento_status: 'emitido' });
  await apiClient.post(`/orcamentos/${orcamento_id}/converter-os`, {});
  expect(await shop.there(`/pedidos/${pedido}`)).toMatchObject({ status_codigo: 'producao', os_status: 'aberta' });
});

// A 400 is told of after the first replay, a 500 only after the third in a row.
test.for([
  { faults: [status(400)], replays: 1 },
  { faults: [status(500), status(500), status(500)], replays: 3 },
])(
  'a change refused in $replays replays is told of once, stays queued and holds nothing up',
  async ({ faults, replays }, { shop, station }) => {
    const told = vi.fn();
    onTestFinished(subscribeRefusals(told));
    // The first fault queues the top-up and each replay uses up one more. With nothing synced,
    // `replayWholeQueue` ends after a single pass. The last 400 keeps a further attempt from
    // getting through.
    shop.harm('post /clientes', lost, ...faults, status(400));
    await topUp();
    for (let replay = 0; replay < replays; replay++) {
      expect(told).not.toHaveBeenCalled();
      await replayWholeQueue();
    }
    await apiClient.get('/clientes');
    // The refused change doesn't keep this read from the server.
    expect(shop.heard).toEqual(['get /clientes']);

    await replayWholeQueue();
    expect(told.mock.calls).toEqual([[{ count: 1, firstReason: 'Não deu' }]]);
    expect(await station.rows('sincronizador_dados_offline')).toMatchObject([{ status: 'erro' }]);
  },
);

test('replay and warm-up are tried again after growing pauses, until the station has what the server has', async ({
  shop,
  station,
}) => {
  shop.harm('post /clientes', lost, status(502), status(503), status(503));
  shop.harm('get /sync/clientes', status(503));
  await topUp();
  const [madeHere] = await station.rows('movimentos_credito_cliente').then((rows) => rows.slice(-1));
  const pauses = [];
  // One fault a round: three replays fail, the fourth gets through but its warm-up fails, and the
  // fifth round completes the warm-up.
  for (let round = 0; round < 5; round++) pauses.push(await nextTimedSync());

  expect(pauses[3]).toBeGreaterThan(pauses[1] ?? 0);
  expect(await shop.there(`/clientes/${ana}`)).toMatchObject({ saldo_credito: 25 });
  const movements = (await station.rows('movimentos_credito_cliente')).filter(({ cliente_id }) => cliente_id === ana);
  // A single movement: the server's row carries the station's id as `offline_id`, so the one made
  // here isn't kept beside it.
  expect(movements).toMatchObject([{ valor_centavos: 2500, offline_id: madeHere?.id }]);
  expect(shop.heard.at(-1)).toBe('get /sync/caixa');
});

test('a refused edit gives way to what the server has, until the user repeats or drops it', async ({ shop }) => {
  const product = async (nome: string) => (await apiClient.post('/produtos', { nome, preco: 5 })).data.id;
  const [rice, sugar] = [await product('Arroz Novo'), await product('Açúcar Novo')];
  const prices = async () => {
    const listed = (await shop.here('/produtos?search=Novo')).data as { nome: string; preco: number }[];
    return Object.fromEntries(listed.map(({ nome, preco }) => [nome, preco]));
  };
  for (const id of [rice, sugar]) {
    // Set anew for each product, as the one before has used up both faults: the edit is lost, then
    // refused when replayed.
    shop.harm('patch /produtos', lost, status(409));
    await apiClient.patch(`/produtos/${id}`, { preco: 7 });
    await replayWholeQueue();
  }
  await nextTimedSync();
  // Both edits to 7 are still on the refused list, yet the station shows the server's 5.
  expect(await prices()).toEqual({ 'Arroz Novo': 5, 'Açúcar Novo': 5 });

  const [first, second] = await listRefusedChanges();
  expect(first).toMatchObject({ title: 'Produto Arroz Novo: edição', reason: 'Não deu', mayBeDropped: true });
  if (!first || !second) return;
  await repeatRefusedChange(first);
  await dropRefusedChange(second);
  expect(await prices()).toEqual({ 'Arroz Novo': 7, 'Açúcar Novo': 5 });
  expect(await listRefusedChanges()).toEqual([]);
});

test('a debt that was read before its sale was sent is paid after it', async ({ shop, station }) => {
  shop.harm('post /vendas', lost);
  const due = { metodo: 'prazo', valor_centavos: 5000, prazo_pagamento: '2099-01-10' };
  await apiClient.post('/vendas', { cliente_id: ana, items: order.itens, pagamentos: [due] });
  const [debt] = (await apiClient.get(`/vendas/pending/${ana}`)).data;
  await replayWholeQueue();

  // This is the station's id of the instalment, read before the sale was sent. The server may know
  // it by another, so the due date helps to find it.
  const payment = { metodo: 'pix', pagamento_id: debt.pagamentos[0].id, prazo_pagamento: '2099-01-10' };
  const pay = (valor_centavos: number) =>
    apiClient.post(`/vendas/${debt.id}/abatimento`, { ...payment, valor_centavos });
  await pay(2000);
  // The list from before is used up, which let the 2000 through. Now the 3000 is lost and queued,
  // and together they settle the 5000.
  shop.harm('post /vendas', lost);
  await pay(3000);
  expect(await station.queued()).toMatchObject([{}, { tipo: 'venda_abater' }]);
  await replayWholeQueue();
  expect(await shop.there(`/vendas/pending/${ana}`)).toEqual([]);
});

test('the kitchen of a station without a connection goes on from what others ordered and made', async ({ shop }) => {
  const line = (quantidade: number) => ({ destino: 'cozinha', descricao: 'Espeto', quantidade });
  const unit = async () => (await apiClient.post('/itens-preparo', line(1))).data;
  const [made, changedHere] = [await unit(), await unit()];
  shop.harm('patch /itens-preparo', lost);
  await apiClient.patch(`/itens-preparo/${changedHere.id}/status`, { status_preparo: 'preparando' });

  const delivered = (item: object) => ({ ...item, status_preparo: 'entregue' }) as PreparationItem;
  await Promise.all(
    [made, changedHere].map((item) => keepPreparationNews({ type: 'item_atualizado', dados: delivered(item) })),
  );
  // The unit delivered elsewhere leaves the board. The other keeps the status set here, as that
  // change is still waiting to be sent.
  expect(await shop.here('/itens-preparo?board=true')).toMatchObject([
    { id: changedHere.id, status_preparo: 'preparando' },
  ]);
});

test.for([
  { line: 'a slow server', answersAfterMs: 15_000, queued: [] },
  { line: 'a dead line', answersAfterMs: 90_000, queued: [{ tipo: 'cliente_credito_carregar' }] },
])('a write to $line is booked once', async ({ answersAfterMs, queued }, { shop, station }) => {
  // The failed health results below would otherwise still count in the tests that follow.
  onTestFinished(markBackendOnline);
  shop.harm('post /clientes', async ({ signal }, send) => {
    recordHealthResult(false);
    recordHealthResult(false);
    vi.advanceTimersByTime(answersAfterMs);
    // After 15 seconds the request is still alive and goes on to the server. By 90 it has been
    // given up and never arrives, so it is queued. Either way the balance is 25, not 50.
    if (signal?.aborted) throw new Error('Abortado');
    return send();
  });
  await topUp();
  expect(await station.queued()).toMatchObject(queued);
  expect(await shop.here(`/clientes/${ana}`)).toMatchObject({ saldo_credito: 25 });
});

test('a write that the server took behind a failing gateway comes with a warm-up', async ({ shop }) => {
  // The server books the credit first, and only then does the client get a 502. The caller sees
  // the error, and the next timed sync brings the 25.
  shop.harm('post /clientes', (config, send) => send().then(() => status(502)(config, send)));
  await expect(topUp()).rejects.toThrow('código 502');
  await nextTimedSync();
  expect(await shop.here(`/clientes/${ana}`)).toMatchObject({ saldo_credito: 25 });
});

test('a warm-up does not undo what was written while its copy was on the way', async ({ shop }) => {
  // The copy has left the server without the credit, and `finally` holds it back until the top-up
  // is done. Storing it as it is would take the balance back to 0.
  shop.harm('get /sync/clientes', (_, send) => send().finally(topUp));
  await runDesktopSync(true);
  expect(await shop.here(`/clientes/${ana}`)).toMatchObject({ saldo_credito: 25 });
});

test('what others did while the live channel was down is loaded as soon as it is back', async ({ shop }) => {
  // Makes the refresh due at once, so the next timed sync warms up even with nothing to send.
  refreshAfterLoss();
  expect(await nextTimedSync()).toBe(1000);
  expect(shop.heard).toContain('get /sync/comandas');
});

test('a till that is never switched off loads the prices that others change once a day', async ({ shop }) => {
  // Moves the date without running any timer. After one hour the copy is young enough; the second
  // step makes it 25 hours, past the limit of 24.
  vi.setSystemTime(Date.now() + 60 * 60_000);
  await catchUpWithServer();
  expect(shop.heard).toEqual([]);
  vi.setSystemTime(Date.now() + 24 * 60 * 60_000);
  await catchUpWithServer();
  expect(shop.heard).toContain('get /sync/produtos');
});

test('a closing that is replayed twice lowers the stock once', async ({ shop, station }) => {
  const { id } = (await apiClient.post('/produtos', { nome: 'Chope', preco: 50, estoque: 10 })).data;
  const comanda = `/comandas/${(await apiClient.post('/comandas', { cliente_nome: 'Rui' })).data.id}`;
  await apiClient.post(`${comanda}/itens`, { ...order.itens[0], produto_id: id });
  shop.harm(`post ${comanda}/fechar`, lost);
  await apiClient.post(`${comanda}/fechar`, { pagamentos: [{ metodo: 'pix', valor_centavos: 5000 }] });

  // The server has taken the closing, but the station fails to note it, so the change stays queued
  // and is sent again. One unit was sold: 10 becomes 9, not 8.
  vi.spyOn(station.bridge, 'markOfflineSyncSuccess').mockRejectedValueOnce(new Error('O programa caiu.'));
  await replayWholeQueue();
  await replayWholeQueue();
  expect(shop.heard.filter((request) => request.endsWith('/fechar'))).toHaveLength(2);
  expect((await station.rows('produtos')).find((row) => row.id === id)).toMatchObject({ estoque: 9 });
});

/** Lets the time pass until a timed sync has run, and answers how long that was. */
async function nextTimedSync(): Promise<number> {
  const start = Date.now();
  timedSync = undefined;
  // The loop never yields, so it sees only a sync that a timer starts at once. With no timers left
  // it ends, and the check below fails.
  while (!timedSync && vi.getTimerCount() > 0) vi.advanceTimersToNextTimer();
  // Taken before the run is awaited, so it measures the wait alone.
  const pause = Date.now() - start;
  expect(timedSync).toBeDefined();
  await timedSync;
  return pause;
}

/**
 * An error without a response, as from a dead line. `send` isn't called, so the server never hears
 * of the request.
 */
function lost(config: InternalAxiosRequestConfig): Promise<never> {
  return Promise.reject(new AxiosError('Network Error', 'ERR_NETWORK', config));
}

/**
 * Answers in the server's place without asking it. `mensagem` is the reason that refusals show.
 */
function status(code: number): Fault {
  return (config) => {
    const response = { status: code, statusText: '', headers: {}, config, data: { mensagem: 'Não deu' } };
    return Promise.reject(new AxiosError('', undefined, config, null, response));
  };
}
