import type { HandleBridge } from '../routes/bridge-handler.ts';
import { notAvailableYet } from '../routes/not-available-yet.ts';

export function registerUpdateRoutes(handle: HandleBridge): void {
  handle('getUpdateStatus', notAvailableYet);
  handle('checkForUpdates', notAvailableYet);
  handle('installUpdate', notAvailableYet);
  handle('getForceReinstallStatus', notAvailableYet);
  handle('forceReinstall', notAvailableYet);
}
