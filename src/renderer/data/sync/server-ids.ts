import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { QueuedPayload } from './sync-replay-table.ts';

// The server gives sales, quotes and cash movements ids of its own. Changes that were queued before know only the station's.

export async function keepServerId(bridge: TolvarinBridge, stationId: string, serverId: string): Promise<void> {
  await bridge.setConfigLocal({ chave: keyOf(stationId), valor: serverId });
}

/** The payload with the server's ids in these fields; an id that the station didn't make stays. */
export async function withServerIds(
  bridge: TolvarinBridge,
  payload: QueuedPayload,
  fields: readonly string[] = [],
): Promise<QueuedPayload> {
  const translated = { ...payload };
  for (const field of fields) {
    if (!payload[field]) continue;
    translated[field] = (await bridge.getConfigLocal({ chave: keyOf(payload[field]) })) ?? payload[field];
  }
  return translated;
}

function keyOf(stationId: unknown): string {
  return `sync_id:${stationId}`;
}
