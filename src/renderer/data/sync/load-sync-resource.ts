import type { SaveOfflineTables } from '../../../ipc/sync-bridge.ts';
import { apiClient } from '../api-client.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { saveReadModels } from '../offline/read-models.ts';
import { getStationId } from '../session/station-id.ts';
import { markResourceSeeded } from './sync-markers.ts';
import type { SyncResource } from './sync-resources.ts';
import { type SyncRun, whileServerIsThere } from './sync-run.ts';

/** What the server sends to be stored: rows by their table, and whole answers by their request. */
export interface SyncPayload {
  tables?: SaveOfflineTables['tables'];
  readModels?: Record<string, unknown>;
}

/** A year of sales over a slow line. */
const LONGEST_REQUEST_MS = 600_000;

/** Brings one resource in the local database up to the server's present state. */
export async function loadSyncResource(
  { resourceKey, endpoint, replaceAll = true }: SyncResource,
  run: SyncRun,
  replaceSaleRows = false,
): Promise<void> {
  const bridge = getDesktopBridge();
  if (!bridge) return;
  stopWhenOver(run);
  const { tables = {}, readModels = {} } = await fetchSyncPayload(endpoint);
  stopWhenOver(run);

  const { companyId } = run;
  const resultado = await bridge.saveOfflineTables({ companyId, tables, replaceAll, replaceSaleRows });
  const hasReadModels = Object.keys(readModels).length > 0;
  const readModelsResultado = hasReadModels ? await saveReadModels(bridge, companyId, readModels) : undefined;
  console.log('[DesktopSync] Recurso sincronizado', {
    resourceKey,
    endpoint,
    tabelas: lengths(tables, 0),
    readModels: lengths(readModels, 1),
    resultado,
    readModelsResultado,
  });
  await markResourceSeeded(companyId, resourceKey);
}

export async function fetchSyncPayload(endpoint: string): Promise<SyncPayload> {
  const stationId = getStationId();
  const headers = { 'x-bypass-offline': '1', ...(stationId && { 'x-device-id': stationId }) };
  const { data } = await whileServerIsThere((signal) =>
    apiClient.get<SyncPayload | null>(endpoint, { headers, timeout: LONGEST_REQUEST_MS, signal }),
  );
  return data ?? {};
}

/** Another login's token would load another company's data. */
function stopWhenOver(run: SyncRun): void {
  if (!run.goesOn()) throw new Error('A sincronização parou: a conexão, o usuário ou a empresa mudou.');
}

function lengths(values: Record<string, unknown>, ofOthers: number): Record<string, number> {
  const lengthOf = (value: unknown) => {
    const list = Array.isArray(value) ? value : (value as { rows?: unknown } | null)?.rows;
    return Array.isArray(list) ? list.length : ofOthers;
  };
  return Object.fromEntries(Object.entries(values).map(([name, value]) => [name, lengthOf(value)]));
}
