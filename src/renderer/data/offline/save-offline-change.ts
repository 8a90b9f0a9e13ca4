import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { NewSyncQueueItem, SaveOfflineTables } from '../../../ipc/sync-bridge.ts';
import { getSessionIdentity } from '../session/session.ts';

export type OfflineChange = Pick<NewSyncQueueItem, 'tipo' | 'referenciaTabela' | 'referenciaId' | 'payload'>;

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
  const usuario_id = getSessionIdentity().usuarioId || null;
  return changes.map((change) => ({ ...change, usuario_id, empresa_id: companyId }));
}
