/*
 * Looks for the row with the company's own id and otherwise takes the first one read, so the
 * result is undefined only without rows.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { findById } from '../local-rows.ts';

/** The company's own record, from the table `empresa`. */
export async function readCompanyRow(bridge: TolvarinBridge, companyId: string): Promise<OfflineRow | undefined> {
  const rows = await bridge.readOfflineTables({ table: 'empresa', companyId });
  return findById(rows, companyId) ?? rows[0];
}
