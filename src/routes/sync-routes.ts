/*
 * Binds each offline-sync operation name to the controller that answers it, through the handle
 * function it is given. Almost all names go straight to one function; saveOfflineTables alone
 * looks at the request first and picks one of three.
 */
import { loadInSteps } from '../controllers/sync/load-in-steps.ts';
import { readOfflineReadModel, saveOfflineReadModels } from '../controllers/sync/read-models.ts';
import { readOfflineTables } from '../controllers/sync/read-offline-tables.ts';
import { saveOfflineChange } from '../controllers/sync/save-offline-change.ts';
import { saveOfflineTables } from '../controllers/sync/save-offline-tables.ts';
import {
  countUnsentByCompany,
  listPendingSyncQueue,
  markOfflineSyncError,
  markOfflineSyncSuccess,
  queueOfflineSync,
  settleOfflineSyncItem,
} from '../controllers/sync/sync-queue.ts';
import { lerImagemCache } from '../services/imagens/cached-image.ts';
import type { HandleBridge } from './bridge-handler.ts';

export function registerSyncRoutes(handle: HandleBridge): void {
  handle('saveOfflineTables', (request) => {
    // A request with both load and queue goes to the stepped load, since load is tested first.
    if (request?.load) return loadInSteps(request, request.load);
    // An empty queue has length 0 and counts as none, so it goes to saveOfflineTables, as does a
    // missing request.
    return request?.queue?.length ? saveOfflineChange(request) : saveOfflineTables(request);
  });
  handle('saveOfflineReadModels', saveOfflineReadModels);
  handle('readOfflineTables', readOfflineTables);
  handle('readOfflineReadModel', readOfflineReadModel);
  handle('listPendingSyncQueue', listPendingSyncQueue);
  handle('countUnsentByCompany', countUnsentByCompany);
  handle('markOfflineSyncSuccess', markOfflineSyncSuccess);
  handle('markOfflineSyncError', markOfflineSyncError);
  handle('settleOfflineSyncItem', settleOfflineSyncItem);
  handle('queueOfflineSyncItem', queueOfflineSync);
  handle('lerImagemCache', lerImagemCache);
}
