import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { formasPagamentoQuery } from '../../../data/company/formas-pagamento.ts';
import type { FormaPagamento } from '../../../data/company/formas-pagamento-record.ts';
import { todaySaoPaulo } from '../../../data/days.ts';
import { dueDayFault } from '../../../data/due-day.ts';
import { finiteNumber } from '../../../data/numbers.ts';
import { isOnCredit, isOnlinePayment, needsCustomer } from '../../../data/payment-codes.ts';
import { allocateAmount, allocateMixed, amountStanding, type MixedAmounts, proposedDueDate } from './allocation.ts';
import { type PendingPaymentEntry, totalOf } from './pending-entries.ts';

export type DebtPayment = ReturnType<typeof useDebtPayment>;

export interface DebtPayer {
  /** Empty for sales without a customer. */
  id?: string | null;
  /** Days to a new due date. */
  prazo_vencimento?: number | null;
}

/** Amounts in centavos; null while a field is empty. */
interface Typed {
  amount: number | null;
  received: number | null;
  /** Null until one is chosen: the proposed one holds. */
  dueDate: string | null;
  mixed: Record<string, number | null>;
}

/** How the picked entries are paid. */
export function useDebtPayment(picked: readonly PendingPaymentEntry[], customer: DebtPayer | null) {
  const usualDays = customer?.prazo_vencimento;
  const select = customer?.id === '' ? methodsWithoutCustomer : debtMethods;
  const methods = useQuery({ ...formasPagamentoQuery(), select, staleTime: 5 * 60_000, retry: 1 });
  const [code, choose] = useState('');
  const totalCentavos = totalOf(picked);
  const [typed, setTyped] = useState(() => inFull(totalCentavos));
  const change = (changes: Partial<Typed>) => setTyped((before) => ({ ...before, ...changes }));

  const method = methods.data?.find(({ codigo }) => codigo === code);
  const isMixed = code === MIXED;
  const mixedMethods = methods.data?.filter(({ codigo }) => codigo !== MIXED) ?? [];
  const mixedAmounts: MixedAmounts = mixedMethods.map(({ codigo }) => [codigo, typed.mixed[codigo] ?? 0]);
  const mixedCentavos = mixedAmounts.reduce((sum, [, centavos]) => sum + centavos, 0);
  const amountCentavos = typed.amount ?? 0;
  const standing = amountStanding(amountCentavos, totalCentavos);
  const proposed = () =>
    proposedDueDate(picked, amountCentavos, usualDays == null ? null : finiteNumber(usualDays), todaySaoPaulo());
  const dueDate = typed.dueDate ?? (standing === 'under' ? proposed() : '');
  const isAmountValid =
    amountCentavos > 0 && (standing === 'whole' || (standing === 'under' && dueDate !== '' && !dueDayFault(dueDate)));
  const lacksCash = code === CASH && typed.received !== null && typed.received < amountCentavos;

  return {
    methods,
    method,
    choose,
    isCash: code === CASH,
    takesCash: isMixed ? Boolean(typed.mixed[CASH]) : code === CASH,
    isMixed,
    mixedMethods,
    mixedCentavos,
    totalCentavos,
    entryCount: picked.length,
    typed,
    dueDate,
    change,
    standing,
    /** Less was handed over than is to be booked. */
    lacksCash,
    changeAmount(amount: number | null) {
      const becomesUnder = standing !== 'under' && amountStanding(amount ?? 0, totalCentavos) === 'under';
      change({ amount, received: amount, ...(becomesUnder && { dueDate: null }) });
    },
    /** For another selection. */
    startOver: () => setTyped(inFull(totalCentavos)),
    resetDueDate: () => change({ dueDate: null }),
    canConfirm:
      Boolean(method) && totalCentavos > 0 && (isMixed ? mixedCentavos === totalCentavos : isAmountValid && !lacksCash),
    allocations: () =>
      isMixed ? allocateMixed(picked, mixedAmounts) : allocateAmount(picked, amountCentavos, dueDate),
  };
}

const CASH = 'dinheiro';
const MIXED = 'pagamento_misto';

const inFull = (centavos: number): Typed => ({ amount: centavos, received: centavos, dueDate: null, mixed: {} });

/** A debt isn't paid with another debt, and nothing here would charge an online method. */
function debtMethods(methods: FormaPagamento[]): FormaPagamento[] {
  return methods
    .filter(({ codigo }) => !isOnCredit(codigo) && !isOnlinePayment(codigo))
    .sort((one, other) => (one.ordens ?? 0) - (other.ordens ?? 0));
}

function methodsWithoutCustomer(methods: FormaPagamento[]): FormaPagamento[] {
  return debtMethods(methods).filter(({ codigo }) => !needsCustomer(codigo));
}
