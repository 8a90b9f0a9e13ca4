/*
 * Sends requests through the real `apiClient` with the offline routing connected, and checks which
 * are answered by the station and which reach the network. A mock takes the network's place and
 * fails by default; single tests let it answer, set the browser online or break one function of
 * the bridge. The station's queue shows whether a write was carried out locally.
 */
import { AxiosError, CanceledError, type InternalAxiosRequestConfig } from 'axios';
import { afterEach, beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import { DISK_FULL } from '../../../ipc/host-bridge.ts';
import { apiClient } from '../api-client.ts';
import { apiErrorMessage, mayHaveBeenTaken } from '../api-error.ts';
import { connectClient } from '../client-connections.ts';
import { replayWholeQueue } from '../sync/desktop-sync.ts';
import { noteQueueChange } from '../sync/waiting-changes.ts';
import * as offlineRouting from './offline-routing.ts';
import { productList } from './read-models.ts';

const network = vi.fn<(request: InternalAxiosRequestConfig) => never>();

beforeEach(() => {
  connectClient(offlineRouting);
  // A request answered by the station gets an adapter of its own, so a call of `network` means
  // that the request really left.
  apiClient.defaults.adapter = async (request) => network(request);
  network.mockImplementation((request) => {
    throw new AxiosError('Network Error', 'ERR_NETWORK', request);
  });
});

afterEach(() => {
  // Clears the recorded calls; the failing answer is set anew before each test.
  vi.clearAllMocks();
});

test('offline, products are searched and paged without a request', async ({ station }) => {
  // Nothing is stored yet, so the fallback is paged: it says page 1 of 30, but the answer follows
  // the request.
  expect((await apiClient.get('/produtos?search=cafe&page=2&perPage=20')).data).toEqual({
    data: [],
    page: 2,
    perPage: 20,
    total: 0,
  });

  const data = [{ nome: 'Pão' }, { nome: 'Café', codigo_barras: '789', preco: 12.9, preco_final: 10 }];
  localStorage.setItem('companyId', 'filial');
  await station.bridge.saveOfflineReadModels({ companyId: 'filial', readModels: { [productList]: { data } } });
  // The search in `params` wins over the one in the address, and spaces, case and accents don't
  // count.
  expect((await apiClient.get('produtos?search=pao', { params: { search: ' CAFE ' } })).data).toMatchObject({
    data: [{ nome: 'Café' }],
    total: 1,
  });
  // The code is decoded and trimmed before the lookup, so "%20789" finds 789.
  expect(await apiClient.get('/produtos/barcode/%20789')).toMatchObject({
    status: 200,
    data: { data: { preco_final: 10 } },
  });
  // The local adapter returns its answer without checking the status, so a 404 resolves instead of
  // throwing.
  expect(await apiClient.get('/produtos/barcode/790')).toMatchObject({ status: 404, data: { data: null } });
  expect(network).not.toHaveBeenCalled();
});

test('offline, a read that fails gets its fallback, and a write that fails says why and was not taken', async ({
  station,
}) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('tolvarinDesktop', { ...station.bridge, readOfflineTables: () => Promise.reject(new Error('cheio')) });
  expect(await apiClient.get('/caixa/status')).toMatchObject({ status: 200, data: { status: 'fechado' } });
  expect(warn).toHaveBeenCalledWith('[DesktopOffline] Falha ao ler cache local', expect.anything());
  warn.mockRestore();
  // A failed local write is given a 409 response, which is what marks it as not taken.
  const refusal = await apiClient.patch('/caixa/continuar/x').catch((error) => error);
  expect([apiErrorMessage(refusal), mayHaveBeenTaken(refusal)]).toEqual(['cheio', false]);
  expect(network).not.toHaveBeenCalled();
});

test('a write without an answer is carried out here, under the id that the server got', async ({ station }) => {
  vi.stubGlobal('navigator', { onLine: true });
  const body = { valor: 50 };
  const { data, status } = await apiClient.post('/caixa/abertura', body);

  const sent = JSON.parse(network.mock.calls[0]?.[0].data);
  // The id is added to a copy, so the caller's body stays as it was. The local record and the
  // queued change carry the same id.
  expect(sent).toEqual({ valor: 50, offline_id: data.id });
  expect([status, body]).toEqual([200, { valor: 50 }]);
  expect(await station.queued()).toMatchObject([{ tipo: 'caixa_abertura', payload: { offline_id: data.id } }]);
  expect((await apiClient.get('/caixa/status')).data).toMatchObject({ status: 'aberto' });
});

test('a record that is posted twice makes two changes', async ({ station: _ }) => {
  vi.stubGlobal('navigator', { onLine: true });
  network.mockImplementation((config) => ({ status: 200, data: {}, config }) as never);
  for (const abertura of ['08:00', '09:00']) {
    await apiClient.post('/empresa/horarios-funcionamento', { id: 'h1', dia_semana: 'segunda', abertura });
  }
  // Both bodies have the id h1, yet each post is a change of its own and needs its own
  // `offline_id`.
  expect(new Set(network.mock.calls.map(([{ data }]) => JSON.parse(data).offline_id)).size).toBe(2);
});

test.for<[string, (request: InternalAxiosRequestConfig) => never, object?]>([
  ['that its caller cancelled', (request) => fail(new CanceledError(undefined, request))],
  ['of a replay', (request) => fail(new AxiosError('', '', request)), { 'x-bypass-offline': '1' }],
  [
    'that the server refused',
    (request) => fail(new AxiosError('', '', request, null, { status: 500, data: {} } as never)),
  ],
  [
    'made before the company was changed',
    (request) => {
      // The request left with the former company in its header. Carried out now, it would land in
      // another company's tables.
      localStorage.setItem('companyId', 'filial');
      return fail(new AxiosError('', '', request));
    },
  ],
])('a write %s is not carried out here', async ([, answer, headers], { station }) => {
  vi.stubGlobal('navigator', { onLine: true });
  network.mockImplementation(answer);
  await expect(apiClient.post('/caixa/abertura', {}, { headers: { ...headers } })).rejects.toThrow();
  expect(await station.queued()).toEqual([]);
});

test('without a route or a company a request goes to the network', async ({ station }) => {
  // /empresa/catalogo is excepted from the pattern /empresa/{id}, so no local handler takes it.
  await expect(apiClient.patch('/empresa/catalogo', {})).rejects.toMatchObject({ code: 'ERR_NETWORK' });
  localStorage.removeItem('companyId');
  await expect(apiClient.post('/caixa/abertura', {})).rejects.toMatchObject({ code: 'ERR_NETWORK' });
  await expect(apiClient.get('/caixa/status')).rejects.toMatchObject({ code: 'ERR_NETWORK' });
  expect(await station.queued()).toEqual([]);
});

test('with a full disk a write follows what waited to the server', async ({ station }) => {
  vi.stubGlobal('navigator', { onLine: true });
  localStorage.setItem('token', 'online');
  connectClient({ replayWholeQueue });
  const owner = { usuario_id: 'dono', empresa_id: station.companyId };
  const change = { tipo: 'cliente_criar', referenciaTabela: 'clientes', referenciaId: 'ana', payload: { id: 'ana' } };
  await station.bridge.queueOfflineSyncItem({ ...change, ...owner });
  // The item was queued past the routing, so the count of waiting changes has to be told.
  noteQueueChange();
  const saveOfflineTables = () => Promise.reject(new Error(DISK_FULL));
  vi.stubGlobal('tolvarinDesktop', { ...station.bridge, saveOfflineTables });
  network.mockImplementation((config) => ({ status: 200, data: { id: 'x' }, config, headers: {} }) as never);
  const warn = vi.spyOn(console, 'warn').mockReturnValue();

  expect((await apiClient.post('/caixa/abertura', { valor: 50 })).data).toEqual({ id: 'x' });
  // The waiting customer is sent first, because the later write may build on it.
  expect(network.mock.calls.map(([{ method, url }]) => `${method} ${url}`)).toEqual([
    'post /clientes',
    'post /caixa/abertura',
  ]);
  expect(JSON.parse(network.mock.calls[1]?.[0].data)).toMatchObject({ valor: 50, offline_id: expect.any(String) });
  warn.mockRestore();
});

/**
 * A throw is no expression, so the cases above need a function for it.
 */
function fail(error: Error): never {
  throw error;
}
