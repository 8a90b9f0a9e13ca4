import { formatCentavos } from '../data/money.ts';

/** Why a partly paid comanda isn't cancelled. */
export function paidComandaMessage(paidCentavos: number): string {
  return `Esta comanda já tem ${formatCentavos(paidCentavos)} pagos. Estorne os pagamentos em "Dividir conta" antes de cancelar.`;
}
