import { queryClient } from '../data/query-client.ts';
import { refreshAfterSale } from '../sales/refresh-after-sale.ts';
import { modelosContratoKey } from './modelos-contrato.ts';

/** After any write to a contract: it may have reserved pieces, charged a deposit or made a debt. */
export function refreshContracts(): void {
  void queryClient.invalidateQueries({ queryKey: modelosContratoKey });
  refreshAfterSale();
}
