import { isAxiosError } from 'axios';
import { apiClient } from '../api-client.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { beginOnlineSession, type Credentials, type LoginResponse, requestLogin } from './online-login.ts';
import { noteRefusedLogin } from './refused-login.ts';
import { getCompanyId, getStoredUser } from './session.ts';
import { notifyAuthChanged } from './session-store.ts';

/**
 * Turns an offline session into an online one, with the credentials that the host keeps; false when it keeps none. It logs in
 * with the server alone: an offline login would only begin the same session anew.
 */
export async function reconnectWithStoredCredentials(): Promise<boolean> {
  const userId = getStoredUser()?.id;
  const credentials = userId ? await getDesktopBridge()?.getCredenciaisReconexao({ userId }) : undefined;
  if (!userId || !credentials?.identifier || !credentials.password) return false;
  try {
    await reconnect(credentials);
  } catch (error) {
    if (isLoginRefusal(error)) noteRefusedLogin(userId);
    throw error;
  }
  return true;
}

/** For the user who works here: what is open on the screen belongs to them. */
export async function reconnect(credentials: Credentials): Promise<void> {
  const companyId = getCompanyId();
  const answer = await requestLogin(credentials);
  if (String(answer.usuario.id) !== String(getStoredUser()?.id)) {
    throw new Error('Este login é de outra pessoa. Para trocar de usuário, saia do sistema primeiro.');
  }
  if (mayOpen(answer, companyId)) {
    await beginOnlineSession(credentials, { ...answer, ultima_empresa_id: companyId });
    await rememberCompany(companyId);
  } else {
    await beginOnlineSession(credentials, answer);
  }
  notifyAuthChanged();
}

/** The password was changed, or the user may no longer log in. Too many tries (429) pass. */
export function isLoginRefusal(error: unknown): boolean {
  return isAxiosError(error) && [400, 401, 403, 404].includes(error.response?.status ?? 0);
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
