import { beforeEach, expect, test, vi } from 'vitest';
import { FakeWebSocket, fakeLiveChannels } from '../../../../testing/fake-sockets.ts';
import { answerCalls } from '../../../../testing/server-answers.ts';
import { queryClient } from '../../data/query-client.ts';
import { startComandasChannel, stopComandasChannel } from './comandas-channel.ts';

const session = { token: 'a.b', empresaId: 'bar' };
let sent: unknown[];
const staleKeys = () =>
  queryClient
    .getQueryCache()
    .findAll({ stale: true, predicate: ({ state }) => state.isInvalidated })
    .map(({ queryKey }) => queryKey);

beforeEach(() => {
  fakeLiveChannels();
  vi.stubGlobal('location', new URL('https://loja.exemplo/sistema/comandas'));
  sent = answerCalls(new Error('sem resposta'));
  queryClient.clear();
  for (const queryKey of [['mesas', 'comandas-abertas'], ['Comanda', 7], ['produtos']]) {
    queryClient.setQueryData(queryKey, []);
  }
  return stopComandasChannel;
});

test('a burst of changes to a comanda reads it once, and its lists after that', async () => {
  startComandasChannel(session);
  const [socket] = FakeWebSocket.opened;
  expect(socket?.url).toBe('wss://loja.exemplo/api/comandas/ws?token=a.b&empresaId=bar');
  const changed = (id: unknown) => socket?.tell({ type: 'comanda.changed', comanda_id: id });

  changed(7);
  await vi.advanceTimersByTimeAsync(100);
  changed(7);
  socket?.tell({ type: 'comanda.changed', dados: { id: '8/9' } });
  socket?.tell({ type: 'comanda.changed' });
  socket?.tell({ type: 'cardapio.changed', comanda_id: 10 });
  await vi.advanceTimersByTimeAsync(119);
  expect(sent).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(sent).toEqual(['GET /comandas/7', 'GET /comandas/8%2F9']);
  await vi.runAllTimersAsync();
  expect(staleKeys()).toEqual([
    ['mesas', 'comandas-abertas'],
    ['Comanda', 7],
  ]);
});

test('one channel stands for one company, and nothing follows its end', async () => {
  startComandasChannel(session);
  startComandasChannel(session);
  startComandasChannel({ ...session, empresaId: '' });
  expect(FakeWebSocket.opened).toHaveLength(1);
  startComandasChannel({ ...session, empresaId: 'mercado' });
  expect(FakeWebSocket.opened.map(({ isClosed }) => isClosed)).toEqual([true, false]);

  FakeWebSocket.opened[1]?.tell({ type: 'comanda.changed', comanda_id: 7 });
  stopComandasChannel();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sent).toEqual([]);
  expect(FakeWebSocket.opened).toHaveLength(2);
});
