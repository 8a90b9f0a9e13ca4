import { daysLate } from '../../data/late-charges.ts';
import { toCentavos } from '../../data/money.ts';
import type { PagamentoVendaDetalhe } from '../venda-record.ts';

/** How a sale stands, as its payments tell it. */
export interface SaleStanding {
  /** The first that applies. */
  state: 'cancelled' | 'refunded' | 'overdue' | 'open' | 'paid';
  /** The payments that count, the pending ones last. */
  active: PagamentoVendaDetalhe[];
  /** Cancelled or refunded. */
  inactive: PagamentoVendaDetalhe[];
  paidCentavos: number;
  openCentavos: number;
  /** The earliest of what is open. */
  dueDate: string | null;
  daysOverdue: number;
}

export function saleStanding(payments: readonly PagamentoVendaDetalhe[], today = new Date()): SaleStanding {
  const listed = payments.filter((payment) => !isSettledDebt(payment));
  const inactive = listed.filter(isCalledOff);
  const pending = listed.filter(isPending);
  const received = listed.filter((payment) => !isCalledOff(payment) && !isPending(payment));

  const openCentavos = pending.reduce((sum, payment) => sum + stillOpenCentavos(payment), 0);
  const [dueDate = null] = pending.flatMap(({ prazoPagamento }) => prazoPagamento || []).sort();
  const days = daysOverdue(dueDate, today);
  const openState = days > 0 ? 'overdue' : 'open';
  return {
    state: undoneState(payments) ?? (openCentavos > 0 ? openState : 'paid'),
    active: [...received, ...pending],
    inactive,
    paidCentavos: received.reduce((sum, payment) => sum + paymentCentavos(payment), 0),
    openCentavos,
    dueDate,
    daysOverdue: days,
  };
}

export function isUndone({ state }: SaleStanding): boolean {
  return state === 'cancelled' || state === 'refunded';
}

/** Calendar days, without any of grace. */
export function daysOverdue(dueDate: string | null, today = new Date()): number {
  return daysLate(dueDate?.slice(0, 'yyyy-mm-dd'.length), 0, today);
}

export function paymentCentavos({ valor, valorRecebido }: PagamentoVendaDetalhe): number {
  return toCentavos(valor ?? valorRecebido);
}

export function isPending(payment: PagamentoVendaDetalhe): boolean {
  return statusOf(payment) === 'pendente';
}

export function isCalledOff(payment: PagamentoVendaDetalhe): boolean {
  return statusOf(payment) === 'cancelado' || statusOf(payment) === 'estornado';
}

function undoneState(payments: readonly PagamentoVendaDetalhe[]) {
  const statuses = payments.map(({ statusPagamento }) => statusPagamento);
  if (statuses.length > 0 && statuses.every((status) => status === 'cancelado')) return 'cancelled';
  return statuses.includes('estornado') ? 'refunded' : null;
}

/** A debt that was paid off: the money stands in the payments that did it. */
function isSettledDebt(payment: PagamentoVendaDetalhe): boolean {
  return payment.metodo === 'prazo' && statusOf(payment) === 'aprovado' && toCentavos(payment.valorRecebido) <= 0;
}

function stillOpenCentavos({ saldoPendente, valor, valorRecebido }: PagamentoVendaDetalhe): number {
  return toCentavos(saldoPendente ?? valor - valorRecebido);
}

function statusOf({ statusPagamento }: PagamentoVendaDetalhe): string {
  return statusPagamento?.toLowerCase() ?? '';
}
