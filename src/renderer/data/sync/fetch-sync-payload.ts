import type { SaveOfflineTables } from '../../../ipc/sync-bridge.ts';
import { getLargeAnswer } from '../large-answer.ts';
import { getStationId } from '../session/station-id.ts';

/** What the server sends to be stored: rows by their table, and whole answers by their request. */
export interface SyncPayload {
  tables?: SaveOfflineTables['tables'];
  readModels?: Record<string, unknown>;
}

/** A year of sales over a slow line. */
const LONGEST_REQUEST_MS = 600_000;

export async function fetchSyncPayload(companyId: string, endpoint: string): Promise<SyncPayload> {
  const stationId = getStationId();
  const payload = await getLargeAnswer(endpoint, {
    headers: { 'x-bypass-offline': '1', 'x-company-id': companyId, ...(stationId && { 'x-device-id': stationId }) },
    timeout: LONGEST_REQUEST_MS,
  });
  return payload ?? {};
}
