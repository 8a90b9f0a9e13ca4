import { queryClient } from '../../data/query-client.ts';
import { combosKey } from '../combos.ts';
import { refreshProducts } from '../refresh-products.ts';

/** Ends when the list on the screen is up to date, so that the next change of a combo begins from the last. */
export function refreshCombos(): Promise<void> {
  refreshProducts();
  return queryClient.refetchQueries({ queryKey: combosKey, type: 'active' }, { cancelRefetch: false });
}
