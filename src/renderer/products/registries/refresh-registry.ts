import type { QueryKey } from '@tanstack/react-query';
import { queryClient } from '../../data/query-client.ts';
import { refreshRules } from '../../payables/contas-recorrentes.ts';
import { refreshProducts } from '../refresh-products.ts';

/** Products, services and bills carry the names of what they refer to, so they are read again with a registry's lists. */
export function refreshRegistry(queryKey: QueryKey): Promise<void> {
  refreshProducts();
  refreshRules();
  return queryClient.invalidateQueries({ queryKey });
}
