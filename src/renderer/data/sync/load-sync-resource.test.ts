import { expect, vi } from 'vitest';
import { type OfflineStation, test } from '../../../../testing/offline-station.ts';
import { apiClient } from '../api-client.ts';
import { productList, readReadModel } from '../offline/read-models.ts';
import { loadSyncResource } from './load-sync-resource.ts';
import { beginSyncRun } from './sync-run.ts';

test('a long list reaches the host in short calls, and is read back whole after a restart', async ({ station }) => {
  const calls = vi.spyOn(station.bridge, 'saveOfflineTables');
  await load(products('antigo', 900));
  const fewer = products('novo', 600);
  await load(fewer);

  expect(await stored(station)).toEqual({ rows: fewer, list: { data: fewer, total: 600 } });
  const longestCall = Math.max(...calls.mock.calls.map((call) => JSON.stringify(call).length));
  expect(longestCall).toBeLessThan(JSON.stringify(fewer).length / 2);
});

test.for(['add', 'prepare', 'save', 'its last table'])(
  'a load that breaks off at %s leaves the earlier data whole, and the next one works',
  async (step, { station }) => {
    await load(products('antigo', 600));
    const before = await stored(station);

    const { saveOfflineTables } = station.bridge;
    const breaking = vi.spyOn(station.bridge, 'saveOfflineTables').mockImplementation(async (request) => {
      if (request.load?.step === step) throw new Error('caiu');
      return saveOfflineTables(request);
    });
    const unwritable = { sqlite_reservada: [{ id: 1 }] };
    await expect(load(products('novo', 700), step === 'its last table' ? unwritable : {})).rejects.toThrow();
    expect(await stored(station)).toEqual(before);
    expect(await readReadModel(station.bridge, 'loja', productList)).toEqual(before.list);

    breaking.mockRestore();
    await load([]);
    expect(await stored(station)).toEqual({ rows: [], list: { data: [], total: 0 } });
  },
);

function products(nome: string, length: number) {
  return Array.from({ length }, (_, index) => ({ id: `p${index}`, empresa_id: 'loja', nome: nome.repeat(200) }));
}

function load(produtos: object[], moreTables = {}): Promise<void> {
  const readModels = { [productList]: { data: produtos, total: produtos.length } };
  const data = new Blob([JSON.stringify({ tables: { produtos, ...moreTables }, readModels })]);
  apiClient.defaults.adapter = async (config) => ({ status: 200, statusText: '', headers: {}, config, data });
  localStorage.setItem('token', 'online');
  return loadSyncResource({ resourceKey: 'produtos', endpoint: '/sync/produtos', message: '' }, beginSyncRun());
}

/** Another bridge knows nothing of what the page has read. */
async function stored({ bridge, rows }: OfflineStation) {
  return { rows: await rows('produtos'), list: await readReadModel({ ...bridge }, 'loja', productList) };
}
