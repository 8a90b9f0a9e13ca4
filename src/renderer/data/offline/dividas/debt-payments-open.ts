import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { finiteNumber } from '../../numbers.ts';

/** Whether a payment is still owed, by its latest status. */
export function isOpen(pagamento: OfflineRow, status: OfflineRow | undefined): boolean {
  return status?.status === 'pendente' && openCentavos(pagamento) > 0;
}

/** Without late charges. */
export function openCentavos({ valor_centavos, recebido_centavos }: OfflineRow): number {
  return Math.max(0, finiteNumber(valor_centavos) - finiteNumber(recebido_centavos));
}
