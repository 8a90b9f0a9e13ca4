import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { comandaItemsTotal } from '../../../comandas/comanda-items-total-rules.ts';
import { finiteNumber } from '../../numbers.ts';

/** The comanda as its items make it now. */
export function recalculateComandaTotals(comanda: OfflineRow, itens: readonly OfflineRow[]): OfflineRow {
  const { total_centavos, total_itens } = comandaItemsTotal(itens);
  return {
    ...comanda,
    total_centavos: runningBill(comanda, total_centavos),
    total_itens,
    atualizado_em: new Date().toISOString(),
  };
}

/** Cover and service fee stand in an open comanda once a partial payment has fixed them. The discount waits for the closing. */
export function runningBill(
  { couvert_total_centavos, taxa_servico_total_centavos }: OfflineRow,
  itemsCentavos: number,
): number {
  return itemsCentavos + finiteNumber(couvert_total_centavos) + finiteNumber(taxa_servico_total_centavos);
}
