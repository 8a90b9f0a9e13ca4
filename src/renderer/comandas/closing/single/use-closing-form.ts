import { useState } from 'react';
import { billOf, overpaidCentavos } from '../bill.ts';
import { extrasAsCounted } from '../counted-guests.ts';
import type { ReadBill } from '../use-bill-sources.ts';
import { type ClosingPayment, linesOf, noTender, paysExactly } from './closing-payment.ts';

export type ClosingForm = ReturnType<typeof useClosingForm>;

/** What is entered for a close in one go, and what it comes to. */
export function useClosingForm(sources: ReadBill) {
  const [extras, setExtras] = useState(() => extrasAsCounted(sources.comanda.id));
  const [payment, setPayment] = useState<ClosingPayment>({ ...noTender, mixedLines: [] });
  const [agreed, setAgreed] = useState<number | null>(null);
  const bill = billOf(sources, extras);
  const dueCentavos = bill.saldo_restante_centavos;
  const moved = dueCentavos - overpaidCentavos(bill);
  const isPaid = dueCentavos === 0 && bill.soma_paga_centavos > 0;
  const lines = isPaid ? [] : linesOf(payment, dueCentavos);

  return {
    sources,
    extras,
    setExtras,
    payment,
    changePayment: (changes: Partial<ClosingPayment>) => setPayment((before) => ({ ...before, ...changes })),
    bill,
    dueCentavos,
    /** Its parts have paid all of it: there is nothing to choose. */
    isPaid,
    lines,
    isReady: !sources.isWaiting && !sources.isBalanceUnknown && (isPaid || paysExactly(lines, dueCentavos)),
    agree: () => setAgreed(moved),
    /** Another device can change the bill after the card machine has charged it. */
    isAsAgreed: agreed === moved,
  };
}
