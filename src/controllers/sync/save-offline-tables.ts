import { getDb } from '../../db/database.ts';
import { isPlainRecord, payloadRows } from '../../db/dynamic-columns.ts';
import { createPause } from '../../db/in-pieces.ts';
import type { BridgeAnswer } from '../../ipc/bridge.ts';
import type { SaveOfflineTables } from '../../ipc/sync-bridge.ts';
import { precacheImagensDeTables } from '../../services/imagens/precache-imagens.ts';
import { isLoginTable, mergeLoginRows } from './login-rows.ts';
import { saveTable } from './save-table.ts';

/** Writes rows of the server, or of changes made here, into the local tables of the same names. */
export async function saveOfflineTables({
  companyId,
  tables = {},
  replaceAll = false,
  replaceSaleRows = false,
}: Partial<SaveOfflineTables> = {}): Promise<BridgeAnswer<'saveOfflineTables'>> {
  if (!isPlainRecord(tables)) return { ok: false, totalTables: 0, totals: {} };

  const db = getDb();
  const pause = createPause();
  const totals: Record<string, number> = {};
  for (const [table, list] of Object.entries(tables)) {
    const rows = payloadRows(list);
    totals[table] = isLoginTable(table)
      ? db.transaction(() => mergeLoginRows(db, table, rows)).immediate()
      : await saveTable(db, { table, rows, companyId: companyId || null, replaceAll, replaceSaleRows }, pause);
    await pause();
  }

  precacheImagensDeTables(tables).catch((error: Error) =>
    console.warn('[saveOfflineTables] pré-cache de imagens falhou:', error.message),
  );
  return { ok: true, totalTables: Object.keys(tables).length, totals };
}
