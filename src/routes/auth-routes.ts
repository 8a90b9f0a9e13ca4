import { salvarUltimaEmpresa } from '../controllers/autenticacao/last-login.ts';
import { loginOffline } from '../controllers/autenticacao/login-offline.ts';
import { isLoginSetting, isSecretSetting } from '../controllers/autenticacao/login-secrets.ts';
import { listOfflineCompanies } from '../controllers/autenticacao/offline-companies.ts';
import { getCredenciaisReconexao } from '../controllers/autenticacao/reconnection-credentials.ts';
import { seedOfflineLogin } from '../controllers/autenticacao/seed-offline-login.ts';
import { getUserMenus } from '../controllers/autenticacao/user-menus.ts';
import { getConfigLocal, setConfigLocal } from '../controllers/sync/config-local.ts';
import type { HandleBridge } from './bridge-handler.ts';

export function registerAuthRoutes(handle: HandleBridge): void {
  handle('seedOfflineLogin', (request) => {
    try {
      return seedOfflineLogin(request);
    } catch (error) {
      // The interface keeps the online login and goes on, so this line is all that tells of the failure.
      console.error('[IPC seed-offline-login] ERRO:', error instanceof Error ? error.message : error);
      throw error;
    }
  });
  handle('loginOffline', loginOffline);
  handle('listOfflineCompanies', listOfflineCompanies);
  handle('salvarUltimaEmpresa', salvarUltimaEmpresa);
  handle('getUserMenus', getUserMenus);
  handle('getConfigLocal', (request) => (isSecretSetting(request?.chave) ? null : getConfigLocal(request)));
  handle('setConfigLocal', (request) => (isLoginSetting(request?.chave) ? { ok: false } : setConfigLocal(request)));
  handle('getCredenciaisReconexao', getCredenciaisReconexao);
}
