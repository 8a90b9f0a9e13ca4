import { printMultiSaleReceipt } from '../../printing/receipts/multi-sale-receipt.ts';
import { printSaleReceipt } from '../../printing/receipts/sale-receipt.ts';
import { readSalesToPrint } from '../../sales/many-sales.ts';
import type { VendaBusca } from '../../sales/venda-record.ts';
import type { Cliente } from '../cliente-record.ts';

/** One sale on its own receipt, several on a joint one. False when that failed; the user has been told by then. */
export async function printCustomerSales(listed: readonly VendaBusca[], customer: Cliente): Promise<boolean> {
  const details = await readSalesToPrint(listed.map(({ id }) => id));
  if (!details) return false;
  const sales = details.map((sale, place) => ({
    ...sale,
    statusPagamento: sale.statusPagamento || listed[place]?.statusPagamento,
  }));
  return sales.length > 1 ? printMultiSaleReceipt(sales, customer) : printSaleReceipt({ sale: sales[0] });
}
