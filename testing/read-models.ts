import type { TolvarinBridge } from '../src/ipc/bridge.ts';
import { inStoredForm, replaceReadModels } from '../src/renderer/data/offline/read-models.ts';

/** Stores answers of the server, as the synchronisation does. */
export function saveReadModels(bridge: TolvarinBridge, companyId: string, readModels: Record<string, unknown>) {
  const save = () => bridge.saveOfflineReadModels({ companyId, readModels: inStoredForm(readModels) });
  return replaceReadModels(bridge, companyId, readModels, save);
}
