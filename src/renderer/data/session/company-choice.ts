import { apiClient } from '../api-client.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { isServerRefusal } from '../network-failure.ts';
import { isOfflineMode } from '../offline-mode.ts';
import { canOpenOffline } from './offline-session-data.ts';
import { getStoredUser } from './session.ts';
import { storeCompanyId } from './session-store.ts';
import { forgetUntoldCompany, keepUntoldCompany } from './untold-company.ts';

/** Changes the company that the user works in. */
export async function selecionarEmpresa(companyId: string): Promise<void> {
  const userId = getStoredUser()?.id;
  try {
    await tellServer(companyId);
    if (userId) await getDesktopBridge()?.salvarUltimaEmpresa({ userId, companyId });
  } catch (error) {
    console.error('Erro ao salvar última empresa:', error);
    throw error;
  }
  storeCompanyId(companyId);
}

/** Offline the choice holds without the server, if the company can work here. The server hears of it later. */
async function tellServer(companyId: string): Promise<void> {
  try {
    await apiClient.post('auth/salvar-ultima-empresa', { empresa_id: companyId });
    forgetUntoldCompany();
  } catch (error) {
    if (!isOfflineMode() || isServerRefusal(error)) throw error;
    if (!(await canOpenOffline(companyId))) {
      throw new Error('Esta empresa ainda não foi carregada neste computador. Abra-a primeiro com conexão.');
    }
    keepUntoldCompany(companyId);
  }
}
