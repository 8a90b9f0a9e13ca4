import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { pagamentosParciaisQuery } from '../comanda-fechamento.ts';
import { comandasConfiguracoesQuery } from '../comandas-configuracoes.ts';
import { polled } from '../polled.ts';
import { type BilledComanda, isBatch, summaryWithoutServer } from './bill.ts';

export type ReadBill = ReturnType<typeof useBillSources>;

/** For one opening of the close dialog. What an earlier opening read of the payments is never shown: others may have paid since. */
export function useBillSources(comanda: BilledComanda) {
  const isSingle = !isBatch(comanda);
  const [openedAt] = useState(Date.now);
  const payments = useQuery({ ...pagamentosParciaisQuery(comanda.id), ...polled, enabled: isSingle, retry: false });
  const settings = useQuery(comandasConfiguracoesQuery());

  const isOffline = useOfflineMode();
  const isPartlyPaid = (comanda.soma_paga_parcial_centavos ?? 0) > 0;

  const read = payments.dataUpdatedAt >= openedAt ? payments.data : undefined;
  const summary = read ?? (isSingle && isOffline && isPartlyPaid ? summaryWithoutServer(comanda) : undefined);
  // A dead line swallows the question, and only the server knows the answer.
  const hasSummaryFailed = !read && (isOffline || payments.errorUpdatedAt >= openedAt);
  return {
    comanda,
    summary,
    settings: settings.data,
    isWaiting: (isSingle && !summary && !hasSummaryFailed) || settings.isPending,
    hasSummaryFailed,
    /** Something was paid, and the balance is unknown. */
    isBalanceUnknown: !summary && hasSummaryFailed && isPartlyPaid,
    haveSettingsFailed: settings.isLoadingError,
    retry() {
      if (isSingle) void payments.refetch();
      void settings.refetch();
    },
  };
}
