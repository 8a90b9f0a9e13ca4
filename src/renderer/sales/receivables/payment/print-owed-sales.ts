import { printMultiSaleReceipt } from '../../../printing/receipts/multi-sale-receipt.ts';
import type { CustomerToPrint } from '../../../printing/receipts/sale-receipt-customer.ts';
import type { SaleToPrint } from '../../../printing/receipts/sale-receipt-record.ts';
import { readSalesToPrint } from '../../many-sales.ts';
import type { VendaDetalhe } from '../../venda-record.ts';
import type { SaleDebt } from '../sale-debt-rules.ts';
import type { OwedSale } from './pending-entries.ts';

/** One receipt of what these sales owe. False when that failed; the user has been told by then. */
export async function printOwedSales(owed: readonly OwedSale[], customer: CustomerToPrint | null): Promise<boolean> {
  const sales = await readSalesToPrint(owed.map(({ sale }) => sale.id));
  if (!sales) return false;
  const debts = owed.flatMap(({ debt }, index) => (sales[index] ? asDebt(sales[index], debt) : []));
  return printMultiSaleReceipt(debts, customer);
}

function asDebt(sale: VendaDetalhe, debt: SaleDebt): SaleToPrint {
  const valorPendente = debt.totalAtualizadoCentavos / 100;
  return {
    ...sale,
    contextoImpressao: 'pendencia',
    valorPendente,
    valorAtualizadoPendente: valorPendente || sale.valorAtualizadoPendente || sale.valorPendente || 0,
    valorJurosPendente: debt.jurosCentavos / 100 || sale.valorJurosPendente || 0,
    valorMultaPendente: debt.multaCentavos / 100 || sale.valorMultaPendente || 0,
  };
}
