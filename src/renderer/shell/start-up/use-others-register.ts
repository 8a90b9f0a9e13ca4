import { useQuery } from '@tanstack/react-query';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { obterStatusCaixa } from '../../sales/caixa.ts';
import { useCompanyId } from '../use-company-id.ts';

const PAUSE_MS = 60_000;

/**
 * What another station opens or closes is known here by the time the connection drops, as the answer is kept: else this one would
 * ask for the float again. Screens have a query of their own.
 */
export function useOthersRegister(): void {
  const companyId = useCompanyId();
  const isOffline = useOfflineMode();
  useQuery({
    queryKey: ['caixa-de-outras-estacoes', companyId],
    queryFn: obterStatusCaixa,
    enabled: companyId !== '' && !isOffline,
    refetchInterval: PAUSE_MS,
    refetchIntervalInBackground: true,
    retry: false,
  });
}
