import { toCentavos } from '../../../data/money.ts';
import type { VendaPendente } from '../../conta-receber-record.ts';
import type { VendaDetalhe } from '../../venda-record.ts';
import { daysUntilDue } from '../due-date.ts';
import { type SaleDebt, saleDebt } from '../sale-debt-rules.ts';

/** What can be picked for payment: a whole sale, or one of its several installments. */
export interface PendingPaymentEntry {
  key: string;
  saleId: string;
  /** Of an installment. */
  pagamentoId?: string;
  /** With interest and fine. */
  valorCentavos: number;
  prazoPagamento: string | null;
  parcelaLabel: string;
}

export interface OwedSale {
  sale: VendaPendente;
  debt: SaleDebt;
  entries: PendingPaymentEntry[];
}

export function owedSale(sale: VendaPendente, details?: VendaDetalhe, today: Date = new Date()): OwedSale {
  const debt = saleDebt(sale, today);
  const saleId = sale.id;
  if (debt.installments.length > 1) {
    const entries = debt.installments.map(({ id, totalAtualizadoCentavos, prazoPagamento }, index) => ({
      key: `payment:${id}`,
      saleId,
      pagamentoId: id,
      valorCentavos: totalAtualizadoCentavos,
      prazoPagamento,
      parcelaLabel: `Parcela ${index + 1}`,
    }));
    return { sale, debt, entries };
  }
  const valorCentavos = updatedCentavos(sale, details) || debt.totalAtualizadoCentavos;
  const prazoPagamento = debt.installments[0]?.prazoPagamento ?? null;
  return {
    sale,
    debt: { ...debt, totalAtualizadoCentavos: valorCentavos },
    entries: [{ key: `sale:${saleId}`, saleId, valorCentavos, prazoPagamento, parcelaLabel: 'Pendente atual' }],
  };
}

/** Details that name another balance than the list were read before or after a payment, and don't count. */
function updatedCentavos(sale: VendaPendente, details: VendaDetalhe | undefined): number {
  if (!details || toCentavos(details.valorPrincipalPendente) !== toCentavos(sale.valorPendenteOriginal)) return 0;
  return toCentavos(details.valorAtualizadoPendente || details.valorPendente);
}

export interface DueWarning {
  tone: 'danger' | 'warning';
  label: string;
  title: string;
}

/** From three days before a sale's due date on. */
export function dueWarning({ sale, debt }: OwedSale, today: string): DueWarning | null {
  const days = daysUntilDue(debt.installments[0]?.prazoPagamento || sale.pagamentos?.at(-1)?.prazoPagamento, today);
  if (days === null || days > 3) return null;
  if (days > 0) return { tone: 'warning', label: `Em ${days}d`, title: `Vence em ${days} dias` };
  return { tone: 'danger', label: 'Vencida', title: days === 0 ? 'Vence hoje' : `Vencida há ${-days} dias` };
}

export function totalOf(entries: readonly Pick<PendingPaymentEntry, 'valorCentavos'>[]): number {
  return entries.reduce((total, { valorCentavos }) => total + valorCentavos, 0);
}
