import type { HandleBridge } from './bridge-handler.ts';
import { notAvailableYet } from './not-available-yet.ts';

export function registerSyncRoutes(handle: HandleBridge): void {
  handle('saveOfflineTables', notAvailableYet);
  handle('saveOfflineReadModels', notAvailableYet);
  handle('readOfflineTables', notAvailableYet);
  handle('readOfflineReadModel', notAvailableYet);
  handle('listPendingSyncQueue', notAvailableYet);
  handle('markOfflineSyncSuccess', notAvailableYet);
  handle('markOfflineSyncError', notAvailableYet);
  handle('queueOfflineSyncItem', notAvailableYet);
  handle('lerImagemCache', notAvailableYet);
}
