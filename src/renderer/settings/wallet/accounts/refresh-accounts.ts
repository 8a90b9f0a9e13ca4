import { contasBancariasQuery, resumoCarteiraQuery } from '../../../data/company/carteira.ts';
import { queryClient } from '../../../data/query-client.ts';

/** After a payout account was written. Settles once the list shows it. */
export function refreshAccounts(): Promise<void> {
  void queryClient.invalidateQueries(resumoCarteiraQuery());
  return queryClient.invalidateQueries(contasBancariasQuery());
}
