import { toCentavos } from '../../data/money.ts';
import { newId } from '../../data/new-id.ts';
import { getCompanyId, getStoredUser } from '../../data/session/session.ts';
import { markBilled } from '../billing/sale-links.ts';
import { lineKind } from '../cart/cart-item-record.ts';
import { changeSale, currentSale, isSavingSale, resetSale } from '../current-sale.ts';
import { beginAfterSale } from '../finished/after-sale.ts';
import { removePreVenda } from '../pre-sales/pre-vendas.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import { calcPdvTotals, type SaleInProgress } from '../sale-in-progress.ts';
import { emptyTheBox } from '../search/search-box.ts';
import { dropUnfinishedSale } from '../unfinished-sale.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';
import { confirmVenda, type SavedVenda } from './confirm-venda.ts';
import { type ConfirmVendaInput, payloadItem } from './venda-payload.ts';

/** Answers whether the sale was saved. It is carried through wherever the cashier goes meanwhile. */
export async function saveCurrentSale(payments: PagamentoVenda[]): Promise<boolean> {
  const sale = currentSale.get();
  if (sale.items.length === 0 || isSavingSale.get()) return false;

  // An unknown code that still stands there isn't the next customer's, for whom change and receipt would give way.
  emptyTheBox();
  const companyId = getCompanyId();
  const offlineId = sale.offlineId ?? newId();
  const { total, received, change, discountValue } = calcPdvTotals(sale.items, sale.desconto, sale.received);
  // Noted before the answer: a reload may come in between.
  changeSale({ offlineId, unansweredCentavos: sale.unansweredCentavos ?? toCentavos(total) });
  const input: ConfirmVendaInput = {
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
    ordemServicoId: sale.os?.id,
    userId: getStoredUser()?.id,
    companyId,
  };
  // A restored sale may stand in another tab too, and have been saved from there.
  const saved = await confirmVenda(input, { isRetry: sale.unansweredCentavos !== null || sale.isRestored });
  const isStillHere = currentSale.get().offlineId === offlineId;
  if (saved === 'refused' && isStillHere) changeSale({ unansweredCentavos: sale.unansweredCentavos });
  if (typeof saved === 'string') return false;

  dropUnfinishedSale(companyId, offlineId);
  if (isStillHere) resetSale();
  followUp(sale, saved);
  return true;
}

function followUp(sale: SaleInProgress, saved: SavedVenda): void {
  const kinds = sale.items.map((line) => payloadItem(line).tipo);
  if (sale.preVendaId) removePreVenda(sale.preVendaId);
  beginAfterSale({
    ...saved,
    ...namedCustomer(sale, saved),
    hasGoods: kinds.some((kind) => kind !== 'servico'),
    hasService: kinds.includes('servico'),
    hasUnregisteredItem: sale.items.some((line) => lineKind(line) === 'adicional'),
  });
  markBilled(sale, saved.venda);
}

/** The receipt of an earlier try doesn't name a customer who was chosen after it. */
function namedCustomer({ cliente, receiptCustomer }: SaleInProgress, { venda, isEarlierTry }: SavedVenda) {
  if (!isEarlierTry || (venda.cliente_id ?? null) === (cliente?.id ?? null)) return { cliente, receiptCustomer };
  const named = { name: venda.cliente_nome ?? '', document: venda.cliente_cpf ?? '' };
  return { cliente: null, receiptCustomer: { ...noReceiptCustomer, ...named } };
}
