import { toastApiError } from '../../data/api-error.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { formatCurrency } from '../../data/money.ts';
import { isNetworkFailure } from '../../data/network-failure.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { findServerId } from '../../data/sync/server-ids.ts';
import { obterOrcamento } from '../../quotes/orcamentos.ts';
import { obterOrdemServico } from '../../quotes/ordens-servico.ts';
import { toast } from '../../shell/ui/toast.ts';
import { changeSale, currentSale } from '../current-sale.ts';
import { calcPdvTotals, type LoadedSale, type SaleInProgress } from '../sale-in-progress.ts';
import { withBilledChanges } from './billed-changes.ts';
import { ORDER_IS_CLOSED, saleOfOrcamento, saleOfOrdemServico } from './billed-sale.ts';
import { isBilledHere } from './sale-links.ts';

/** Rejects for one that can't be billed any more, as `readOrderToBill` does. */
export async function readQuoteToBill(id: string): Promise<LoadedSale> {
  return saleOfOrcamento(await obterOrcamento(id));
}

export async function readOrderToBill(id: string): Promise<LoadedSale> {
  if (isBilledHere(id)) throw new Error(ORDER_IS_CLOSED);
  return saleOfOrdemServico(await obterOrdemServico(id));
}

/** How the quote or service order of the sale in progress stands, compared with the sale. */
export type BilledState = 'same' | 'changed' | 'closed';

/** Before money is taken: what has changed since it was read is taken over, and the cashier is told, once `isHeard` has come. */
export async function readBilledAgain(isHeard: Promise<unknown> = Promise.resolve()): Promise<BilledState> {
  await nameQuoteAsServer();
  const sale = currentSale.get();
  if (!isReadAgain(sale)) return 'same';

  let read: LoadedSale;
  try {
    read = await readBilled(sale);
  } catch (error) {
    // The station sells what it has read before. Only a service order has no copy here.
    if (getDesktopBridge() && isNetworkFailure(error)) return 'same';
    toastApiError(toast.error, error, 'Pagamento não iniciado');
    return 'closed';
  }

  const counted = currentSale.get();
  if (!read.billed || counted.orcamentoId !== sale.orcamentoId || counted.os?.id !== sale.os?.id) return 'same';
  const changed = withBilledChanges(counted, read.billed);
  if (changed === counted) return 'same';
  currentSale.set(changed);
  const [before, now] = [counted, changed].map(({ items, desconto }) => calcPdvTotals(items, desconto).total);
  const news =
    before === now
      ? 'A venda foi atualizada. Confira antes de cobrar.'
      : `O total passou de ${formatCurrency(before)} para ${formatCurrency(now)}. Confira antes de cobrar.`;
  void isHeard.then(() => toast.warning(sale.os ? `A OS #${sale.os.numero} mudou` : 'O orçamento mudou', news));
  return 'changed';
}

/** A sale that was restored or parked may know its quote by the id that this station gave it, before the server had it. */
async function nameQuoteAsServer(): Promise<void> {
  const bridge = getDesktopBridge();
  const { orcamentoId } = currentSale.get();
  if (!bridge || !orcamentoId) return;
  const serverId = await findServerId(bridge, orcamentoId).catch(() => null);
  if (serverId && currentSale.get().orcamentoId === orcamentoId) changeSale({ orcamentoId: serverId });
}

/** Not once it is being paid by PIX, nor when an earlier try may have billed it: the server knows that sale by its id. */
function isReadAgain({ orcamentoId, os, unansweredCentavos, pixCharge }: SaleInProgress): boolean {
  if (pixCharge || unansweredCentavos !== null) return false;
  return os ? !isOfflineMode() || isBilledHere(os.id) : orcamentoId !== null;
}

function readBilled({ orcamentoId, os }: SaleInProgress): Promise<LoadedSale> {
  return os ? readOrderToBill(os.id) : readQuoteToBill(String(orcamentoId));
}
