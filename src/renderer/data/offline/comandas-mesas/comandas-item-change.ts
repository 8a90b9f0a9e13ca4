import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { idText } from '../local-rows.ts';
import type { OfflineChange } from '../save-offline-change.ts';
import { withRows } from './comandas-snapshot.ts';
import { recalculateComandaTotals } from './comandas-totals.ts';

/** New or changed items of a comanda, and the comanda with the totals that they make. */
export function comandaItemRows(
  { comanda, itens_comanda }: { comanda: OfflineRow; itens_comanda: readonly OfflineRow[] },
  changed: readonly OfflineRow[],
): { comandas: [OfflineRow]; itens_comanda: readonly OfflineRow[] } {
  return { comandas: [recalculateComandaTotals(comanda, withRows(itens_comanda, changed))], itens_comanda: changed };
}

export function comandaItemChange(
  tipo: 'comanda_item_adicionar' | 'comanda_item_editar' | 'comanda_item_remover',
  { id, comanda_id }: OfflineRow,
  change: object,
): OfflineChange {
  const payload = { ...change, comandaId: comanda_id };
  return { tipo, referenciaTabela: 'itens_comanda', referenciaId: idText(id), payload };
}
