import { getBackendStatus } from '../backend-status.ts';
import { getCompanyId, getSessionIdentity, getToken } from '../session/session.ts';

/** The login and the company that a run of the synchronisation works for. */
export interface SyncRun {
  usuarioId: string;
  companyId: string;
  /** False once someone else is logged in, another company is open or the server is gone: the run has to end there. */
  goesOn(): boolean;
}

export function beginSyncRun(): SyncRun {
  const session = currentSession();
  return {
    usuarioId: getSessionIdentity().usuarioId,
    companyId: getCompanyId(),
    goesOn: () => getBackendStatus().isBackendOnline && currentSession() === session,
  };
}

/** Calls during a run get that run. Those of another login or company get one of their own after it. */
export function sharedRun<Arguments extends unknown[], Result>(
  run: (...given: Arguments) => Promise<Result>,
): (...given: Arguments) => Promise<Result> {
  let current: { session: string; result: Promise<Result> } | undefined;
  return (...given) => {
    const session = currentSession();
    if (current?.session === session) return current.result;

    const before = current?.result.catch(() => undefined);
    const result = (before ? before.then(() => run(...given)) : run(...given)).finally(() => {
      if (current?.result === result) current = undefined;
    });
    current = { session, result };
    return result;
  };
}

function currentSession(): string {
  return [getToken(), getSessionIdentity().usuarioId, getCompanyId()].join(' ');
}
