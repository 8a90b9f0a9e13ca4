import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { SyncQueueItem } from '../../../ipc/sync-bridge.ts';
import { type ChangeKind, type QueuedPayload, syncReplayTable } from './sync-replay-table.ts';
import type { SyncRun } from './sync-run.ts';

export type QueuedChange = Omit<SyncQueueItem, 'tipo' | 'payload'> & { tipo: ChangeKind; payload: QueuedPayload };

/** One run sends no more changes than this, beside those that the server has refused before. */
export const LONGEST_REPLAY = 100;

/** As a limit: all that waits. */
export const WHOLE_QUEUE = 10_000;

/** The changes to send, in their order. What was printed comes first, lest the server's answers print it again. */
export async function listQueuedChanges(
  bridge: TolvarinBridge,
  { usuarioId, companyId }: Pick<SyncRun, 'usuarioId' | 'companyId'>,
  limit: number,
  { isSetAside = false } = {},
): Promise<QueuedChange[]> {
  const listed = await bridge.listPendingSyncQueue({
    tipos: Object.keys(syncReplayTable),
    userId: usuarioId,
    companyId,
    limit,
    isSetAside,
  });
  const changes = listed as QueuedChange[];
  return changes.toSorted((a, b) => Number(isPrintHistory(b)) - Number(isPrintHistory(a)));
}

function isPrintHistory({ tipo }: QueuedChange): boolean {
  return tipo === 'preparo_impressao_historico_criar';
}
