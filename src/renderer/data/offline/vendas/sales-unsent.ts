import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { SyncQueueItem } from '../../../../ipc/sync-bridge.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { isRefused } from '../../sync/refused-changes.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { sameId } from '../local-rows.ts';

/** What was changed here on a sale and waits for the server. A sale made here goes by two ids, the station's and the server's. */
export async function unsentSaleChanges(
  bridge: TolvarinBridge,
  companyId: string,
  ids: readonly unknown[],
): Promise<SyncQueueItem[]> {
  const { usuarioId: userId } = getSessionIdentity();
  const changes = await bridge.listPendingSyncQueue({ tipos, userId, companyId, limit: 10_000 });
  return changes.filter(({ id, referencia_id }) => !isRefused(id) && ids.some((sale) => sameId(sale, referencia_id)));
}

const tipos: ChangeKind[] = ['venda_abater', 'venda_cliente', 'venda_consumidor'];
