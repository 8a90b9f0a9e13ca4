import { apiClient } from '../api-client.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { beginOnlineSession, type LoginResponse, requestLogin } from './online-login.ts';
import { getCompanyId, getStoredUser } from './session.ts';
import { notifyAuthChanged } from './session-store.ts';

/**
 * Turns an offline session into an online one, with the credentials that the host keeps; false when it keeps none. It logs in
 * with the server alone: after an offline login the page would reload into the same offline session, over and over.
 */
export async function reconnectWithStoredCredentials(): Promise<boolean> {
  const userId = getStoredUser()?.id;
  const credentials = userId ? await getDesktopBridge()?.getCredenciaisReconexao({ userId }) : undefined;
  if (!credentials?.identifier || !credentials.password) return false;

  const companyId = getCompanyId();
  const answer = await requestLogin(credentials);
  if (mayOpen(answer, companyId)) {
    await beginOnlineSession(credentials, { ...answer, ultima_empresa_id: companyId });
    await rememberCompany(companyId);
  } else {
    await beginOnlineSession(credentials, answer);
  }
  notifyAuthChanged();
  return true;
}

/** The cashier stays in the company chosen while offline, where the unsent sales are. */
function mayOpen({ empresas }: LoginResponse, companyId: string): boolean {
  return empresas?.some(({ id }) => id === companyId) ?? false;
}

async function rememberCompany(companyId: string): Promise<void> {
  try {
    await apiClient.post('auth/salvar-ultima-empresa', { empresa_id: companyId });
  } catch (error) {
    console.error('Erro ao salvar última empresa:', error);
  }
}
