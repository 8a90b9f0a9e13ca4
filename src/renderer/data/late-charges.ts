import { parseDateBr } from './dates.ts';
import { roundCentavos } from './money.ts';
import { finiteNumber } from './numbers.ts';

/** Of a payment to be made later. Local rows hold numbers at times as text. */
export interface PaymentTerms {
  /** Due date. */
  prazo_pagamento?: unknown;
  /** Percent per day. */
  juros_dia_percentual?: unknown;
  multa_percentual?: unknown;
  /** Days of grace. */
  dias_carencia?: unknown;
}

export interface LateCharges {
  /** Beyond the days of grace. */
  diasAtraso: number;
  jurosCentavos: number;
  multaCentavos: number;
  /** The open amount with both. */
  totalAtualizadoCentavos: number;
}

/** Interest runs simple and daily on the open amount; the fine is charged once, from the first late day. */
export function lateCharges(terms: PaymentTerms, openCentavos: number, today: Date = new Date()): LateCharges {
  const open = Math.max(0, roundCentavos(openCentavos));
  const diasAtraso = daysLate(terms.prazo_pagamento, terms.dias_carencia, today);
  if (open === 0 || diasAtraso === 0) {
    return { diasAtraso, jurosCentavos: 0, multaCentavos: 0, totalAtualizadoCentavos: open };
  }
  const jurosCentavos = roundCentavos((open * finiteNumber(terms.juros_dia_percentual) * diasAtraso) / 100);
  const multaCentavos = roundCentavos((open * finiteNumber(terms.multa_percentual)) / 100);
  return { diasAtraso, jurosCentavos, multaCentavos, totalAtualizadoCentavos: open + jurosCentavos + multaCentavos };
}

/** Whole days from the due date to today, less the days of grace. */
export function daysLate(dueDate: unknown, graceDays: unknown, today: Date = new Date()): number {
  const due = parseDateBr(dueDate);
  if (Number.isNaN(due.getTime())) return 0;
  return Math.max(0, dayNumber(today) - dayNumber(due) - Math.max(0, finiteNumber(graceDays)));
}

/** What a payment still owes today, interest and fine included. */
export function pendingWithCharges(
  payment: PaymentTerms & { valor_centavos?: unknown; recebido_centavos?: unknown },
  today: Date = new Date(),
): number {
  const open = finiteNumber(payment.valor_centavos) - finiteNumber(payment.recebido_centavos);
  return lateCharges(payment, open, today).totalAtualizadoCentavos;
}

/** Counts calendar days, which a change to summer time doesn't shorten. */
function dayNumber(date: Date): number {
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / 86_400_000;
}
