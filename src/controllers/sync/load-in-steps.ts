/*
 * Collects rows and read models in memory over several calls that share one module-level load, and
 * writes them together at the end. The steps go begin, add as often as needed, prepare, save:
 * prepare takes the rows gathered so far, and save throws without it. Steps after begin have to
 * carry its id.
 */
import { getDb } from '../../db/database.ts';
import { type PayloadRow, payloadRows } from '../../db/dynamic-columns.ts';
import type { BridgeAnswer } from '../../ipc/bridge.ts';
import type { LoadStep, SaveOfflineTables } from '../../ipc/sync-bridge.ts';
import { keepPicturesOf, prepareReadModels } from './read-models.ts';
import { type PreparedTables, prepareTables } from './save-offline-tables.ts';

interface Load {
  id: string;
  tables: Map<string, PayloadRow[]>;
  readModels: Record<string, unknown>;
  readModelWrites: (() => void)[];
  prepared?: PreparedTables;
}

/** The page loads one resource at a time, so a new load ends one that was broken off. */
let current: Load | undefined;

/** Gathers a resource of the warm-up piece by piece, and saves it in one transaction. Until then the earlier data stay whole. */
export async function loadInSteps(
  { tables = {}, ...how }: Partial<SaveOfflineTables>,
  { id, step, readModels = {} }: LoadStep,
): Promise<BridgeAnswer<'saveOfflineTables'>> {
  if (step === 'begin') {
    current?.prepared?.discard();
    current = { id, tables: new Map(), readModels: {}, readModelWrites: [] };
  }
  const load = current;
  if (load?.id !== id) throw new Error('A carga dos dados foi interrompida.');

  if (step === 'add') {
    for (const [table, list] of Object.entries(tables)) {
      // Rows append in the order they came: two adds of 500 for one table make 1000.
      load.tables.set(table, (load.tables.get(table) ?? []).concat(payloadRows(list)));
    }
    Object.assign(load.readModels, readModels);
    if (Object.keys(readModels).length > 0) load.readModelWrites.push(prepareReadModels(how.companyId, readModels));
  } else if (step === 'prepare') {
    load.prepared = await prepareTables({ ...how, tables: Object.fromEntries(load.tables) });
    // A begin during the await found nothing to discard, because the prepared tables are assigned
    // only now.
    if (load !== current) load.prepared.discard();
  } else if (step === 'save') {
    // Cleared before writing, so a failed save has to start again from begin.
    current = undefined;
    return save(load);
  }
  return { ok: true, totalTables: 0, totals: {} };
}

function save({ prepared, readModels, readModelWrites }: Load): BridgeAnswer<'saveOfflineTables'> {
  if (!prepared) throw new Error('A carga dos dados foi interrompida.');
  try {
    const writeAll = getDb().transaction(() => {
      // In order of arrival, so a key that came twice keeps its later answer.
      for (const write of readModelWrites) write();
      return prepared.write();
    });
    const answer = writeAll.immediate();
    keepPicturesOf(readModels);
    return answer;
  } finally {
    prepared.discard();
  }
}
