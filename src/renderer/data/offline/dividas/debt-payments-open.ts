import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { finiteNumber } from '../../numbers.ts';
import { readTableSafe } from '../local-rows.ts';

/** Whether a payment is still owed, by its latest status. */
export function isOpen(pagamento: OfflineRow, status: OfflineRow | undefined): boolean {
  return status?.status === 'pendente' && openCentavos(pagamento) > 0;
}

/** Without late charges. */
export function openCentavos({ valor_centavos, recebido_centavos }: OfflineRow): number {
  return Math.max(0, finiteNumber(valor_centavos) - finiteNumber(recebido_centavos));
}

/** Of some payments, those not received in full, whatever their status. They are few, and only they are fetched whole. */
export async function readUnpaid(
  bridge: TolvarinBridge,
  companyId: string,
  where: Record<string, readonly unknown[]>,
): Promise<OfflineRow[]> {
  const table = 'usuario_pagamentos_venda';
  const amounts = await readTableSafe(bridge, table, companyId, where, ['id', 'valor_centavos', 'recebido_centavos']);
  const id = amounts.filter((pagamento) => openCentavos(pagamento) > 0).map(({ id }) => id);
  return readTableSafe(bridge, table, companyId, { id });
}
