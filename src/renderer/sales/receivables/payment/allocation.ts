import { ABATIMENTO_TOLERANCE_CENTAVOS } from '../../../data/debt-payment.ts';
import { usualDueDay } from '../../../data/due-day.ts';
import type { PendingPaymentEntry } from './pending-entries.ts';

/** One debt payment to be registered. */
export interface PendingPaymentAllocation {
  /** Of the sale. */
  id: string;
  valorCentavos: number;
  /** The installment; none for a whole sale. */
  pagamentoId?: string;
  /** New due date of what stays open, yyyy-mm-dd. */
  prazoPagamento?: string;
  /** This entry's share of a mixed payment, by the code of each method: "12.50". */
  paymentAmounts?: Record<string, string>;
}

/** Centavos by the code of each method, in the order in which the methods are listed. */
export type MixedAmounts = readonly (readonly [code: string, centavos: number])[];

type Entry = Pick<PendingPaymentEntry, 'saleId' | 'pagamentoId' | 'valorCentavos' | 'prazoPagamento'>;

/** A few centavos more or less count as the whole. */
export function amountStanding(amountCentavos: number, totalCentavos: number): 'under' | 'whole' | 'over' {
  if (Math.abs(amountCentavos - totalCentavos) <= ABATIMENTO_TOLERANCE_CENTAVOS) return 'whole';
  return amountCentavos < totalCentavos ? 'under' : 'over';
}

/** The oldest due date is paid first, so at most the last entry reached stays partly open. */
export function allocateAmount(
  entries: readonly Entry[],
  amountCentavos: number,
  newDueDate: string,
): PendingPaymentAllocation[] {
  let remaining = amountCentavos;
  return entries.toSorted(byDueDate).flatMap(({ saleId, pagamentoId, valorCentavos }) => {
    const paid = Math.min(valorCentavos, remaining);
    if (paid <= 0) return [];
    remaining -= paid;
    const prazoPagamento = paid < valorCentavos && newDueDate ? newDueDate : undefined;
    return { id: saleId, valorCentavos: paid, pagamentoId, prazoPagamento };
  });
}

/** For what stays open: when the customer's usual days are over, though never sooner than agreed. */
export function proposedDueDate(
  entries: readonly Entry[],
  amountCentavos: number,
  usualDays: number | null,
  today: string,
): string {
  let remaining = amountCentavos;
  const open = entries.toSorted(byDueDate).find(({ valorCentavos }) => {
    remaining -= valorCentavos;
    return remaining < 0;
  });
  const agreed = open?.prazoPagamento?.slice(0, 'yyyy-mm-dd'.length) ?? '';
  if (usualDays === 0 && agreed > today) return agreed;
  const termEnd = usualDays === null ? '' : usualDueDay(usualDays, today);
  return agreed >= today && agreed > termEnd ? agreed : termEnd;
}

/** Entries without a date come last. */
function byDueDate({ prazoPagamento: one }: Entry, { prazoPagamento: other }: Entry): number {
  if (!one || !other) return Number(!one) - Number(!other);
  return Number(one > other) - Number(one < other);
}

/** Every entry is paid in full, from what the entries before it have left of the methods. */
export function allocateMixed(entries: readonly Entry[], amounts: MixedAmounts): PendingPaymentAllocation[] {
  const left = new Map(amounts);
  return entries.map(({ saleId, pagamentoId, valorCentavos }) => {
    const paymentAmounts: Record<string, string> = {};
    let open = valorCentavos;
    for (const [code, centavos] of left) {
      const share = Math.min(centavos, open);
      if (share <= 0) continue;
      paymentAmounts[code] = (share / 100).toFixed(2);
      left.set(code, centavos - share);
      open -= share;
    }
    return { id: saleId, valorCentavos, pagamentoId, paymentAmounts };
  });
}
