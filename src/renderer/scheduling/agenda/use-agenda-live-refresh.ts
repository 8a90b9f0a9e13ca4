import { useEffect } from 'react';
import { queryClient } from '../../data/query-client.ts';
import { companySocketUrl } from '../../shell/live/company-socket-url.ts';
import { openLiveSocket } from '../../shell/live/live-socket.ts';
import { useCompanyId } from '../../shell/use-company-id.ts';
import { agendamentosKey } from '../agendamentos.ts';

const RETRY_MS = 3000;

/** Brings in what is booked elsewhere, also by customers, for as long as the page is open. */
export function useAgendaLiveRefresh(): void {
  const companyId = useCompanyId();
  useEffect(() => {
    const socket = openLiveSocket({
      address: () => companySocketUrl('agendamentos'),
      retryMs: RETRY_MS,
      onReopen: refresh,
      onMessage: ({ type }) => {
        if (type === 'agendamento_criado') refresh();
      },
    });
    return () => socket.close();
  }, [companyId]);
}

function refresh(): void {
  void queryClient.invalidateQueries({ queryKey: agendamentosKey });
}
