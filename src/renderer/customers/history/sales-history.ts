/*
 * Works out what the sales history shows, without fetching or keeping anything. `salesOfPeriod`
 * narrows the sales by date, `classifySales` joins each with its debt and its detail into a
 * `HistorySale`, and `sumSales` adds those up. Amounts are turned into centavos while classifying,
 * and the sums stay in them.
 */
import { isUndone } from '../../data/caixa/sale-money.ts';
import { parseDateBr } from '../../data/dates.ts';
import { toCentavos } from '../../data/money.ts';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import { itemUnit } from '../../sales/details/sale-texts.ts';
import { saleDebt } from '../../sales/receivables/sale-debt-rules.ts';
import type { ItemVendaDetalhe, VendaBusca, VendaDetalhe } from '../../sales/venda-record.ts';

export type Period = 'today' | '7' | '30' | 'all';

export type SaleClass = 'pending' | 'received' | 'cancelled';

export interface HistorySale {
  sale: VendaBusca;
  saleClass: SaleClass;
  totalCentavos: number;
  /** Never more than the total; 0 unless the sale is pending. */
  openCentavos: number;
  /** Interest and fine that came in count too. */
  paidCentavos: number;
}

/** A sale whose date can't be read is in every period. */
export function salesOfPeriod(sales: readonly VendaBusca[], period: Period, now = new Date()): readonly VendaBusca[] {
  if (period === 'all') return sales;
  return sales.filter(({ dataCriacao }) => {
    const date = parseDateBr(dataCriacao);
    if (Number.isNaN(date.getTime())) return true;
    // Today is a calendar day, while 7 and 30 days are counted back in hours from `now`: at noon
    // on the 10th, seven days begin at noon on the 3rd.
    if (period === 'today') return date.toDateString() === now.toDateString();
    return now.getTime() - date.getTime() <= Number(period) * DAY;
  });
}

const DAY = 24 * 60 * 60 * 1000;

/** Until a sale's details have arrived, only its row of the search can tell that it was cancelled or refunded. */
export function classifySales(
  sales: readonly VendaBusca[],
  pending: readonly VendaPendente[],
  details: ReadonlyMap<string, VendaDetalhe>,
): HistorySale[] {
  // Ids are compared as text on both sides, so a number and its string still meet.
  const debts = new Map(pending.map((sale) => [String(sale.id), sale]));
  return sales.map((sale) => {
    const totalCentavos = toCentavos(sale.valorTotal);
    const debt = debts.get(String(sale.id));
    const settled = { sale, totalCentavos, openCentavos: 0, paidCentavos: 0 };
    // Comes before the debt, so that a cancelled sale still on the pending list owes nothing.
    if (isCancelled(sale, details.get(sale.id))) return { ...settled, saleClass: 'cancelled' };
    if (!debt) {
      // Not on the pending list means paid: the total, or `valorExibido` where that is higher.
      const paidCentavos = Math.max(totalCentavos, toCentavos(sale.valorExibido));
      return { ...settled, saleClass: 'received', paidCentavos };
    }
    // An overdue debt of 320 on a sale of 300 shows 300 as open.
    const openCentavos = Math.min(totalCentavos, saleDebt(debt).totalAtualizadoCentavos);
    return { ...settled, saleClass: 'pending', openCentavos, paidCentavos: receivedOf(debt) };
  });
}

function receivedOf({ pagamentos = [] }: VendaPendente): number {
  // Cash comes with its change.
  return pagamentos.reduce(
    (sum, { recebido, valorOriginal }) => sum + toCentavos(Math.min(recebido, valorOriginal)),
    0,
  );
}

function isCancelled(sale: VendaBusca, detail: VendaDetalhe | undefined): boolean {
  // Within a record `statusPagamento` goes first; `status` is asked only when that is empty.
  const saysSo = (record?: { statusPagamento?: string; status?: string }) =>
    isUndone(record?.statusPagamento || record?.status);
  // The length check matters because `every` is true for an empty list: without it, each sale
  // whose detail hasn't arrived would count as cancelled.
  const payments = detail?.pagamentos ?? [];
  return saysSo(sale) || saysSo(detail) || (payments.length > 0 && payments.every(saysSo));
}

/**
 * No sales give zeros throughout.
 */
export function sumSales(sales: readonly HistorySale[]) {
  const sum = (field: `${'total' | 'open' | 'paid'}Centavos`) => sales.reduce((total, sale) => total + sale[field], 0);
  return {
    count: sales.length,
    totalCentavos: sum('totalCentavos'),
    openCentavos: sum('openCentavos'),
    paidCentavos: sum('paidCentavos'),
  };
}

/** 2 UN, 0.5 kg. */
export function boughtQuantity(item: ItemVendaDetalhe): string {
  // Going through a number drops idle zeros, "2.000" becoming 2. Text that isn't a number, such as
  // "0,5", is shown as it came.
  const quantity = Number(item.quantidade);
  return `${Number.isNaN(quantity) ? item.quantidade : quantity} ${itemUnit(item)}`;
}
