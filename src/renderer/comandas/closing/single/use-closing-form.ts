import { useState } from 'react';
import { billOf, openingExtras } from '../bill.ts';
import type { ReadBill } from '../use-bill-sources.ts';
import { type ClosingPayment, linesOf, noTender, paysExactly } from './closing-payment.ts';

export type ClosingForm = ReturnType<typeof useClosingForm>;

/** What is entered for a close in one go, and what it comes to. */
export function useClosingForm(sources: ReadBill) {
  const [extras, setExtras] = useState(openingExtras);
  const [payment, setPayment] = useState<ClosingPayment>({ ...noTender, mixedLines: [] });
  const [agreedCentavos, setAgreedCentavos] = useState<number | null>(null);
  const bill = billOf(sources, extras);
  const dueCentavos = bill.saldo_restante_centavos;
  const lines = linesOf(payment, dueCentavos);

  return {
    sources,
    extras,
    setExtras,
    payment,
    changePayment: (changes: Partial<ClosingPayment>) => setPayment((before) => ({ ...before, ...changes })),
    bill,
    dueCentavos,
    lines,
    isReady: !sources.isWaiting && !sources.isBalanceUnknown && paysExactly(lines, dueCentavos),
    agree: () => setAgreedCentavos(dueCentavos),
    /** Another device can change the bill after the card machine has charged it. */
    isAsAgreed: agreedCentavos === dueCentavos,
  };
}
