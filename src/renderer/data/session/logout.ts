import { apiClient } from '../api-client.ts';
import { goToAppEntry } from './app-entry.ts';
import { getToken, isOfflineSession } from './session.ts';
import { clearSession } from './session-store.ts';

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
  clearSession({ keepsSales: true });
  goToAppEntry();
}

async function tellServer(): Promise<void> {
  if (getToken() && !isOfflineSession()) {
    // The session ends here whatever the server says.
    await apiClient.post('auth/logout', undefined, { timeout: LONGEST_WAIT_MS }).catch(() => undefined);
  }
}
