import { queryClient } from '../../../data/query-client.ts';
import { pagamentosParciaisKey } from '../../comanda-fechamento.ts';
import { refreshAfterClosing } from '../../refresh-comandas.ts';

/** Ends when the new balance has been read, so that the next split never starts from the old one. */
export function refreshPayments(): Promise<void> {
  refreshAfterClosing();
  return queryClient.refetchQueries({ queryKey: pagamentosParciaisKey, type: 'active' }, { cancelRefetch: false });
}
