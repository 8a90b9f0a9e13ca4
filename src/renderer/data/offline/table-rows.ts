import type { OfflineRow } from '../../../ipc/sync-bridge.ts';
import type { OfflineHandler, OfflineParams } from './offline-handler.ts';

interface TableAnswer {
  filter?: (row: OfflineRow, params: OfflineParams) => boolean;
  /** Rows of all companies, for tables that all share. */
  allCompanies?: boolean;
}

/** Answers a request with the rows of a local table. */
export function tableRows(table: string, { filter, allCompanies = false }: TableAnswer = {}): OfflineHandler {
  return async (bridge, companyId, params) => {
    const rows = await bridge.readOfflineTables({ table, companyId: allCompanies ? null : companyId });
    return filter ? rows.filter((row) => filter(row, params)) : rows;
  };
}
