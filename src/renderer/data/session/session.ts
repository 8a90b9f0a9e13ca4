import { readKeptText } from '../browser-memory.ts';

/** Stands in for the server's token in a login that was made without a connection. */
export const OFFLINE_TOKEN = 'tnleqjo-efohwfy-dsxrolh';

export interface StoredUser {
  id: string;
  nome: string;
  sobrenome?: string | null;
  email?: string | null;
  nome_usuario?: string | null;
  papel?: string | null;
  /** Of staff: the owner's user id. */
  usuario_id?: string | null;
  /** Of staff only. */
  colaborador_id?: string | null;
  /** False keeps staff out of their own earnings. */
  liberar_carteira?: boolean;
  comissiona_servicos?: boolean;
  comissiona_produtos?: boolean;
}

export interface SessionIdentity {
  user: StoredUser | null;
  /** Empty when nobody is logged in. */
  loggedUserId: string;
  /** The owner's user id, whoever is logged in. */
  usuarioId: string;
  colaboradorId: string | null;
  isProprietario: boolean;
  /** Who sales are credited to. */
  responsavelVendaId: string | null;
}

export function getSessionIdentity(): SessionIdentity {
  const user = getStoredUser();
  const loggedUserId = user ? String(user.id) : '';
  const usuarioId = user?.usuario_id ? String(user.usuario_id) : loggedUserId;
  const colaboradorId = user?.colaborador_id ? String(user.colaborador_id) : null;
  const isProprietario = user?.papel?.toLowerCase() === 'proprietario';
  const responsavelVendaId = isProprietario ? usuarioId : colaboradorId;
  return { user, loggedUserId, usuarioId, colaboradorId, isProprietario, responsavelVendaId };
}

/** The company that the user works in; empty before one is chosen. */
export function getCompanyId(): string {
  return keptCompanyId || readKeptText('localStorage', 'companyId');
}

/** Where this page goes on while another window works in another company. */
let keptCompanyId = '';

export function keepCompany(companyId: string): void {
  keptCompanyId = companyId;
}

export function isCompanyKept(): boolean {
  return keptCompanyId !== '';
}

export function getStoredUser(): StoredUser | null {
  try {
    return usableUser(JSON.parse(localStorage.getItem('user') ?? 'null'));
  } catch {
    return null;
  }
}

/** Null for a record that screens can't work with: it may come from a link that anybody can write. */
export function usableUser(user: StoredUser | null | undefined): StoredUser | null {
  if (!user?.id || !['string', 'number'].includes(typeof user.id)) return null;
  if (!user.nome || typeof user.nome !== 'string') return null;
  const texts = [user.sobrenome, user.email, user.nome_usuario, user.papel];
  return texts.every((text) => text == null || typeof text === 'string') ? user : null;
}

/** Empty when nobody is logged in. */
export function getToken(): string {
  return readKeptText('localStorage', 'token');
}

/** True also while the page waits for its user to log in again. */
export function isLoggedIn(): boolean {
  return (getToken() !== '' || isPageKept) && getStoredUser() !== null;
}

/** The login ended over typed work or a board of orders, and the page stays open for its user. */
let isPageKept = false;

export function keepPageForLogin(isKept: boolean): void {
  isPageKept = isKept;
}

export function awaitsLogin(): boolean {
  return isLoggedIn() && getToken() === '';
}

/** True in a login that was made without a connection. */
export function isOfflineSession(): boolean {
  return getToken() === OFFLINE_TOKEN;
}
