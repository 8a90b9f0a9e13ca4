import { apiClient } from '../../data/api-client.ts';
import { connections } from '../../data/client-connections.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { queryClient } from '../../data/query-client.ts';
import { buildWebSocketUrl } from '../../data/server-address.ts';
import { BurstTimers } from './burst-timers.ts';
import { type LiveSocket, openLiveSocket } from './live-socket.ts';

const RETRY_MS = 2500;

interface ChannelSession {
  token: string;
  empresaId: string;
}

let channel: (ChannelSession & { socket: LiveSocket }) | undefined;
const refreshes = new BurstTimers();

/** Keeps the comandas on the screen up to date with what other devices do. One channel for the whole interface. */
export function startComandasChannel({ token, empresaId }: ChannelSession): void {
  if (!token || !empresaId) return;
  if (channel?.token === token && channel.empresaId === empresaId) return;
  stopComandasChannel();
  const socket = openLiveSocket({
    address: () => comandasSocketUrl({ token, empresaId }),
    retryMs: RETRY_MS,
    onReopen() {
      invalidateComandaQueries();
      connections.refreshAfterLoss?.();
    },
    onMessage: ({ type, comanda_id, dados }) => {
      const id = comanda_id || dados?.id;
      if (type === 'comanda.changed' && id) refreshes.run(String(id), () => refreshComanda(String(id)));
    },
  });
  channel = { token, empresaId, socket };
}

export function stopComandasChannel(): void {
  channel?.socket.close();
  channel = undefined;
  refreshes.cancel();
}

export function comandasSocketUrl({ token, empresaId }: ChannelSession): string {
  return buildWebSocketUrl(`/api/comandas/ws?${new URLSearchParams({ token, empresaId })}`);
}

export function invalidateComandaQueries(): void {
  void queryClient.invalidateQueries({
    predicate: ({ queryKey }) => queryKey.some((part) => String(part).toLowerCase().includes('comanda')),
  });
}

/** Reading a comanda also brings the desktop edition's local copy up to date. */
async function refreshComanda(id: string): Promise<void> {
  try {
    await apiClient.get(`/comandas/${pathSegment(id)}`);
  } catch {
    // The screens ask for themselves below, and say what goes wrong.
  }
  invalidateComandaQueries();
}
