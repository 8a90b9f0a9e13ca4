import { formatCentavos, toCentavos } from '../../data/money.ts';
import { newId } from '../../data/new-id.ts';
import { getCompanyId, getStoredUser } from '../../data/session/session.ts';
import { toast } from '../../shell/ui/toast.ts';
import { markBilled } from '../billing/mark-billed.ts';
import { lineKind } from '../cart/cart-item-record.ts';
import { changeSale, currentSale, resetSale } from '../current-sale.ts';
import { beginAfterSale } from '../finished/after-sale.ts';
import { removePreVenda } from '../pre-sales/pre-vendas.ts';
import { calcPdvTotals, type SaleInProgress } from '../sale-in-progress.ts';
import { dropUnfinishedSale } from '../unfinished-sale.ts';
import type { PagamentoVenda, VendaGravada } from '../venda-payload-record.ts';
import { confirmVenda, type SavedVenda } from './confirm-venda.ts';

/** Answers whether the sale was saved. It is carried through wherever the cashier goes meanwhile. */
export async function saveCurrentSale(payments: PagamentoVenda[]): Promise<boolean> {
  const sale = currentSale.get();
  if (sale.items.length === 0) return false;

  const companyId = getCompanyId();
  const offlineId = sale.offlineId ?? newId();
  changeSale({ offlineId });
  const { total, received, change, discountValue } = calcPdvTotals(sale.items, sale.desconto, sale.received);
  const saved = await confirmVenda({
    offlineId,
    total,
    received,
    change,
    descontoGeral: discountValue,
    saleItems: sale.items,
    paymentMethod: sale.paymentMethod,
    mixedPayments: payments,
    selectedCustomer: sale.cliente,
    manualCustomerName: sale.receiptCustomer.name,
    manualCustomerCpf: sale.receiptCustomer.document,
    manualCustomerAddress: sale.receiptCustomer.address,
    modalidadeVenda: sale.modalidade,
    orcamentoId: sale.orcamentoId,
    userId: getStoredUser()?.id,
    companyId,
  });
  if (!saved) return false;

  if (sale.offlineId) warnOfEarlierTry(saved.venda, total);
  dropUnfinishedSale(companyId, offlineId);
  if (currentSale.get().offlineId === offlineId) resetSale();
  followUp(sale, saved);
  return true;
}

/** When only the answer to an earlier try was lost, the server keeps the sale as it was then. */
function warnOfEarlierTry({ numero_venda, total_centavos }: VendaGravada, total: number): void {
  if (total_centavos === toCentavos(total)) return;
  toast.error(
    'Venda já registrada na tentativa anterior',
    `A venda ${numero_venda} foi gravada com ${formatCentavos(total_centavos)}. O que mudou depois não entrou nela.`,
  );
}

function followUp(sale: SaleInProgress, saved: SavedVenda): void {
  if (sale.preVendaId) removePreVenda(sale.preVendaId);
  beginAfterSale({
    ...saved,
    cliente: sale.cliente,
    receiptCustomer: sale.receiptCustomer,
    hasService: sale.items.some(({ servicoId }) => servicoId),
    hasUnregisteredItem: sale.items.some((line) => lineKind(line) === 'adicional'),
  });
  void markBilled(sale, saved.venda.id);
}
