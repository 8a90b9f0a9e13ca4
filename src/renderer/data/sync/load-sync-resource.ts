import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { SaveOfflineTables } from '../../../ipc/sync-bridge.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { newId } from '../new-id.ts';
import { inStoredForm, replaceReadModels } from '../offline/read-models.ts';
import { fetchSyncPayload, type SyncPayload } from './fetch-sync-payload.ts';
import { keepSnapshot } from './keep-snapshot.ts';
import { markResourceSeeded } from './sync-markers.ts';
import type { SyncResource } from './sync-resources.ts';
import type { SyncRun } from './sync-run.ts';

/** More in one call would be felt at the counter, in the page and in the host. */
const CHARACTERS_PER_CALL = 150_000;

/** Brings one resource in the local database up to the server's present state: all of it, or nothing. */
export async function loadSyncResource(resource: SyncResource, run: SyncRun): Promise<void> {
  const bridge = getDesktopBridge();
  if (!bridge) return;
  const { resourceKey, endpoint, replaceAll = true, replaceSaleRows = false } = resource;
  const { companyId } = run;

  await keepSnapshot(
    async () => {
      stopWhenOver(run);
      const payload = await fetchSyncPayload(companyId, endpoint);
      stopWhenOver(run);
      return { ...payload, save: await handToHost(bridge, { companyId, replaceAll, replaceSaleRows }, payload) };
    },
    async ({ tables = {}, readModels = {}, save }) => {
      stopWhenOver(run);
      const resultado = await replaceReadModels(bridge, companyId, readModels, save);
      const lengthsOfAll = { tabelas: lengths(tables, 0), readModels: lengths(readModels, 1) };
      console.log('[DesktopSync] Recurso sincronizado', { resourceKey, endpoint, ...lengthsOfAll, resultado });
    },
  );
  await markResourceSeeded(companyId, resourceKey);
}

/** The slow part of the storing, which changes nothing yet. It answers the short rest. */
async function handToHost(
  bridge: TolvarinBridge,
  how: Omit<SaveOfflineTables, 'tables'>,
  { tables = {}, readModels = {} }: SyncPayload,
) {
  const id = newId();
  const send = (load: Omit<NonNullable<SaveOfflineTables['load']>, 'id'>, piece: SaveOfflineTables['tables'] = {}) =>
    bridge.saveOfflineTables({ ...how, tables: piece, load: { id, ...load } });

  await send({ step: 'begin' });
  for (const [table, list] of Object.entries(tables)) {
    const rows = Array.isArray(list) ? list : [];
    const rowsPerCall = Math.ceil(CHARACTERS_PER_CALL / JSON.stringify(rows.slice(0, 1)).length);
    // An empty table is sent too: it takes the stored rows away.
    for (let start = 0; start === 0 || start < rows.length; start += rowsPerCall) {
      await send({ step: 'add' }, { [table]: rows.slice(start, start + rowsPerCall) });
    }
  }
  for (const [key, model] of Object.entries(inStoredForm(readModels))) {
    await send({ step: 'add', readModels: { [key]: model } });
  }
  await send({ step: 'prepare' });
  return () => send({ step: 'save' });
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
