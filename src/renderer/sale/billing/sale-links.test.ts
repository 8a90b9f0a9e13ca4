import { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { apiClient } from '../../data/api-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import { isBilledHere, markBilled, sendSaleLinks } from './sale-links.ts';

vi.mock('../../shell/ui/toast.ts');

const os = { id: 's1', numero: 12 };
const venda = { id: 'v1', numero_venda: 7, total_centavos: 1800 };
let patches: string[];
let saleStatus: string;
let isReached: boolean;

beforeEach(() => {
  vi.useFakeTimers();
  const stored = new Map(Object.entries({ token: 't', user: '{"id":"u1","nome":"Rita"}', companyId: 'loja' }));
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
    removeItem: (key: string) => stored.delete(key),
  });
  patches = [];
  saleStatus = 'aprovado';
  isReached = true;
  apiClient.defaults.adapter = answer;
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('an order is told of its sale until the server answers, and is not billed again meanwhile', async () => {
  isReached = false;
  markBilled({ orcamentoId: null, os }, venda);
  await vi.advanceTimersByTimeAsync(11_000);
  expect(isBilledHere(os.id)).toBe(true);

  isReached = true;
  await vi.advanceTimersByTimeAsync(5000);
  expect(patches.at(-1)).toBe('/ordens-servico/s1 {"venda_id":"v1"}');
  expect(isBilledHere(os.id)).toBe(false);
  const { length } = patches;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(patches).toHaveLength(length);
});

test('a sale that was cancelled by then is not linked', async () => {
  isReached = false;
  markBilled({ orcamentoId: null, os }, venda);
  await sendSaleLinks();
  patches = [];
  isReached = true;
  saleStatus = 'cancelado';
  await sendSaleLinks();
  expect(patches).toEqual([]);
  expect(isBilledHere(os.id)).toBe(false);
});

test('a sale made offline is linked once the server has given it an id', async () => {
  let serverId: string | null = null;
  vi.stubGlobal('tolvarinDesktop', { getConfigLocal: async () => serverId, readOfflineTables: async () => [venda] });
  markBilled({ orcamentoId: null, os }, { ...venda, offline: true });
  await vi.advanceTimersByTimeAsync(6000);
  expect(patches).toEqual([]);

  serverId = 'v9';
  await vi.advanceTimersByTimeAsync(5000);
  expect(patches).toEqual(['/ordens-servico/s1 {"venda_id":"v9"}']);
});

test('an order can be billed again when the station has lost its unsent sale', async () => {
  vi.stubGlobal('tolvarinDesktop', { getConfigLocal: async () => null, readOfflineTables: async () => [] });
  markBilled({ orcamentoId: null, os }, { ...venda, offline: true });
  await sendSaleLinks();
  expect([isBilledHere(os.id), patches]).toEqual([false, []]);
});

test('a paid sale that the server keeps on its own is told, and not linked', async () => {
  markBilled({ orcamentoId: null, os }, { ...venda, ordem_servico_id: null });
  markBilled({ orcamentoId: 'o1', os: null }, { ...venda, orcamento_id: null });
  await sendSaleLinks();
  expect(patches).toEqual([]);
  expect(toast.lastingError).toHaveBeenCalledTimes(2);
});

async function answer(config: InternalAxiosRequestConfig) {
  if (config.method === 'patch') patches.push(`${config.url} ${config.data}`);
  if (!isReached) throw new AxiosError('Network Error', 'ERR_NETWORK', config);
  const data = { pagamentos: [{ id: 'p', statusPagamento: saleStatus, valor: 18 }] };
  return { data, status: 200, statusText: 'OK', headers: {}, config };
}
