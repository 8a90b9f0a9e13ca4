import { apiClient } from '../api-client.ts';
import { goToAppEntry } from './app-entry.ts';
import { getToken, isOfflineSession } from './session.ts';
import { clearSession } from './session-store.ts';

export async function logout(): Promise<void> {
  if (getToken() && !isOfflineSession()) {
    // The session ends here whatever the server says.
    await apiClient.post('auth/logout').catch(() => undefined);
  }
  expireSession();
}

/** For a session that the server has already ended. */
export function expireSession(): void {
  clearSession();
  goToAppEntry();
}
