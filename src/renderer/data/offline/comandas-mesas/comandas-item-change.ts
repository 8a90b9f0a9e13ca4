import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { idText } from '../local-rows.ts';
import { queueOfflineChange } from '../queue-offline-change.ts';
import { withRows } from './comandas-snapshot.ts';
import { recalculateComandaTotals } from './comandas-totals.ts';

/** Saves new or changed items of a comanda with the totals that they make, and answers the comanda. */
export async function saveComandaItems(
  bridge: TolvarinBridge,
  companyId: string,
  { comanda, itens_comanda }: { comanda: OfflineRow; itens_comanda: readonly OfflineRow[] },
  changed: readonly OfflineRow[],
): Promise<OfflineRow> {
  const updated = recalculateComandaTotals(comanda, withRows(itens_comanda, changed));
  await bridge.saveOfflineTables({ companyId, tables: { comandas: [updated], itens_comanda: changed } });
  return updated;
}

export async function queueComandaItemChange(
  bridge: TolvarinBridge,
  companyId: string,
  tipo: 'comanda_item_adicionar' | 'comanda_item_editar' | 'comanda_item_remover',
  { id, comanda_id }: OfflineRow,
  change: object,
): Promise<void> {
  const payload = { ...change, comandaId: comanda_id };
  await queueOfflineChange(bridge, companyId, {
    tipo,
    referenciaTabela: 'itens_comanda',
    referenciaId: idText(id),
    payload,
  });
}
