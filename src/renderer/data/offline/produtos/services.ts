/*
 * Lists the services of a company from the local table, in one answer without pages. Deleted and
 * switched-off rows are dropped before the name is compared with the search.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { matchesSearch, searchKey } from '../../search-text.ts';
import { isDeleted, isOff } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';

/** The active ones, searched by name. */
export const listarServicosOffline: OfflineHandler<OfflineParams, { data: OfflineRow[] }> = async (
  bridge,
  companyId,
  { search, busca },
) => {
  // `busca` counts only when `search` is null or undefined.
  const wanted = searchKey(search ?? busca);
  const rows = await bridge.readOfflineTables({ table: 'servicos', companyId });
  return {
    data: rows.filter((row) => !isDeleted(row) && !isOff(row.ativo) && matchesSearch(wanted, row.nome)),
  };
};
