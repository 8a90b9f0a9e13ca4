import { beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import { apiClient } from '../api-client.ts';
import { OFFLINE_TOKEN } from '../session/session.ts';
import { runDesktopSync } from './desktop-sync.ts';
import type { SyncPayload } from './fetch-sync-payload.ts';
import { getSyncProgress, subscribeSyncProgress } from './sync-progress.ts';

let payloads: Record<string, SyncPayload | Error>;
let loaded: string[];

beforeEach(() => {
  payloads = {};
  loaded = [];
  apiClient.defaults.adapter = async (config) => {
    const path = config.url ?? '';
    if (path.startsWith('/sync/')) loaded.push(path.slice('/sync/'.length));
    const data = payloads[path] ?? {};
    if (data instanceof Error) throw data;
    return { status: 200, statusText: '', headers: {}, config, data };
  };
});

test('the catalogue is loaded once a day and after a change was sent, what others work on every time', async ({
  station,
}) => {
  localStorage.setItem('token', 'online');
  const progress: number[] = [];
  const stop = subscribeSyncProgress(() => progress.push(getSyncProgress().progress));
  await runDesktopSync();
  stop();
  expect(loaded).toHaveLength(12);
  expect(progress).toEqual([0, 8, 17, 25, 33, 42, 50, 58, 67, 75, 83, 92, 100, 100]);

  loaded = [];
  await runDesktopSync();
  const always = ['empresa', 'permissoes', 'formas-pagamento', 'comandas', 'clientes', 'preparo', 'orcamentos'];
  expect(loaded).toEqual([...always, 'vendas', 'caixa']);

  const item = { venda_id: '73', empresa_id: 'loja' };
  await station.save({ itens_venda: [{ ...item, id: 'feito aqui' }], vendas: [{ id: '12', empresa_id: 'loja' }] });
  payloads['/sync/vendas'] = { tables: { itens_venda: [{ ...item, id: '90' }], vendas: [{ id: '73' }] } };
  await station.bridge.queueOfflineSyncItem({
    tipo: 'cliente_excluir',
    referenciaTabela: 'clientes',
    referenciaId: 'ana',
    payload: { id: 'ana' },
  });
  loaded = [];
  await runDesktopSync();
  expect(loaded).toHaveLength(12);
  expect(await station.rows('itens_venda')).toMatchObject([{ id: '90' }]);
  expect(await station.rows('vendas')).toMatchObject([{ id: '12' }, { id: '73' }]);

  loaded = [];
  await runDesktopSync();
  expect(loaded).toHaveLength(9);
});

test('after a failure the next run loads everything again', async ({ station: _ }) => {
  localStorage.setItem('token', 'online');
  payloads['/sync/produtos/combos'] = new Error('caiu');
  await expect(runDesktopSync()).rejects.toThrow('caiu');
  expect(loaded).toHaveLength(5);
  expect(getSyncProgress()).toMatchObject({ isRunning: false, progress: 100 });

  payloads = {};
  loaded = [];
  await runDesktopSync();
  expect(loaded).toHaveLength(12);
});

test('a login without a connection sends and loads nothing', async ({ station }) => {
  localStorage.setItem('token', OFFLINE_TOKEN);
  const listed = vi.spyOn(station.bridge, 'listPendingSyncQueue');
  await expect(runDesktopSync(true)).rejects.toThrow('O backend precisa estar online');
  expect(listed).not.toHaveBeenCalled();
  expect(loaded).toEqual([]);
});
