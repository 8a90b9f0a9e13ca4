import { outlivesLogout, RASCUNHO_KEYS } from '../../sale/unfinished-sale-record.ts';
import { queryClient } from '../query-client.ts';
import { getStoredUser, getToken, keepCompany, type StoredUser } from './session.ts';

const AUTH_CHANGED = 'tolvarin-auth-changed';
/** In this order: another window that hears of the token alone takes the login for expired. */
const SESSION_KEYS = ['user', 'token', 'deviceId', 'companyId', 'caixaConfirmed'];

export interface NewSession {
  token: string;
  user: StoredUser;
  /** The device by which the server knows this login. */
  deviceId?: string | null;
  /** Without one, the company chosen before stays. */
  companyId?: string | null;
}

export function storeSession(session: NewSession): void {
  try {
    writeSession(session);
  } catch {
    throw new Error('O navegador não guardou o login. Permita cookies e dados deste site e tente novamente.');
  }
}

function writeSession({ token, user, deviceId, companyId }: NewSession): void {
  // An expired login leaves its company to its own user.
  if (getStoredUser() && String(getStoredUser()?.id) !== String(user.id)) localStorage.removeItem('companyId');
  // Another window that hears of the token reads its data anew, and must know by then whether it stays in its company.
  if (companyId) storeCompanyId(companyId);
  localStorage.setItem('token', token);
  storeUser(user);
  if (deviceId) localStorage.setItem('deviceId', deviceId);
}

export function storeUser(user: StoredUser): void {
  localStorage.setItem('user', JSON.stringify(user));
}

export function storeCompanyId(companyId: string): void {
  keepCompany('');
  localStorage.setItem('companyId', companyId);
}

/** The server no longer takes the login. Whose it was and where they worked stays known until somebody logs in. */
export function dropToken(): void {
  localStorage.removeItem('token');
}

/** Only a logout cancels its user's unfinished sales. */
export function clearSession({ keepsSales = false } = {}): void {
  queryClient.clear();
  if (!keepsSales) dropUnfinishedSales();
  keepCompany('');
  for (const key of SESSION_KEYS) localStorage.removeItem(key);
  notifyAuthChanged();
}

function dropUnfinishedSales(): void {
  const userId = getStoredUser()?.id ?? null;
  const kept = Object.keys(localStorage).filter((key) => key.startsWith(RASCUNHO_KEYS));
  for (const key of kept) {
    if (!outlivesLogout(localStorage.getItem(key), userId)) localStorage.removeItem(key);
  }
}

/** Whether a usable login is stored; what is left of a broken one goes. */
export function validateStoredSession(): boolean {
  if (!getToken()) return false;
  if (getStoredUser()) return true;
  clearSession();
  return false;
}

/** Tells this window that someone logged in or out; other windows hear of it from their own storage event. */
export function notifyAuthChanged(): void {
  window.dispatchEvent(new Event(AUTH_CHANGED));
}

export function getAuthChangedEventName(): string {
  return AUTH_CHANGED;
}
