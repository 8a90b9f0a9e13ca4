import { useQuery } from '@tanstack/react-query';
import { pendingSalesQuery } from '../../contas-receber.ts';

/** A customer's open sales for the pending-sales dialog, read anew: nobody is offered a debt from an earlier opening. */
export function usePendingSales(clienteId: string) {
  const pending = useQuery(pendingSalesQuery(clienteId));
  const isLoading = pending.isFetching && (!pending.isFetchedAfterMount || pending.isError);
  return {
    sales: isLoading ? [] : (pending.data ?? []),
    isLoading,
    onRetry: pending.isError ? () => pending.refetch() : undefined,
  };
}
