import { newId } from '../../data/new-id.ts';
import { getCompanyId, getStoredUser } from '../../data/session/session.ts';
import { markBilled } from '../billing/mark-billed.ts';
import { lineKind } from '../cart/cart-item-record.ts';
import { changeSale, currentSale, resetSale } from '../current-sale.ts';
import { beginAfterSale } from '../finished/after-sale.ts';
import { removePreVenda } from '../pre-sales/pre-vendas.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import { calcPdvTotals, type SaleInProgress } from '../sale-in-progress.ts';
import { dropUnfinishedSale } from '../unfinished-sale.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';
import { confirmVenda, type SavedVenda } from './confirm-venda.ts';
import type { ConfirmVendaInput } from './venda-payload.ts';

/** Answers whether the sale was saved. It is carried through wherever the cashier goes meanwhile. */
export async function saveCurrentSale(payments: PagamentoVenda[]): Promise<boolean> {
  const sale = currentSale.get();
  if (sale.items.length === 0) return false;

  const companyId = getCompanyId();
  const offlineId = sale.offlineId ?? newId();
  changeSale({ offlineId });
  const { total, received, change, discountValue } = calcPdvTotals(sale.items, sale.desconto, sale.received);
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
    userId: getStoredUser()?.id,
    companyId,
  };
  const saved = await confirmVenda(input, { isRetry: sale.offlineId !== null });
  if (!saved) return false;

  dropUnfinishedSale(companyId, offlineId);
  if (currentSale.get().offlineId === offlineId) resetSale();
  followUp(sale, saved);
  return true;
}

function followUp(sale: SaleInProgress, saved: SavedVenda): void {
  if (sale.preVendaId) removePreVenda(sale.preVendaId);
  beginAfterSale({
    ...saved,
    ...namedCustomer(sale, saved),
    hasService: sale.items.some(({ servicoId }) => servicoId),
    hasUnregisteredItem: sale.items.some((line) => lineKind(line) === 'adicional'),
  });
  void markBilled(sale, saved.venda.id);
}

/** The receipt of an earlier try doesn't name a customer who was chosen after it. */
function namedCustomer({ cliente, receiptCustomer }: SaleInProgress, { venda, isEarlierTry }: SavedVenda) {
  if (!isEarlierTry || (venda.cliente_id ?? null) === (cliente?.id ?? null)) return { cliente, receiptCustomer };
  const named = { name: venda.cliente_nome ?? '', document: venda.cliente_cpf ?? '' };
  return { cliente: null, receiptCustomer: { ...noReceiptCustomer, ...named } };
}
