import { useEffect, useRef, useState } from 'react';
import { setAuthRedirectSuppressed } from '../../data/api-client.ts';
import { isBackendReached, useBackendStatus } from '../../data/backend-status.ts';
import { queryClient } from '../../data/query-client.ts';
import { reconnectWithStoredCredentials } from '../../data/session/reconnect.ts';
import { isDesktopOfflineSession } from '../routing/offline-availability.ts';

export const RECONNECT_COUNTDOWN_SECONDS = 5;
const RETURN_DELAY_MS = 1500;

/** The seconds left until it happens, or that it is happening. Null while there is nothing to announce. */
export type Reconnection = number | 'running' | null;

/** Counts down to a real login once the server answers a session that was begun without it. Null postpones it until the next time. */
export function useReconnection(): [Reconnection, (next: 'running' | null) => void] {
  const [reconnection, setReconnection] = useState<Reconnection>(null);
  const hasAnnounced = useRef(false);
  const { isBackendOnline, lastCheckedAt } = useBackendStatus();
  const isServerBack = isDesktopOfflineSession() && isBackendOnline && lastCheckedAt !== null;

  useEffect(() => {
    if (!isServerBack) return;
    let isCurrent = true;
    const announce = async () => {
      // A server that has just gone still counts as online, until it has failed two checks.
      const isReached = await isBackendReached();
      if (!isCurrent || !isReached) return;
      hasAnnounced.current = true;
      setReconnection(RECONNECT_COUNTDOWN_SECONDS);
    };
    const timer = setTimeout(announce, hasAnnounced.current ? RETURN_DELAY_MS : 0);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
      // After a real login the page is about to reload.
      if (isDesktopOfflineSession()) setReconnection(null);
    };
  }, [isServerBack]);

  useEffect(() => {
    if (typeof reconnection !== 'number') return;
    const timer = setTimeout(() => setReconnection(reconnection > 1 ? reconnection - 1 : 'running'), 1000);
    return () => clearTimeout(timer);
  }, [reconnection]);

  useEffect(() => {
    if (reconnection !== 'running') return;
    void beginRealSession().then((isReal) => (isReal ? location.reload() : setReconnection(null)));
  }, [reconnection]);

  return [reconnection, setReconnection];
}

async function beginRealSession(): Promise<boolean> {
  setAuthRedirectSuppressed(true);
  try {
    await queryClient.cancelQueries();
    queryClient.clear();
    if (await reconnectWithStoredCredentials()) return true;
    console.warn('[bootstrap] reconexão falhou — sem credenciais salvas');
  } catch (error) {
    console.error('[bootstrap] erro na reconexao:', error);
  }
  setAuthRedirectSuppressed(false);
  return false;
}
