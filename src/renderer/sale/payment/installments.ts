import { addDays } from '../../data/days.ts';
import { dueDayFault } from '../../data/due-day.ts';
import { parseReaisText } from '../../data/money.ts';

export const INSTALLMENT_COUNTS = [2, 3, 4, 5, 6, 8, 10, 12];

/** How a credit sale is to be paid. Of a card only `inInstallments` and `count` matter. */
export interface InstallmentPlan {
  /** Of the single payment or of the first installment, yyyy-mm-dd. */
  dueDate: string;
  inInstallments: boolean;
  count: number;
  /** Set by hand, by the installment's index. They stay when the count changes. An incomplete date is empty. */
  typedDates: ByIndex;
  typedValues: ByIndex;
  showDates: boolean;
  showValues: boolean;
}

type ByIndex = Readonly<Record<number, string>>;

export const nothingSetByHand = { typedDates: {}, typedValues: {}, showDates: false, showValues: false };

export const noInstallments: InstallmentPlan = { dueDate: '', inInstallments: false, count: 2, ...nothingSetByHand };

export interface Installment {
  valor_centavos: number;
  prazo_pagamento: string;
}

/** Without installments, the one payment. */
export function installmentsOf(plan: InstallmentPlan, amountCentavos: number): Installment[] {
  if (!plan.inInstallments) return [{ valor_centavos: amountCentavos, prazo_pagamento: plan.dueDate }];
  return Array.from({ length: plan.count }, (_, index) => ({
    valor_centavos: installmentValueCentavos(amountCentavos, plan.count, index, plan.typedValues),
    prazo_pagamento: installmentDueDate(plan.dueDate, index, plan.typedDates),
  }));
}

export function isPlanComplete(plan: InstallmentPlan, amountCentavos: number): boolean {
  const lacksDate = installmentsOf(plan, amountCentavos).some(
    ({ prazo_pagamento }) => !prazo_pagamento || dueDayFault(prazo_pagamento),
  );
  if (lacksDate) return false;
  return (
    !plan.inInstallments || installmentsTotalCentavos(amountCentavos, plan.count, plan.typedValues) === amountCentavos
  );
}

export function installmentDueDate(firstDate: string, index: number, typedDates: ByIndex): string {
  if (index === 0 || !firstDate) return firstDate;
  return typedDates[index] ?? addDays(firstDate, 30 * index);
}

/** The last one takes the centavos that don't divide. A typed value moves none of the others. */
export function installmentValueCentavos(total: number, count: number, index: number, typedValues: ByIndex): number {
  const typed = typedValues[index];
  if (typed) return parseReaisText(typed);
  const base = Math.floor(total / count);
  return index === count - 1 ? total - base * (count - 1) : base;
}

export function installmentsTotalCentavos(total: number, count: number, typedValues: ByIndex): number {
  const values = Array.from({ length: count }, (_, index) =>
    installmentValueCentavos(total, count, index, typedValues),
  );
  return values.reduce((sum, value) => sum + value, 0);
}
