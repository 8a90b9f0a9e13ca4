import { apiClient } from '../api-client.ts';
import { connections } from '../client-connections.ts';
import { queryClient } from '../query-client.ts';
import { goToAppEntry } from './app-entry.ts';
import { getToken, isOfflineSession, keepPageForLogin } from './session.ts';
import { clearSession, dropToken, notifyAuthChanged } from './session-store.ts';

/** On a dead line the request would hang for minutes. */
const LONGEST_WAIT_MS = 5000;

/** The user leaves. */
export async function logout(): Promise<void> {
  await tellServer();
  clearSession();
  goToAppEntry();
}

/** For a session whose token is refused, but which the server may still keep. */
export async function abandonSession(): Promise<void> {
  await tellServer();
  expireSession();
}

/** For a session that the server has already ended. */
export function expireSession(): void {
  dropToken();
  if (keepPageInUse()) return;
  queryClient.clear();
  notifyAuthChanged();
  goToAppEntry();
}

/**
 * In each window of an expired login: a page that holds typed work stays, and so does a board that tells of orders. Its user is
 * asked to log in over it.
 */
export function keepPageInUse(): boolean {
  const isKept = isPageInUse();
  keepPageForLogin(isKept);
  if (isKept) notifyAuthChanged();
  return isKept;
}

export function isPageInUse(): boolean {
  return connections.isWorkTyped?.() || connections.isBoardWatched?.() || false;
}

/** The user of an expired login doesn't go on here. */
export function leaveExpiredSession(): void {
  clearSession({ keepsSales: true });
  goToAppEntry();
}

async function tellServer(): Promise<void> {
  if (getToken() && !isOfflineSession()) {
    // The session ends here whatever the server says.
    await apiClient.post('auth/logout', undefined, { timeout: LONGEST_WAIT_MS }).catch(() => undefined);
  }
}
