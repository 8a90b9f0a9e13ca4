import { useState } from 'react';
import { todaySaoPaulo } from '../../data/days.ts';
import { usualDueDay } from '../../data/due-day.ts';
import { type InstallmentPlan, noInstallments } from './installments.ts';
import type { PayingCustomer } from './payment-dialog-props.ts';

/** Another method starts the plan anew; a credit sale falls due when the customer's term ends. */
export function useInstallmentPlan(code: string, customer: PayingCustomer | null) {
  const [plan, setPlan] = useState(noInstallments);
  const [madeFor, setMadeFor] = useState({ code: '', terms: '' });

  const days = customer?.prazo_vencimento;
  const terms = `${customer?.id} ${days}`;
  if (madeFor.code !== code || madeFor.terms !== terms) {
    const kept = madeFor.code === code ? plan : noInstallments;
    setPlan(code === 'prazo' && days != null ? { ...kept, dueDate: usualDueDay(days, todaySaoPaulo()) } : kept);
    setMadeFor({ code, terms });
  }

  const changePlan = (changes: Partial<InstallmentPlan>) => setPlan((current) => ({ ...current, ...changes }));
  return { plan, changePlan };
}
