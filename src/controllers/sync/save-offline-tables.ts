import { getDb } from '../../db/database.ts';
import { isPlainRecord, payloadRows } from '../../db/dynamic-columns.ts';
import { createPause } from '../../db/in-pieces.ts';
import type { BridgeAnswer } from '../../ipc/bridge.ts';
import type { SaveOfflineTables } from '../../ipc/sync-bridge.ts';
import { precacheImagensDeTables } from '../../services/imagens/precache-imagens.ts';
import { isLoginTable, mergeLoginRows } from './login-rows.ts';
import { type PreparedTable, prepareTable } from './save-table.ts';
import { removeReplacedRow } from './sync-queue-cleanup.ts';

/** Writes rows of the server, or of changes made here, into the local tables of the same names: all of them, or none. */
export async function saveOfflineTables(
  request: Partial<SaveOfflineTables> = {},
): Promise<BridgeAnswer<'saveOfflineTables'>> {
  if (request.tables !== undefined && !isPlainRecord(request.tables)) return { ok: false, totalTables: 0, totals: {} };
  const prepared = await prepareTables(request);
  try {
    return getDb().transaction(prepared.write).immediate();
  } finally {
    prepared.discard();
  }
}

export interface PreparedTables {
  /** Inside the caller's transaction. */
  write(): BridgeAnswer<'saveOfflineTables'>;
  /** Written or not, what was prepared has to go. */
  discard(): void;
}

/** Does what can be done ahead of the writing, and lets the host answer other calls meanwhile. */
export async function prepareTables({
  companyId,
  tables = {},
  replaceAll = false,
  replaceSaleRows = false,
  replaced,
}: Partial<SaveOfflineTables>): Promise<PreparedTables> {
  const db = getDb();
  const pause = createPause();
  const prepared = new Map<string, PreparedTable>();
  const discard = () => {
    for (const table of prepared.values()) table.discard();
  };
  try {
    for (const [table, list] of Object.entries(tables)) {
      const save = { table, rows: payloadRows(list), companyId: companyId || null, replaceAll, replaceSaleRows };
      const ofLogins = isLoginTable(table) && { write: () => mergeLoginRows(db, table, save.rows), discard() {} };
      prepared.set(table, ofLogins || (await prepareTable(db, save, pause)));
    }
  } catch (error) {
    discard();
    throw error;
  }

  function write() {
    const totals = Object.fromEntries(Array.from(prepared, ([name, table]) => [name, table.write()]));
    if (replaced) removeReplacedRow(db, replaced.table, replaced.id);
    precacheImagensDeTables(tables).catch((error: Error) =>
      console.warn('[saveOfflineTables] pré-cache de imagens falhou:', error.message),
    );
    return { ok: true, totalTables: prepared.size, totals };
  }
  return { write, discard };
}
