import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../ipc/sync-bridge.ts';
import { isDeleted, sameId } from './local-rows.ts';

type ComandaTable =
  'comandas' | 'itens_comanda' | 'mesas' | 'cartoes_comanda' | 'produtos' | 'usuarios' | 'comandas_configuracoes';

/** The company's rows of these tables, and the users of all companies. A table that can't be read is not taken for an empty one. */
export async function loadComandaSnapshot<Table extends ComandaTable>(
  bridge: TolvarinBridge,
  companyId: string,
  tables: readonly Table[],
): Promise<Record<Table, OfflineRow[]>> {
  const read = async (table: Table) => {
    const rows = await bridge.readOfflineTables({ table, companyId: table === 'usuarios' ? null : companyId });
    return [table, rows] as const;
  };
  return Object.fromEntries(await Promise.all(tables.map(read))) as Record<Table, OfflineRow[]>;
}

export function isOpenComanda(comanda: OfflineRow): boolean {
  return comanda.status === 'aberta' && !isDeleted(comanda);
}

export function findOpenComanda(comandas: readonly OfflineRow[], id: unknown): OfflineRow | undefined {
  return comandas.find((comanda) => sameId(comanda.id, id) && isOpenComanda(comanda));
}

/** The rows with changed ones in the place of their older selves, and new ones last. */
export function withRows(rows: readonly OfflineRow[], changed: readonly OfflineRow[]): OfflineRow[] {
  return [...rows.filter((row) => !changed.some(({ id }) => sameId(id, row.id))), ...changed];
}
