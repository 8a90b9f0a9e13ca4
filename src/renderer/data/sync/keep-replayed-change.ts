import type { AxiosResponse } from 'axios';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { mirrorReplayedAnswer } from '../offline/mirror/mirror-response.ts';
import { writeInTurn } from '../offline/write-chain.ts';
import { compareChargedTotal } from './charged-totals.ts';
import type { ChangeBatch } from './comanda-item-batch.ts';
import { tellLateOrder } from './late-orders.ts';
import { listQueuedChanges, type QueuedChange, WHOLE_QUEUE } from './queued-change.ts';
import { keepOwnState } from './quote-states.ts';
import { isRefused } from './refused-changes.ts';
import { keepServerId } from './server-ids.ts';
import { replayRuleOf } from './sync-replay-table.ts';
import type { SyncRun } from './sync-run.ts';
import { noteLocalChange } from './writes-under-way.ts';

/** Keeps the server's answer to a replayed change and takes the change off the queue. No request sees the steps between. */
export function keepReplayedChange(
  bridge: TolvarinBridge,
  run: SyncRun,
  batch: ChangeBatch,
  answer: AxiosResponse,
): Promise<void> {
  return writeInTurn(async () => {
    noteLocalChange();
    const [first] = batch;
    await compareChargedTotal(bridge, run, first, answer.data).catch(warn);
    await tellLateOrder(bridge, run, first, answer.data).catch(warn);
    const renumbered = renumberedRecord(first, answer.data);
    if (renumbered) await keepServerId(bridge, renumbered.stationId, renumbered.serverId);

    if (first.tipo.startsWith('orcamento_')) await keepOwnState(bridge, first.payload.atualizado_em, answer.data);

    const isRenumbered = renumbered && renumbered.serverId !== renumbered.stationId;
    const replaced = isRenumbered ? { table: renumbered.table, id: renumbered.stationId } : undefined;
    if (!(await isSuperseded(bridge, run, batch))) await mirrorReplayedAnswer(answer, replaced).catch(warn);
    // The mirror may have kept nothing: an answer can come without the record.
    for (const { id } of batch) await bridge.markOfflineSyncSuccess({ queueId: id, cleanup: replaced ?? null });
  });
}

interface ServerRecord {
  id?: string | number;
  venda?: { id?: string | number };
}

/** The record that the change has made, where the server gives it an id of its own. */
function renumberedRecord({ tipo, payload }: QueuedChange, answer: ServerRecord | undefined) {
  const table = replayRuleOf(tipo).renumbers;
  const serverId = String(answer?.venda?.id ?? answer?.id ?? '');
  const stationId = String(payload.offline_id ?? '');
  return table && serverId && stationId ? { table, stationId, serverId } : undefined;
}

/**
 * Whether later changes name the record. The answer would set it back here until they are sent, and the line may drop before:
 * a closed comanda would be open again. A record that the server renumbers has to be kept from the answer all the same.
 */
async function isSuperseded(bridge: TolvarinBridge, run: SyncRun, batch: ChangeBatch): Promise<boolean> {
  const [{ tipo, referencia_id, payload }] = batch;
  const rule = replayRuleOf(tipo);
  if (rule.renumbers || rule.stationIds) return false;
  const record = JSON.stringify(payload.comandaId ?? payload.clienteId ?? referencia_id);
  const isLater = ({ id }: QueuedChange) => !isRefused(id) && !batch.some((sent) => sent.id === id);
  const queued = await listQueuedChanges(bridge, run, WHOLE_QUEUE);
  return queued.some((change) => isLater(change) && change.payload_json.includes(record));
}

/** The server has the change all the same, and the warm-up follows. */
function warn(error: unknown): void {
  console.warn('[DesktopSync] Falha ao guardar a resposta do servidor', error);
}
