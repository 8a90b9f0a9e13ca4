import type { OfflineRow } from '../../../ipc/sync-bridge.ts';
import { idText } from './local-rows.ts';
import type { OfflineHandler, OfflineParams } from './offline-handler.ts';

interface TableAnswer {
  filter?: (row: OfflineRow, params: OfflineParams) => boolean;
  /** Rows of all companies, for tables that all share. */
  allCompanies?: boolean;
  /** The column that they stand by. */
  sort?: string;
}

/** Answers a request with the rows of a local table. */
export function tableRows(table: string, { filter, allCompanies = false, sort }: TableAnswer = {}): OfflineHandler {
  return async (bridge, companyId, params) => {
    const rows = await bridge.readOfflineTables({ table, companyId: allCompanies ? null : companyId });
    const wanted = filter ? rows.filter((row) => filter(row, params)) : rows;
    return sort ? wanted.toSorted((a, b) => byName.compare(idText(a[sort]), idText(b[sort]))) : wanted;
  };
}

const byName = new Intl.Collator('pt-BR');
