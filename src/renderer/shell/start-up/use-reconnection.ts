import { useEffect, useRef, useState } from 'react';
import { setAuthRedirectSuppressed } from '../../data/api-client.ts';
import { apiErrorMessage } from '../../data/api-error.ts';
import { isBackendReached, useBackendStatus } from '../../data/backend-status.ts';
import { isLoginRefusal, reconnectWithStoredCredentials } from '../../data/session/reconnect.ts';
import { isLoginRefused } from '../../data/session/refused-login.ts';
import { getCompanyId, getStoredUser } from '../../data/session/session.ts';
import { isDesktopOfflineSession } from '../routing/offline-availability.ts';
import { onReconnectNow } from './reconnect-now.ts';

export const RECONNECT_COUNTDOWN_SECONDS = 5;
const RETURN_DELAY_MS = 1500;
const AFTER_FAILURE_MS = 30_000;

/**
 * The seconds left until it happens, that it is happening, that the user wants none while the server stays reachable, or that only
 * their password helps. Null: nothing to tell.
 */
export type Reconnection = number | 'running' | 'postponed' | 'refused' | null;

interface ReconnectionSteps {
  reconnection: Reconnection;
  postpone: () => void;
  /** The user has logged in. */
  end: () => void;
}

/** Counts down to a real login once the server answers a session that was begun without it. The page stays as it is. */
export function useReconnection(): ReconnectionSteps {
  const [reconnection, setReconnection] = useState<Reconnection>(null);
  const pauseMs = useRef(0);
  const { isBackendOnline, lastCheckedAt } = useBackendStatus();
  const isServerBack = isDesktopOfflineSession() && isBackendOnline && lastCheckedAt !== null;

  function restAfter(pause: number) {
    pauseMs.current = pause;
    setReconnection(null);
  }

  useEffect(() => {
    if (!isServerBack) return;
    return () => {
      pauseMs.current = RETURN_DELAY_MS;
      setReconnection((step) => (typeof step === 'number' || step === 'postponed' ? null : step));
    };
  }, [isServerBack]);

  useEffect(() => {
    if (!isServerBack || reconnection !== null) return;
    let isCurrent = true;
    const announce = async () => {
      // A server that has just gone still counts as online, until it has failed two checks.
      const isReached = await isBackendReached();
      if (isCurrent && isReached) setReconnection(mayTryByItself() ? RECONNECT_COUNTDOWN_SECONDS : 'refused');
    };
    const timer = setTimeout(announce, pauseMs.current);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [isServerBack, reconnection]);

  useEffect(() => {
    if (!isServerBack) return;
    return onReconnectNow(() =>
      setReconnection((step) => (step === 'refused' || !mayTryByItself() ? 'refused' : 'running')),
    );
  }, [isServerBack]);

  useEffect(() => {
    if (typeof reconnection !== 'number') return;
    const timer = setTimeout(() => setReconnection(reconnection > 1 ? reconnection - 1 : 'running'), 1000);
    return () => clearTimeout(timer);
  }, [reconnection]);

  useEffect(() => {
    if (reconnection !== 'running') return;
    void beginRealSession().then((outcome) => {
      if (outcome === 'refused') setReconnection('refused');
      else restAfter(outcome === 'failed' ? AFTER_FAILURE_MS : 0);
    });
  }, [reconnection]);

  return { reconnection, postpone: () => setReconnection('postponed'), end: () => restAfter(0) };
}

function mayTryByItself(): boolean {
  return !isLoginRefused(getStoredUser()?.id);
}

async function beginRealSession(): Promise<'online' | 'refused' | 'failed'> {
  setAuthRedirectSuppressed(true);
  try {
    if (await stayingInCompany(reconnectWithStoredCredentials)) return 'online';
    console.warn('[bootstrap] reconexão falhou — sem credenciais salvas');
    return 'refused';
  } catch (error) {
    console.error('[bootstrap] erro na reconexao:', apiErrorMessage(error));
    return isLoginRefusal(error) ? 'refused' : 'failed';
  } finally {
    setAuthRedirectSuppressed(false);
  }
}

/** When the user may no longer open the company, the page begins anew in another one. */
export async function stayingInCompany<Answer>(reconnect: () => Promise<Answer>): Promise<Answer> {
  const companyId = getCompanyId();
  const answer = await reconnect();
  if (getCompanyId() !== companyId) location.reload();
  return answer;
}
