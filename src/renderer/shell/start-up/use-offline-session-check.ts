import { useEffect, useState } from 'react';
import { connections } from '../../data/client-connections.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { expireSession } from '../../data/session/logout.ts';
import { hasOfflineSessionData } from '../../data/session/offline-session-data.ts';
import { getCompanyId, getStoredUser } from '../../data/session/session.ts';

/**
 * Ends a login that this machine can't work with while the server is away, unless typed work waits for the server. True from the
 * first render until the answer is there. An owner who is still creating the company has nothing to be found here; `paused` is for then.
 */
export function useOfflineSessionCheck(paused: boolean): boolean {
  const [passedLogin, setPassedLogin] = useState('');
  const login = `${getStoredUser()?.id} ${getCompanyId()}`;
  const isNeeded = isOfflineMode() && !paused;

  useEffect(() => {
    if (!isNeeded) return;
    let isCurrent = true;
    void hasOfflineSessionData().then((canGoOn) => {
      if (!isCurrent) return;
      if (canGoOn) setPassedLogin(login);
      else if (!connections.isWorkTyped?.()) expireSession();
    });
    return () => {
      isCurrent = false;
    };
  }, [isNeeded, login]);

  return isNeeded && passedLogin !== login;
}
