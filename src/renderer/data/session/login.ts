import { isAxiosError } from 'axios';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { connections } from '../client-connections.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { loginPatienceMs } from '../request-limits.ts';
import type { LoginResponse } from './login-response.ts';
import { beginOnlineSession, type Credentials, requestLogin } from './online-login.ts';
import { OFFLINE_TOKEN } from './session.ts';
import { notifyAuthChanged, storeSession } from './session-store.ts';

/** Logs in with the server; where the desktop edition can't reach it, with the login that the host keeps. */
export async function loginWithOfflineFallback(identifier: string, password: string): Promise<LoginResponse> {
  const credentials = { identifier, password };
  try {
    return await loginOnline(credentials);
  } catch (error) {
    const bridge = getDesktopBridge();
    if (!bridge || !isNetworkLoginFailure(error)) throw error;
    return loginOffline(bridge, credentials);
  }
}

/** True when the failure means that the server was out of reach, not that it refused. */
export function isNetworkLoginFailure(error: unknown): boolean {
  if (isAxiosError(error) && error.response) return error.response.status >= 500;
  const message = error instanceof Error ? error.message.toLowerCase() : '';
  return OUT_OF_REACH.some((words) => message.includes(words));
}

const OUT_OF_REACH = ['network', 'servidor', 'failed to fetch', 'load failed', 'timeout', 'conectar'];

async function loginOnline(credentials: Credentials): Promise<LoginResponse> {
  const login = await requestLogin(credentials, loginPatienceMs());
  if (await beginOnlineSession(credentials, login)) connections.runDesktopSyncAfterLogin?.(login.ultima_empresa_id);
  notifyAuthChanged();
  return login;
}

async function loginOffline(bridge: TolvarinBridge, credentials: Credentials): Promise<LoginResponse> {
  const login = await requestOfflineLogin(bridge, credentials);
  const { token, usuario, deviceId, ultima_empresa_id } = login;
  storeSession({ token, user: usuario, deviceId, companyId: ultima_empresa_id });
  notifyAuthChanged();
  return login;
}

/** Asks the host, and changes nothing here yet. */
export async function requestOfflineLogin(bridge: TolvarinBridge, credentials: Credentials): Promise<LoginResponse> {
  const answer = await bridge.loginOffline(credentials);
  if (!answer?.ok) throw new Error(answer?.message || 'Login offline indisponível.');

  const { user, companies, lastCompanyId, deviceId } = answer;
  return {
    token: OFFLINE_TOKEN,
    // A stored user without a name counts as none.
    usuario: { ...user, nome: user.nome || credentials.identifier },
    empresas: companies,
    deviceId: deviceId || 'offline-desktop-device',
    ultima_empresa_id: lastCompanyId,
    deviceInfo: {
      deviceType: 'desktop-offline',
      deviceName: 'Tolvarin Desktop',
      browserName: 'Chromium',
      osName: 'Offline',
    },
    activeSessions: [],
    mensagem: 'Login offline realizado com sucesso.',
  };
}
