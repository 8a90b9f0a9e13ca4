import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { pathSegment } from '../path-segment.ts';
import type { QueuedPayload } from './sync-replay-table.ts';

// The server gives sales, quotes and cash movements ids of its own. Changes that were queued before know only the station's.

export async function keepServerId(bridge: TolvarinBridge, stationId: string, serverId: string): Promise<void> {
  await bridge.setConfigLocal({ chave: keyOf(stationId), valor: serverId });
  sentFromThisPage.set(stationId, serverId);
}

const sentFromThisPage = new Map<string, string>();

/** A screen goes on holding the station's id of a record that has been sent meanwhile. */
export function serverIdOf(id: string): string {
  return sentFromThisPage.get(id) ?? id;
}

/** Of a record made on this station, at whatever time; null until it has been sent. */
export function findServerId(bridge: TolvarinBridge, stationId: string): Promise<string | null> {
  return bridge.getConfigLocal({ chave: keyOf(stationId) });
}

/** Whether a screen may still hold the ids that this station gave to the record's parts. */
export function wasSentFromThisPage(serverId: string): boolean {
  return [...sentFromThisPage.values()].includes(serverId);
}

/** The request for a sale, quote or cash movement made here, or one that names it, under the id that the server has given it. */
export function withServerRecordId<Request extends { url?: string; data?: unknown }>(request: Request): Request {
  request.url = request.url?.replace(/(?<=^\/?(?:vendas|orcamentos|caixa\/continuar)\/)[^/?]+/, (id) =>
    sentFromThisPage.has(id) ? pathSegment(serverIdOf(id)) : id,
  );
  if (request.data && typeof request.data === 'object') {
    const named = Object.entries(request.data).filter(
      ([field, id]) => namingFields.includes(field) && sentFromThisPage.has(id),
    );
    const serverIds = Object.fromEntries(named.map(([field, id]) => [field, serverIdOf(id)]));
    if (named.length > 0) request.data = { ...request.data, ...serverIds };
  }
  return request;
}

const namingFields = ['venda_id', 'orcamento_id'];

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
