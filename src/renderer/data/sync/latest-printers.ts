import { type PrinterConfigMap, printerPatchOf } from '../company/impressao-record.ts';
import { idText } from '../offline/local-rows.ts';
import { readFromServer } from './read-from-server.ts';
import type { QueuedPayload } from './sync-replay-table.ts';

const LONGEST_READ_MS = 30_000;

/** Queued printers beside the station's others as the server has them by now: its route empties what is left out. */
export async function besideLatestPrinters(companyId: string, printers: QueuedPayload): Promise<QueuedPayload> {
  const path = `/empresa/impressao?device_id=${encodeURIComponent(idText(printers.device_id))}`;
  const stored = await readFromServer<PrinterConfigMap>(companyId, path, LONGEST_READ_MS);
  return { ...printerPatchOf(stored), ...printers };
}
