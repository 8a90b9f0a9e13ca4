/** Offline login and the machine's local settings. */
export interface AuthBridge {
  /** Keeps the credentials of an online login, so that the same login works without a connection. */
  seedOfflineLogin(request: SeedOfflineLogin): Promise<{ ok: true; userId: string; companies: number }>;
  loginOffline(request: { identifier: string; password: string }): Promise<OfflineLoginAnswer>;
  listOfflineCompanies(userId: string | null): Promise<OfflineCompany[]>;
  salvarUltimaEmpresa(request: OfflineIdentity): Promise<{ ok: boolean }>;
  getUserMenus(request: OfflineIdentity): Promise<{ menus: string[]; permissoes: string[] }>;
  getConfigLocal(request: { chave: string }): Promise<string | null>;
  setConfigLocal(request: { chave: string; valor?: ConfigValue }): Promise<{ ok: boolean }>;
  /** Identifier and password of the last login on this machine, to log in again once the server is back; null for anybody else. */
  getCredenciaisReconexao(request: { userId: string | null }): Promise<{ identifier: string; password: string } | null>;
}

export const authChannels = {
  seedOfflineLogin: 'desktop:seed-offline-login',
  loginOffline: 'desktop:offline-login',
  listOfflineCompanies: 'desktop:list-offline-companies',
  salvarUltimaEmpresa: 'desktop:save-last-company',
  getUserMenus: 'desktop:get-offline-menus',
  getConfigLocal: 'desktop:get-config-local',
  setConfigLocal: 'desktop:set-config-local',
  getCredenciaisReconexao: 'desktop:get-credenciais-reconexao',
} as const satisfies Record<keyof AuthBridge, string>;

export interface SeedOfflineLogin {
  identifier: string;
  password: string;
  user: ServerUser;
  companies?: readonly object[];
  lastCompanyId?: string | null;
  deviceId?: string | null;
}

/** What the host reads of the server's user record. */
export interface ServerUser {
  id: string;
  papel?: string | null;
  nome_usuario?: string | null;
  email?: string | null;
  nome?: string | null;
  sobrenome?: string | null;
  /** The owner's user id, in a staff member's record. */
  usuario_id?: string | null;
  owner_user_id?: string | null;
}

export type OfflineLoginAnswer =
  | {
      ok: true;
      user: OfflineUser;
      companies: OfflineCompany[];
      /** The company to open. */
      lastCompanyId: string | null;
      deviceId: string;
    }
  | { ok: false; message: string };

export interface OfflineUser {
  id: string;
  /** The owner's user id; the same as `id` for an owner. */
  usuario_id: string;
  colaborador_id: string | null;
  nome_usuario: string | null;
  email: string | null;
  nome: string | null;
  sobrenome: string | null;
  papel: string;
}

export interface OfflineCompany {
  id: string;
  nome: string;
}

export interface OfflineIdentity {
  userId: string | null;
  companyId: string | null;
}

/** Stored as text; null forgets the value. */
export type ConfigValue = string | number | boolean | null;
