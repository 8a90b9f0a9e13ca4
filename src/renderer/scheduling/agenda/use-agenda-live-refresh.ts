import { useEffect } from 'react';
import { queryClient } from '../../data/query-client.ts';
import { buildWebSocketUrl } from '../../data/server-address.ts';
import { getToken } from '../../data/session/session.ts';
import { openLiveSocket } from '../../shell/live/live-socket.ts';
import { agendamentosKey } from '../agendamentos.ts';

const RETRY_MS = 3000;

/** Brings in what is booked elsewhere, also by customers, for as long as the page is open. */
export function useAgendaLiveRefresh(): void {
  useEffect(() => {
    const socket = openLiveSocket({
      address: agendaSocketUrl,
      retryMs: RETRY_MS,
      onReopen: refresh,
      onMessage: ({ type }) => {
        if (type === 'agendamento_criado') refresh();
      },
    });
    return () => socket.close();
  }, []);
}

function refresh(): void {
  void queryClient.invalidateQueries({ queryKey: agendamentosKey });
}

function agendaSocketUrl(): string {
  const token = getToken();
  return buildWebSocketUrl(`/api/agendamentos/ws${token && `?token=${encodeURIComponent(token)}`}`);
}
