import { buscarUsuarioAutenticado } from '../../data/session/account.ts';
import { getStoredUser, isLoggedIn, type StoredUser, usableUser } from '../../data/session/session.ts';
import { type NewSession, storeSession } from '../../data/session/session-store.ts';
import { createStore } from '../store.ts';

/** A login that another page hands on in the address. */
export interface AuthHandoff extends NewSession {
  user: StoredUser;
}

/** Somebody else's, which `HandoffQuestion` asks about. */
export const offeredLogin = createStore<AuthHandoff | null>(null);

/**
 * Takes over the login in the address. Whoever made the link can write any name into it, so a running session is replaced unasked
 * only when the server says that the login is the same user's.
 */
export async function consumeAuthHandoff(): Promise<void> {
  const handoff = readAuthHandoff(location.search);
  if (!handoff) return;
  if (isLoggedIn()) {
    const user = await buscarUsuarioAutenticado(handoff).then(usableUser, () => null);
    if (!user) return;
    if (String(user.id) !== String(getStoredUser()?.id)) return offeredLogin.set({ ...handoff, user });
  }
  storeSession(handoff);
  dropAuthHandoff();
}

export function dropAuthHandoff(): void {
  history.replaceState(null, '', location.pathname);
  offeredLogin.set(null);
}

/** Null when there is none, or none that can be used. */
export function readAuthHandoff(search: string): AuthHandoff | null {
  try {
    const payload = JSON.parse(decodeBase64Url(new URLSearchParams(search).get('auth') ?? ''));
    const user = usableUser(payload.user ?? payload.usuario);
    const { token, deviceId } = payload;
    const companyId = payload.companyId ?? payload.ultima_empresa_id;
    if (!TOKEN_FORM.test(token) || !user || !isTextOrNone(companyId) || !isTextOrNone(deviceId)) return null;
    return { token, user, deviceId, companyId };
  } catch {
    return null;
  }
}

const TOKEN_FORM = /^[\w-]+\.[\w-]+\.[\w-]+$/;

const isTextOrNone = (value: unknown) => value == null || typeof value === 'string';

function decodeBase64Url(text: string): string {
  const bytes = atob(text.replaceAll('-', '+').replaceAll('_', '/'));
  return new TextDecoder().decode(Uint8Array.from(bytes, (byte) => byte.charCodeAt(0)));
}
