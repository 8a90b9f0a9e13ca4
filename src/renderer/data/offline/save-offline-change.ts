import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { NewSyncQueueItem, SaveOfflineTables } from '../../../ipc/sync-bridge.ts';
import { getSessionIdentity } from '../session/session.ts';
import type { ChangeKind } from '../sync/sync-replay-table.ts';

export interface OfflineChange extends Pick<NewSyncQueueItem, 'referenciaTabela' | 'referenciaId' | 'payload'> {
  tipo: ChangeKind;
}

/** Saves the rows and queues their changes for the server in one transaction: what the station shows is also sent. */
export async function saveOfflineChange(
  bridge: TolvarinBridge,
  companyId: string,
  tables: SaveOfflineTables['tables'],
  ...changes: OfflineChange[]
): Promise<void> {
  await bridge.saveOfflineTables({ companyId, tables, queue: queueItems(companyId, changes) });
}

export function queueItems(companyId: string, changes: readonly OfflineChange[]): NewSyncQueueItem[] {
  const { usuarioId, loggedUserId } = getSessionIdentity();
  const owner = { usuario_id: usuarioId || null, empresa_id: companyId, criado_por: loggedUserId || null };
  return changes.map((change) => ({ ...change, ...owner }));
}
