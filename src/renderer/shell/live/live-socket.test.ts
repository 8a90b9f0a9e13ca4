import { beforeEach, expect, test, vi } from 'vitest';
import { FakeWebSocket, fakeLiveChannels } from '../../../../testing/fake-sockets.ts';
import { OFFLINE_TOKEN } from '../../data/session/session.ts';
import { openLiveSocket } from './live-socket.ts';

let token: string;

beforeEach(() => {
  fakeLiveChannels();
  token = 'a';
  vi.stubGlobal('localStorage', { getItem: () => token });
});

test('a lost channel is tried again at its pace, with the address of that moment', () => {
  const happened: string[] = [];
  openLiveSocket({
    address: () => token,
    retryMs: 3000,
    onMessage: ({ type }) => happened.push(type),
    onReopen: () => happened.push('reopened'),
  });
  const [first] = FakeWebSocket.opened;
  first?.onopen?.();
  first?.tell('not a message');
  first?.tell({ type: 'novo_pedido' });

  token = 'b';
  first?.onerror?.();
  vi.advanceTimersByTime(2999);
  expect(FakeWebSocket.opened).toHaveLength(1);
  vi.advanceTimersByTime(1);
  FakeWebSocket.opened[1]?.close();
  vi.advanceTimersByTime(3000);
  FakeWebSocket.opened[2]?.onopen?.();

  expect(FakeWebSocket.opened.map(({ url }) => url)).toEqual(['a', 'b', 'b']);
  expect(happened).toEqual(['novo_pedido', 'reopened']);
});

test('a channel that began while the server was away has missed something too', () => {
  const onReopen = vi.fn();
  openLiveSocket({ address: () => 'a', retryMs: 3000, onMessage: vi.fn(), onReopen });
  FakeWebSocket.opened[0]?.onerror?.();
  vi.advanceTimersByTime(3000);
  FakeWebSocket.opened[1]?.onopen?.();
  expect(onReopen).toHaveBeenCalledOnce();
});

test('a channel that its owner closed stays closed, also while it waits for the next attempt', () => {
  const options = { address: () => 'a', retryMs: 3000, onMessage: vi.fn() };
  openLiveSocket(options).close();
  const lost = openLiveSocket(options);
  FakeWebSocket.opened[1]?.close();
  vi.advanceTimersByTime(1000);
  lost.close();
  vi.advanceTimersByTime(60_000);
  expect(FakeWebSocket.opened).toHaveLength(2);
});

test('a login that was made without the server opens its channels once it is a real one', () => {
  token = OFFLINE_TOKEN;
  openLiveSocket({ address: () => token, retryMs: 3000, onMessage: vi.fn() });
  vi.advanceTimersByTime(10_000);
  expect(FakeWebSocket.opened).toHaveLength(0);
  token = 'b';
  vi.advanceTimersByTime(3000);
  expect(FakeWebSocket.opened).toMatchObject([{ url: 'b' }]);
});
