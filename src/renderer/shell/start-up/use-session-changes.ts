import { useEffect, useReducer } from 'react';
import { keepPageInUse } from '../../data/session/logout.ts';
import { isCompanyKept } from '../../data/session/session.ts';
import { getAuthChangedEventName, validateStoredSession } from '../../data/session/session-store.ts';

/** Draws anew when someone logs in or out, here or in another window. */
export function useSessionChanges(): void {
  const [, drawAnew] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const authChanged = getAuthChangedEventName();
    const followWindow = (change: StorageEvent) => {
      const staysInCompany = change.key === 'companyId' && isCompanyKept();
      const leaves = leavesSession(change) && !staysInCompany;
      if (leaves || (isExpiry(change) && !keepPageInUse())) location.reload();
      else drawAnew();
    };
    window.addEventListener(authChanged, drawAnew);
    window.addEventListener('storage', followWindow);
    return () => {
      window.removeEventListener(authChanged, drawAnew);
      window.removeEventListener('storage', followWindow);
    };
  }, []);
  useEffect(() => void validateStoredSession());
}

/** Whether another window went on to another company or user, whose data must not mix with what is open in this one. */
export function leavesSession({
  key,
  oldValue,
  newValue,
}: Pick<StorageEvent, 'key' | 'oldValue' | 'newValue'>): boolean {
  if (key === 'user') return userIdIn(oldValue) !== userIdIn(newValue);
  return key === 'companyId' || key === null;
}

/** A logout takes the user first. */
function isExpiry({ key, newValue }: StorageEvent): boolean {
  return key === 'token' && newValue === null;
}

function userIdIn(stored: string | null): unknown {
  try {
    return JSON.parse(stored ?? 'null')?.id;
  } catch {
    return undefined;
  }
}
