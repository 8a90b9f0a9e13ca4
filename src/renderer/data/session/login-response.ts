import type { StoredUser } from './session.ts';

/** The server's answer to a login. */
export interface LoginResponse {
  token: string;
  usuario: StoredUser;
  empresas: { id: string; nome: string }[];
  deviceId?: string | null;
  /** The company to open. */
  ultima_empresa_id?: string | null;
  deviceInfo?: { deviceType: string; deviceName: string; browserName: string; osName: string };
  activeSessions?: unknown[];
  mensagem?: string;
}
