import { apiClient } from '../api-client.ts';
import { markBackendOnline } from '../backend-status.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import type { LoginResponse } from './login-response.ts';
import { forgetRefusedLogin } from './refused-login.ts';
import { storeSession } from './session-store.ts';
import { getStationId } from './station-id.ts';
import { companyChosenOffline } from './untold-company.ts';

export interface Credentials {
  /** User name, e-mail or CPF, as typed. */
  identifier: string;
  password: string;
}

/** Asks the server, and changes nothing here yet. Who has never chosen a company begins in the first. */
export async function requestLogin({ identifier, password }: Credentials, patienceMs?: number): Promise<LoginResponse> {
  const body = { nome_usuario: identifier, senha: password, clientDeviceId: getStationId() };
  const { data } = await apiClient.post<LoginResponse>('auth/login', body, { timeout: patienceMs });
  return { ...data, ultima_empresa_id: companyChosenOffline(data) ?? data.ultima_empresa_id ?? data.empresas?.[0]?.id };
}

/** Begins the session. True when the host keeps the login as well, so that it works without a connection the next time. */
export async function beginOnlineSession(credentials: Credentials, login: LoginResponse): Promise<boolean> {
  const { token, usuario, empresas, deviceId, ultima_empresa_id } = login;
  storeSession({ token, user: usuario, deviceId, companyId: ultima_empresa_id });
  const bridge = getDesktopBridge();
  if (!bridge) return false;

  forgetRefusedLogin(usuario.id);
  markBackendOnline();
  try {
    await bridge.seedOfflineLogin({
      ...credentials,
      user: usuario,
      companies: empresas ?? [],
      lastCompanyId: ultima_empresa_id,
      deviceId,
    });
    return true;
  } catch (error) {
    console.error('Não foi possível semear o login offline do desktop:', error);
    return false;
  }
}
