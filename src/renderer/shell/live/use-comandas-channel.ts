import { useEffect } from 'react';
import { getToken, isOfflineSession } from '../../data/session/session.ts';
import { useCompanyId } from '../use-company-id.ts';
import { startComandasChannel, stopComandasChannel } from './comandas-channel.ts';

/** A login that was made without a connection has no channel: the server doesn't know it. */
export function useComandasChannel(): void {
  const token = isOfflineSession() ? '' : getToken();
  const empresaId = useCompanyId();
  useEffect(() => {
    startComandasChannel({ token, empresaId });
    return stopComandasChannel;
  }, [token, empresaId]);
}
