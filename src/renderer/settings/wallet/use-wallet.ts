import { useEffect } from 'react';
import {
  contasBancariasQuery,
  resumoCarteiraQuery,
  saquesQuery,
  sincronizarResumoCarteira,
} from '../../data/company/carteira.ts';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSettingsRead } from '../frame/use-settings-read.ts';

export type Wallet = ReturnType<typeof useWallet>;

/** Watches the wallet while its tab is open: the gateway moves the money without telling. */
export function useWallet() {
  useEffect(() => void synchronise(), []);
  return {
    summary: useSettingsRead({ ...resumoCarteiraQuery(), ...watchedEvery(5000) }),
    withdrawals: useSettingsRead({ ...saquesQuery(), ...watchedEvery(5000) }),
    accounts: useSettingsRead({ ...contasBancariasQuery(), ...watchedEvery(15_000) }),
    company: useSettingsRead(empresaAtualQuery()),
  };
}

async function synchronise(): Promise<void> {
  const { queryKey } = resumoCarteiraQuery();
  try {
    queryClient.setQueryData(queryKey, await sincronizarResumoCarteira());
    await queryClient.invalidateQueries({ queryKey });
  } catch {
    // The summary's own poll goes on, and tells its own failure.
  }
}

function watchedEvery(refetchInterval: number) {
  return { refetchInterval, refetchIntervalInBackground: true };
}
