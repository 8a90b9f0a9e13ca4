import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { NewSyncQueueItem } from '../../../ipc/sync-bridge.ts';
import { getSessionIdentity } from '../session/session.ts';

export type OfflineChange = Pick<NewSyncQueueItem, 'tipo' | 'referenciaTabela' | 'referenciaId' | 'payload'>;

/** Keeps a change, already saved in the local tables, until the server has taken it. */
export async function queueOfflineChange(
  bridge: TolvarinBridge,
  companyId: string,
  change: OfflineChange,
): Promise<void> {
  const usuario_id = getSessionIdentity().usuarioId || null;
  await bridge.queueOfflineSyncItem({ ...change, usuario_id, empresa_id: companyId });
}
