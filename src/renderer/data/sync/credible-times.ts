import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { onServerClock } from '../server-clock.ts';
import { instantOf } from '../time-order.ts';
import { listQueuedChanges, type QueuedChange, WHOLE_QUEUE } from './queued-change.ts';
import { lastWarmUpKey, readConfigLocal } from './sync-markers.ts';
import type { SyncRun } from './sync-run.ts';

const YEAR_MS = 365 * 24 * 60 * 60 * 1000;

/** By the id of the queue item, since this start: one that is refused and sent again later still counts in its shift. */
const corrected = new Map<string, string>();

/**
 * The changes to send. What seems older than a year, or still to come, was made on a wrong clock, as after a power cut, and no
 * shift, search or report of its day would have it. It counts from just before the change that followed once the clock was right, or
 * from now. No two get the same time: a register opens before it takes money, and closes after it.
 */
export async function listCredibleChanges(
  bridge: TolvarinBridge,
  run: SyncRun,
  limit: number,
): Promise<QueuedChange[]> {
  const changes = await listQueuedChanges(bridge, run, limit);
  const now = Date.now();
  // Where the clock has fallen back since the last synchronisation, what lies ahead may be right.
  const isBehind = instantOf(await readConfigLocal(lastWarmUpKey(run.companyId))) > now;
  const isCredible = (change: QueuedChange) => {
    const time = instantOf(timeOf(change));
    return time >= now - YEAR_MS && (time <= now || isBehind);
  };
  // The change that followed may have to wait for a later run.
  const waiting = changes.every(isCredible) ? [] : await listQueuedChanges(bridge, run, WHOLE_QUEUE);
  let following = now;
  for (const change of waiting.toReversed()) {
    if (!isCredible(change)) corrected.set(change.id, new Date(following - 1).toISOString());
    following = instantOf(timeOf(change));
  }
  return changes.map((change) => ({ ...change, criado_em: onServerClock(timeOf(change)) }));
}

function timeOf({ id, criado_em }: QueuedChange): string {
  return corrected.get(id) ?? criado_em;
}
