import type { InternalAxiosRequestConfig } from 'axios';
import { afterEach, beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import { mirrorResponseToLocalTables } from '../mirror/mirror-response.ts';
import * as offlineRouting from '../offline-routing.ts';

const documents = '/itens-preparo/impressao-documentos';
const group = { tipo_origem: 'cozinha', tipo_documento: 'pedido_preparo', chave_grupo: 'lote|bar|Pão "da casa"' };
const reserve = async () => {
  const body = { ...group, origem_id: 'c1', quantidade_vias: 1, payload_snapshot: { descricao: 'Suco' } };
  return (await apiClient.post(`${documents}/auto-reservar`, body)).data;
};
const log = async (body: object) => (await apiClient.post(`${documents}/historico`, body)).data;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  connectClient(offlineRouting);
});
afterEach(() => void vi.useRealTimers());

test('a group is printed once, by the one that reserved it', async ({ station }) => {
  const [first, second] = await Promise.all([reserve(), reserve()]);
  expect(first).toMatchObject({ reservado: true, ja_impresso: false, historico: { status: 'pendente' } });
  expect(second).toMatchObject({ reservado: false, ja_impresso: false, historico: { id: first.historico.id } });
  expect(await station.queued()).toEqual([]);

  const { tipo_origem, tipo_documento } = group;
  const print = { tipo_origem, tipo_documento, tipo_impressao: 'auto', quantidade_vias: 1 };
  const reserva_id = first.historico.id;
  await log({ ...print, reserva_id, vias_impressas: 0, status: 'falha', mensagem_erro: 'sem papel' });
  const retry = await reserve();
  expect(retry.reservado).toBe(true);
  const printed = await log({ ...print, reserva_id: retry.historico.id, vias_impressas: 1, status: 'sucesso' });
  expect(printed).toMatchObject({ id: retry.historico.id, origem_id: 'c1', vias_impressas: 1 });

  expect(await reserve()).toMatchObject({ reservado: false, ja_impresso: true });
  const status = async (chave_grupo: string) =>
    (await apiClient.get(`${documents}/auto-status`, { params: { ...group, chave_grupo } })).data;
  expect(await status(group.chave_grupo)).toMatchObject({
    ja_impresso: true,
    historico: { payload_snapshot: { descricao: 'Suco', chave_grupo: group.chave_grupo } },
  });
  expect(await status('lote|cozinha|todos')).toEqual({ ja_impresso: false, historico: null });

  const queued = await station.queued();
  expect(queued.map(({ payload }) => payload.status)).toEqual(['falha', 'sucesso']);
  // The server must not take the print for the reservation sent again.
  expect(queued[1]?.payload).toMatchObject({ id: printed.id, offline_id: expect.not.stringMatching(printed.id) });
});

test('a reservation that nobody settled lapses after two minutes', async ({ station: _ }) => {
  vi.setSystemTime('2024-05-10T15:00:00Z');
  await reserve();
  vi.setSystemTime('2024-05-10T15:01:30Z');
  expect((await reserve()).reservado).toBe(false);
  vi.setSystemTime('2024-05-10T15:03:00Z');
  expect((await reserve()).reservado).toBe(true);
});

test("what the line's end cuts off is printed by the station that had reserved it", async ({ station }) => {
  connectClient({ mirrorResponseToLocalTables });
  vi.setSystemTime('2024-05-10T15:00:00Z');
  const answered = async (chave_grupo: string, reservado: boolean) => {
    const payload_snapshot = { chave_grupo };
    const historico = { ...group, id: chave_grupo, tipo_impressao: 'auto', status: 'pendente', payload_snapshot };
    const data = { reservado, ja_impresso: false, historico: { ...historico, criado_em: new Date().toISOString() } };
    const adapter = async (config: InternalAxiosRequestConfig) => {
      return { data, status: 200, statusText: 'OK', headers: {}, config };
    };
    await apiClient.post(`${documents}/auto-reservar`, {}, { adapter, headers: { 'x-bypass-offline': '1' } });
  };
  await answered('deles', false);
  await answered('deles', false);
  await answered('nosso', true);
  await answered('nosso', false);

  vi.setSystemTime('2024-05-10T15:03:00Z');
  const reserveAgain = async (chave_grupo: string) =>
    (await apiClient.post(`${documents}/auto-reservar`, { ...group, chave_grupo })).data;
  expect(await reserveAgain('deles')).toMatchObject({ reservado: false, ja_impresso: true });
  expect(await reserveAgain('nosso')).toMatchObject({ reservado: true });
  expect(await station.queued()).toEqual([]);
});

test('a print that nobody reserved is logged too', async ({ station }) => {
  const row = await log({ ...group, reserva_id: 'do-servidor', quantidade_vias: 2, payload_snapshot: { a: 1 } });
  expect(row).toMatchObject({ tipo_impressao: 'manual', quantidade_vias: 2, vias_impressas: 2, status: 'sucesso' });
  expect(row.id).not.toBe('do-servidor');
  expect(await station.queued()).toMatchObject([{ tipo: 'preparo_impressao_historico_criar', payload: row }]);
  expect((await log({ ...group, id: 'escolhido' })).id).toBe('escolhido');
});
