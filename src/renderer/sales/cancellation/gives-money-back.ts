import { isGivenBack } from '../../data/caixa/sale-money.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { buscarVendaPorId } from '../vendas.ts';

/**
 * Whether cancelling these sales, as they stand by now, gives money back at the shop: `useCaixaGuard` asks for an open register
 * then. A sale that can't be read is taken to. Without a connection nothing is cancelled.
 */
export async function givesMoneyBack(vendaIds: readonly (string | null | undefined)[]): Promise<boolean> {
  if (isOfflineMode()) return false;
  try {
    const sales = await Promise.all(vendaIds.flatMap((id) => (id ? [buscarVendaPorId(id)] : [])));
    return sales.some(
      (sale) =>
        !sale || sale.pagamentos.some((payment) => isGivenBack({ ...payment, status: payment.statusPagamento })),
    );
  } catch {
    return true;
  }
}
