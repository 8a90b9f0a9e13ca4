import { getStoredUser, isLoggedIn, type StoredUser } from '../../data/session/session.ts';
import { type NewSession, storeSession } from '../../data/session/session-store.ts';

/** A login that another page hands on in the address. */
export interface AuthHandoff extends NewSession {
  user: StoredUser;
}

/** Takes over the login in the address. Someone else's never replaces a running session by itself: `HandoffQuestion` asks. */
export function consumeAuthHandoff(): void {
  const handoff = readAuthHandoff(location.search);
  if (!handoff || (isLoggedIn() && String(getStoredUser()?.id) !== String(handoff.user.id))) return;
  storeSession(handoff);
  dropAuthHandoff();
}

export function dropAuthHandoff(): void {
  history.replaceState(null, '', location.pathname);
}

/** Null when there is none, or none that can be used. */
export function readAuthHandoff(search: string): AuthHandoff | null {
  try {
    const payload = JSON.parse(decodeBase64Url(new URLSearchParams(search).get('auth') ?? ''));
    const user = payload.user ?? payload.usuario;
    if (!TOKEN_FORM.test(payload.token) || !user?.id || !user.nome) return null;
    return {
      token: payload.token,
      user,
      deviceId: payload.deviceId,
      companyId: payload.companyId ?? payload.ultima_empresa_id,
    };
  } catch {
    return null;
  }
}

const TOKEN_FORM = /^[\w-]+\.[\w-]+\.[\w-]+$/;

function decodeBase64Url(text: string): string {
  const bytes = atob(text.replaceAll('-', '+').replaceAll('_', '/'));
  return new TextDecoder().decode(Uint8Array.from(bytes, (byte) => byte.charCodeAt(0)));
}
