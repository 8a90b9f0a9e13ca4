/*
 * Sends kitchen requests through apiClient with the offline routing connected, and checks the
 * answers, the rows kept on the station and the changes queued for the server. Each test saves its
 * own rows first and then acts only through requests. The clock stands still at NOW, so that ages
 * in hours fall exactly where the time windows are tested.
 */
import { afterEach, beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import type { PreparationItem } from '../../../comandas/preparo-record.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import * as offlineRouting from '../offline-routing.ts';

const NOW = Date.parse('2024-05-10T15:00:00.000Z');
const HOUR = 60 * 60 * 1000;
const ago = (hours: number) => new Date(NOW - hours * HOUR).toISOString();

beforeEach(() => {
  // Only Date is faked. Timers run for real, so awaited work that depends on them can't get stuck.
  vi.useFakeTimers({ toFake: ['Date'], now: NOW });
  connectClient(offlineRouting);
});
afterEach(() => void vi.useRealTimers());

test('the board shows what is open since yesterday, the history what was finished', async ({ station }) => {
  // The times are spread last, so they can also override a default such as destino or excluido.
  const item = (id: string, status_preparo: string, times: Partial<PreparationItem>) => {
    return { id, empresa_id: 'loja', destino: 'bar', origem: 'comanda', status_preparo, excluido: false, ...times };
  };
  // The ages lie on both sides of the limits: 23 and 25 hours around the board's one day, 6 and 8
  // days around the history's usual seven.
  await station.save({
    itens_preparo: [
      item('novo', 'pendente', { solicitado_em: ago(1), destino: 'cozinha' }),
      item('pronto', 'pronto', { solicitado_em: ago(23) }),
      item('sem-hora', 'preparando', { criado_em: ago(5) }),
      item('sem-fim', 'entregue', { solicitado_em: ago(9), atualizado_em: ago(8) }),
      item('esquecido', 'pendente', { solicitado_em: ago(25) }),
      item('apagado', 'pendente', { solicitado_em: ago(1), excluido: true }),
      item('entregue', 'entregue', { solicitado_em: ago(2), entregue_em: ago(6 * 24) }),
      item('cancelado', 'cancelado', { solicitado_em: ago(3), cancelado_em: ago(1) }),
      item('antigo', 'entregue', { solicitado_em: ago(4), entregue_em: ago(8 * 24) }),
    ],
  });
  const list = async (params: object) =>
    (await apiClient.get<PreparationItem[]>('/itens-preparo', { params })).data.map(({ id }) => id);

  // Requested 23, 5 and 1 hours ago, so oldest first. The board shows all open statuses, although
  // the request asks for 'pendente' alone.
  expect(await list({ board: true, status_preparo: 'pendente' })).toEqual(['pronto', 'sem-hora', 'novo']);
  expect(await list({ board: true, destino: 'cozinha' })).toEqual(['novo']);
  // 0 days counts as 7: ended 1 hour, 8 hours and 6 days ago, newest first, while 'antigo' at 8
  // days is left out.
  expect(await list({ historico: true, dias: 0 })).toEqual(['cancelado', 'sem-fim', 'entregue']);
  // 200 days is held at 90, which is still enough to bring in 'antigo'.
  expect(await list({ historico: true, dias: 200 })).toEqual(['cancelado', 'sem-fim', 'entregue', 'antigo']);
  // Without board or history there is no time limit, so the item of 25 hours ago is listed too.
  expect(await list({ status_preparo: 'pendente' })).toEqual(['esquecido', 'novo']);
});

test('an item tells what its product, line and comanda say today', async ({ station }) => {
  const empresa_id = 'loja';
  // The slash in the id shows that the path is split before its parts are decoded.
  await station.save({
    itens_preparo: [
      { id: 'u/1', empresa_id, produto_id: 'suco', comanda_id: 'c1', comanda_item_id: 'l1', quantidade: 1 },
    ],
    produtos: [{ id: 'suco', empresa_id, tempo_preparo_minutos: '10' }],
    comandas: [{ id: 'c1', empresa_id, numero: '12' }],
    itens_comanda: [{ id: 'l1', empresa_id, quantidade: 3 }],
  });
  // The text '10' comes back as a number, and the original quantity is the line's 3, not the
  // unit's 1. No delivery order is named, hence the null.
  expect((await apiClient.get('/itens-preparo/u%2F1')).data).toMatchObject({
    id: 'u/1',
    tempo_preparo_minutos: 10,
    quantidade_original: 3,
    comanda_numero: '12',
    numero_pedido: null,
  });
  expect((await apiClient.get('/itens-preparo/outro')).data).toBeNull();
});

test("a comanda's line follows its units through the kitchen", async ({ station }) => {
  // Both units belong to the same line, so the line's status has to be worked out from the two
  // together.
  const unit = { empresa_id: 'loja', origem: 'comanda', comanda_item_id: 'l1', status_preparo: 'pendente' };
  await station.save({
    itens_preparo: [
      { id: 'u1', ...unit },
      { id: 'u2', ...unit },
    ],
    itens_comanda: [{ id: 'l1', empresa_id: 'loja', status: 'pendente' }],
  });
  const lineAfter = async (id: string, status_preparo: string) => {
    await apiClient.patch(`/itens-preparo/${id}/status`, { status_preparo });
    return (await station.rows('itens_comanda'))[0]?.status;
  };

  // One unit is ready and the other still pending, so the line is under way.
  expect(await lineAfter('u1', 'pronto')).toBe('preparando');
  // Ready and delivered together make a line that is ready, as not all of it is handed over.
  expect(await lineAfter('u2', 'entregue')).toBe('pronto');
  // The request sent only a status; the line and origem in the payload come from the stored unit.
  expect((await station.queued())[0]).toMatchObject({
    tipo: 'preparo_status_atualizar',
    referencia_id: 'u1',
    payload: { id: 'u1', status_preparo: 'pronto', comanda_item_id: 'l1', origem: 'comanda' },
  });
  // The cancelled unit no longer counts, so the delivered one alone decides.
  expect(await lineAfter('u1', 'cancelado')).toBe('entregue');
  expect(await lineAfter('u2', 'cancelado')).toBe('cancelado');
  // A cancelled unit stays cancelled: the request succeeds but changes neither the unit nor its
  // line.
  expect(await lineAfter('u2', 'pronto')).toBe('cancelado');
  await expect(lineAfter('u2', 'frito')).rejects.toThrow('Status de preparo invalido.');
  await expect(lineAfter('u9', 'pronto')).rejects.toThrow('Item de preparo nao encontrado no cache local.');
});

test('what is cancelled on the comanda leaves the board, unless it is made already', async ({ station }) => {
  const empresa_id = 'loja';
  // Requested an hour ago, so a unit missing from the board can't be missing for its age.
  const unit = { empresa_id, origem: 'comanda', comanda_id: 'c1', comanda_item_id: 'l1', solicitado_em: ago(1) };
  await station.save({
    comandas: [{ id: 'c1', empresa_id, numero: '1', status: 'aberta' }],
    itens_comanda: [{ id: 'l1', empresa_id, comanda_id: 'c1', quantidade: 2, status: 'preparando' }],
    itens_preparo: [
      { id: 'u1', ...unit, status_preparo: 'pendente' },
      { id: 'u2', ...unit, status_preparo: 'pronto' },
    ],
  });
  await apiClient.delete('/comandas/c1/itens/l1', { data: { motivo_cancelamento: 'engano' } });
  expect((await apiClient.get('/itens-preparo', { params: { board: true } })).data).toMatchObject([{ id: 'u2' }]);
});

test('an item made by hand is checked, edited and deleted, and the server learns of each step', async ({ station }) => {
  // 'forno' exists but isn't active, which must be refused just like an unknown code.
  await station.save({
    estacoes_preparo: [
      { id: 'e1', empresa_id: 'loja', codigo: 'bar', ativo: true },
      { id: 'e2', empresa_id: 'loja', codigo: 'forno', ativo: false },
    ],
  });
  const create = (body: object) => apiClient.post('/itens-preparo', body);
  await expect(create({ descricao: ' ', destino: 'bar' })).rejects.toThrow('Descricao e obrigatoria.');
  await expect(create({ descricao: 'Suco', destino: 'forno' })).rejects.toThrow('Destino invalido.');

  const { data } = await create({ id: 'i1', descricao: ' Suco ', destino: 'bar', quantidade: 1.5 });
  expect(data).toMatchObject({ id: 'i1', descricao: 'Suco', quantidade: 1.5, status_preparo: 'pendente' });
  // A null destino is still a destino that was sent, so it is checked and refused.
  await expect(apiClient.put('/itens-preparo/i1', { destino: null })).rejects.toThrow('Destino invalido.');
  const edited = await apiClient.put('/itens-preparo/i1', { observacoes: 'sem gelo' });
  expect(edited.data).toMatchObject({ descricao: 'Suco', observacoes: 'sem gelo' });
  await apiClient.delete('/itens-preparo/i1');
  expect((await apiClient.get('/itens-preparo')).data).toEqual([]);
  // Refused requests leave nothing in the queue. An edit carries only the fields sent and the id,
  // a deletion the id alone.
  expect((await station.queued()).map(({ tipo, payload }) => [tipo, payload])).toEqual([
    ['preparo_item_criar', data],
    ['preparo_item_editar', { id: 'i1', observacoes: 'sem gelo' }],
    ['preparo_item_excluir', { id: 'i1' }],
  ]);
});

test('the settings keep a mode that is not sent, but not the stations', async ({ station }) => {
  const save = async (body: object) => (await apiClient.put('/itens-preparo/configuracoes', body)).data;
  const first = await save({ iniciar_preparo_automatico: { bar: true }, modo_impressao_pedido: 'por_categoria' });
  expect((await apiClient.get('/itens-preparo/configuracoes')).data).toEqual(first);
  const modo_impressao_pedido = 'por_categoria';
  // An empty body clears the stations' setting but leaves the print mode as it was.
  expect(await save({})).toEqual({ ...first, iniciar_preparo_automatico: {}, modo_impressao_pedido });
  // The second save goes to the same row instead of adding another.
  expect(await station.rows('itens_preparo_configuracoes')).toHaveLength(1);
});
