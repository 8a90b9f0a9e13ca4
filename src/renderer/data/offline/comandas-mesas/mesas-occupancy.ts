import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { sameId } from '../local-rows.ts';
import { isOpenComanda } from './comandas-snapshot.ts';

export function countOpenComandasOnTable(comandas: readonly OfflineRow[], mesaId: unknown): number {
  return comandas.filter((comanda) => sameId(comanda.mesa_id, mesaId) && isOpenComanda(comanda)).length;
}

/** Of the tables with these ids, the rows to save now that comandas have come or gone. */
export function refreshTableOccupancy(
  mesas: readonly OfflineRow[],
  comandas: readonly OfflineRow[],
  mesaIds: readonly unknown[],
): OfflineRow[] {
  const atualizado_em = new Date().toISOString();
  return mesas
    .filter(({ id }) => mesaIds.some((mesaId) => sameId(mesaId, id)))
    .map((mesa) => ({
      ...mesa,
      status: countOpenComandasOnTable(comandas, mesa.id) > 0 ? 'ocupada' : 'livre',
      atualizado_em,
    }));
}
