import { useEffect, useRef } from 'react';
import { clientesKey } from '../../customers/clientes.ts';
import { useBackendStatus } from '../../data/backend-status.ts';
import { queryClient } from '../../data/query-client.ts';
import { isOfflineSession } from '../../data/session/session.ts';
import { runDesktopSyncAfterLogin } from '../../data/sync/desktop-sync.ts';
import { replaySyncQueue } from '../../data/sync/replay-sync-queue.ts';
import { combosKey } from '../../products/combos.ts';
import { produtosKey } from '../../products/produtos.ts';
import { statusCaixaKey } from '../../sales/caixa.ts';
import { contasReceberKey, pendingSalesKey } from '../../sales/contas-receber.ts';
import { salesSearchKey } from '../../sales/vendas.ts';
import { useCompanyId } from '../use-company-id.ts';

/** Synchronises the desktop edition when it starts and whenever the server is back. Runs that meet are one run. */
export function useServerReturn(isSessionSettled: boolean): void {
  const { isDesktopApp, isBackendOnline } = useBackendStatus();
  const hasCompany = useCompanyId() !== '';
  const canSync = isDesktopApp && isBackendOnline && isSessionSettled && hasCompany && !isOfflineSession();
  const wasAway = useRef(false);

  useEffect(() => {
    if (!isBackendOnline) wasAway.current = true;
  }, [isBackendOnline]);

  useEffect(() => {
    if (!canSync) return;
    if (wasAway.current) void sendAndRefresh();
    else runDesktopSyncAfterLogin();
    wasAway.current = false;
  }, [canSync]);
}

/** What was sold without the server goes there first, then the open lists show it. */
async function sendAndRefresh(): Promise<void> {
  await replaySyncQueue().catch(() => undefined);
  for (const queryKey of listsOfTheDay) void queryClient.invalidateQueries({ queryKey });
  runDesktopSyncAfterLogin();
}

const listsOfTheDay = [
  statusCaixaKey,
  produtosKey,
  combosKey,
  clientesKey,
  salesSearchKey,
  pendingSalesKey,
  contasReceberKey,
];
