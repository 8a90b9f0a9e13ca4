import { isAxiosError } from 'axios';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { apiClient } from '../api-client.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { isNetworkFailure, isServerRefusal } from '../network-failure.ts';
import { isOfflineSession } from '../session/session.ts';
import { type ChangeBatch, collectComandaItemBatch } from './comanda-item-batch.ts';
import { listQueuedChanges, type QueuedChange } from './queued-change.ts';
import { replayLater } from './replay-later.ts';
import { buildReplayRequest, type ReplayRequest } from './replay-request.ts';
import { keepServerId } from './server-ids.ts';
import { lastSentChangeKey, writeConfigLocal } from './sync-markers.ts';
import { syncReplayTable } from './sync-replay-table.ts';
import { beginSyncRun, sharedRun, whileServerIsThere } from './sync-run.ts';

export interface SyncReplayResult {
  /** Changes found in the queue. */
  processed: number;
  synced: number;
  failed: number;
}

/** Sends the changes made without a connection to the server, oldest first. Calls during a run get that run. */
export const replaySyncQueue = sharedRun(replay);

const LONGEST_REQUEST_MS = 120_000;

async function replay(): Promise<SyncReplayResult> {
  const result: SyncReplayResult = { processed: 0, synced: 0, failed: 0 };
  const bridge = getDesktopBridge();
  const run = beginSyncRun();
  if (!bridge || isOfflineSession() || !run.usuarioId || !run.companyId) return result;

  const changes = await listQueuedChanges(bridge, run);
  result.processed = changes.length;
  const failed = new Set<string>();
  const unheard = new Set<string>();
  let lostAnswer = false;
  for (let position = 0; position < changes.length; ) {
    const batch = collectComandaItemBatch(changes, position);
    position += batch.length;
    // A later change of the same record must not overtake one that the server may still take.
    if (batch.some((change) => namedIds(change).some((id) => unheard.has(id)))) continue;

    try {
      const request = await buildReplayRequest(bridge, batch);
      if (!run.goesOn()) break;
      const answer = await send(request, {
        mayBeGone: !batch.some((change) => buildsOn(change, failed)),
        superseded: isSuperseded(batch[0], changes.slice(position)),
      });
      await writeConfigLocal(lastSentChangeKey(run.companyId), new Date().toISOString());
      for (const change of batch) await markSent(bridge, change, answer);
      result.synced += batch.length;
    } catch (error) {
      for (const change of batch) {
        failed.add(change.referencia_id);
        if (isAxiosError(error) && !isServerRefusal(error)) for (const id of namedIds(change)) unheard.add(id);
        await bridge.markOfflineSyncError({ queueId: change.id, errorMessage: failureMessage(error, batch) });
      }
      result.failed += batch.length;
      lostAnswer ||= isNetworkFailure(error);
    }
  }
  if (lostAnswer && run.goesOn()) replayLater();
  return result;
}

/** The record that a change concerns or makes, and those that must exist before it. */
function namedIds({ referencia_id, payload }: QueuedChange): string[] {
  return [referencia_id, payload.comandaId, payload.orcamento_id, payload.offline_id].filter(Boolean).map(String);
}

function buildsOn({ referencia_id, payload }: QueuedChange, records: Set<string>): boolean {
  return records.has(referencia_id) || records.has(String(payload.comandaId));
}

/**
 * Whether later changes name the record. The answer would set it back here until they are sent, and the line may drop before:
 * a closed comanda would be open again. A record that the server renumbers has to be kept from the answer all the same.
 */
function isSuperseded({ tipo, referencia_id, payload }: QueuedChange, later: readonly QueuedChange[]): boolean {
  const rule = syncReplayTable[tipo];
  if (rule?.renumbers || rule?.renumbered) return false;
  const record = JSON.stringify(payload.comandaId ?? payload.clienteId ?? referencia_id);
  return later.some((change) => JSON.stringify(change.payload).includes(record));
}

/** `mayBeGone`: a record to delete that the server doesn't know was deleted before, unless its creation is still to come. */
async function send(
  request: ReplayRequest,
  { mayBeGone, superseded }: { mayBeGone: boolean; superseded: boolean },
): Promise<ServerRecord | undefined> {
  const isDeleted = (status: number) => status === 404 && request.method === 'delete' && mayBeGone;
  const { data } = await whileServerIsThere((signal) =>
    apiClient.request({
      ...request,
      headers: { 'x-bypass-offline': '1' },
      validateStatus: (status) => (status >= 200 && status < 300) || isDeleted(status),
      timeout: LONGEST_REQUEST_MS,
      signal,
      __superseded: superseded,
    }),
  );
  return data;
}

interface ServerRecord {
  id?: string | number;
  venda?: { id?: string | number };
}

async function markSent(bridge: TolvarinBridge, change: QueuedChange, answer: ServerRecord | undefined): Promise<void> {
  const cleanup = await replacedRow(bridge, change, answer);
  await bridge.markOfflineSyncSuccess({ queueId: change.id, cleanup });
}

/** The station's copy of a record that the server keeps under another id. */
async function replacedRow(
  bridge: TolvarinBridge,
  { tipo, referencia_tabela, referencia_id, payload }: QueuedChange,
  answer: ServerRecord | undefined,
): Promise<{ table: string; id: string } | null> {
  if (tipo === 'cliente_credito_carregar') return { table: referencia_tabela, id: referencia_id };

  const table = syncReplayTable[tipo]?.renumbers;
  const serverId = String(answer?.venda?.id ?? answer?.id ?? '');
  const stationId = String(payload.offline_id ?? '');
  if (!table || !serverId || !stationId) return null;
  await keepServerId(bridge, stationId, serverId);
  return serverId === stationId ? null : { table, id: stationId };
}

function failureMessage(error: unknown, batch: ChangeBatch): string {
  const refusal = isAxiosError(error) ? error.response?.data : undefined;
  const message = refusal?.detalhe || refusal?.mensagem || (error as Error).message;
  return message || `Falha ao sincronizar ${batch.length > 1 ? 'pedido' : 'evento'} offline.`;
}
