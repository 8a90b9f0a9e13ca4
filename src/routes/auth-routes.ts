import { getConfigLocal, setConfigLocal } from '../controllers/sync/config-local.ts';
import type { HandleBridge } from './bridge-handler.ts';
import { notAvailableYet } from './not-available-yet.ts';

export function registerAuthRoutes(handle: HandleBridge): void {
  handle('seedOfflineLogin', async () => {
    try {
      return await notAvailableYet();
    } catch (error) {
      // The interface keeps the online login and goes on, so this line is all that tells of the failure.
      console.error('[IPC seed-offline-login] ERRO:', error instanceof Error ? error.message : error);
      throw error;
    }
  });
  handle('loginOffline', notAvailableYet);
  handle('listOfflineCompanies', notAvailableYet);
  handle('salvarUltimaEmpresa', notAvailableYet);
  handle('getUserMenus', notAvailableYet);
  handle('getConfigLocal', getConfigLocal);
  handle('setConfigLocal', setConfigLocal);
  handle('getCredenciaisReconexao', notAvailableYet);
}
