import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { isDeleted, sameId } from '../local-rows.ts';
import { readRow, readRowsNaming } from '../vendas/sales-rows.ts';

// A year leaves comandas and items by the ten thousand, so each request reads only those that it is about.

export async function readOpenComandas(bridge: TolvarinBridge, companyId: string): Promise<OfflineRow[]> {
  const comandas = await bridge.readOfflineTables({ table: 'comandas', companyId, where: { status: ['aberta'] } });
  return comandas.filter(isOpenComanda);
}

export async function readOpenComanda(
  bridge: TolvarinBridge,
  companyId: string,
  id: string,
): Promise<OfflineRow | undefined> {
  const comanda = await readRow(bridge, 'comandas', id, companyId);
  return comanda && isOpenComanda(comanda) ? comanda : undefined;
}

/** The cancelled ones too. */
export function readComandaItems(bridge: TolvarinBridge, companyId: string, comandaId: unknown): Promise<OfflineRow[]> {
  return readRowsNaming(bridge, { table: 'itens_comanda', companyId, column: 'comanda_id', ids: [comandaId] });
}

export function readMesas(bridge: TolvarinBridge, companyId: string): Promise<OfflineRow[]> {
  return bridge.readOfflineTables({ table: 'mesas', companyId });
}

export function isOpenComanda(comanda: OfflineRow): boolean {
  return comanda.status === 'aberta' && !isDeleted(comanda);
}

/** The rows with changed ones in the place of their older selves, and new ones last. */
export function withRows(rows: readonly OfflineRow[], changed: readonly OfflineRow[]): OfflineRow[] {
  return [...rows.filter((row) => !changed.some(({ id }) => sameId(id, row.id))), ...changed];
}
