/*
 * Saves each table and then queues each item, synchronously in one go, without the preparing ahead
 * that saveOfflineTables does. An error at any point leaves the transaction and undoes the earlier
 * tables and items.
 */
import { getDb } from '../../db/database.ts';
import { payloadRows } from '../../db/dynamic-columns.ts';
import type { BridgeAnswer } from '../../ipc/bridge.ts';
import type { SaveOfflineTables } from '../../ipc/sync-bridge.ts';
import { isLoginTable } from './login-rows.ts';
import { saveTableAtOnce } from './save-table.ts';
import { queueOfflineSync } from './sync-queue.ts';

/** Writes the rows of a change made here together with its queue items: a crash leaves both, or neither. */
export function saveOfflineChange({
  companyId,
  tables = {},
  replaceAll = false,
  queue = [],
}: Partial<SaveOfflineTables>): BridgeAnswer<'saveOfflineTables'> {
  const db = getDb();
  const totals: Record<string, number> = {};
  // Immediate takes the write lock at the start, before the first row is touched.
  db.transaction(() => {
    for (const [table, list] of Object.entries(tables)) {
      // Tables earlier in the loop are rolled back too.
      if (isLoginTable(table)) throw new Error('Os dados de acesso só podem ser alterados pelo servidor.');
      const save = { table, rows: payloadRows(list), companyId: companyId || null, replaceAll, replaceSaleRows: false };
      totals[table] = saveTableAtOnce(db, save);
    }
    for (const item of queue) queueOfflineSync(item);
  }).immediate();
  return { ok: true, totalTables: Object.keys(tables).length, totals };
}
