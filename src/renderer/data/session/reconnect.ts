import { isAxiosError } from 'axios';
import { apiClient } from '../api-client.ts';
import { connections } from '../client-connections.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { queryClient } from '../query-client.ts';
import { loginPatienceMs } from '../request-limits.ts';
import { isNetworkLoginFailure, requestOfflineLogin } from './login.ts';
import type { LoginResponse } from './login-response.ts';
import { beginOnlineSession, type Credentials, requestLogin } from './online-login.ts';
import { noteRefusedLogin } from './refused-login.ts';
import { getCompanyId, getStoredUser, isOfflineSession } from './session.ts';
import { notifyAuthChanged, storeSession } from './session-store.ts';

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

/** Over a page whose login has expired. While the server is away, the desktop edition goes on with the login that its host keeps. */
export async function renewLogin(credentials: Credentials): Promise<void> {
  const bridge = getDesktopBridge();
  try {
    await reconnect(credentials, loginPatienceMs());
  } catch (error) {
    if (!bridge || !isNetworkLoginFailure(error)) throw error;
    const { token, usuario } = demandSameUser(await requestOfflineLogin(bridge, credentials));
    storeSession({ token, user: usuario });
    notifyAuthChanged();
  }
  void queryClient.invalidateQueries();
  if (!isOfflineSession()) connections.runDesktopSyncAfterLogin?.();
}

export async function reconnect(credentials: Credentials, patienceMs?: number): Promise<void> {
  const companyId = getCompanyId();
  const answer = demandSameUser(await requestLogin(credentials, patienceMs));
  if (mayOpen(answer, companyId)) {
    await beginOnlineSession(credentials, { ...answer, ultima_empresa_id: companyId });
    await rememberCompany(companyId);
  } else {
    await beginOnlineSession(credentials, answer);
  }
  notifyAuthChanged();
}

/** What is open on the screen belongs to the user who works here. */
function demandSameUser(login: LoginResponse): LoginResponse {
  if (String(login.usuario.id) === String(getStoredUser()?.id)) return login;
  throw new Error('Este login é de outra pessoa. Para trocar de usuário, saia do sistema primeiro.');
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
