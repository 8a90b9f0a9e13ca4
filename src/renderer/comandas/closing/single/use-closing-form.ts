import { useState } from 'react';
import { billOf, type ExtrasEntry, headCount, isBatch, openingExtras, overpaidCentavos } from '../bill.ts';
import { noteGuests, useGuestCount } from '../counted-guests.ts';
import type { ReadBill } from '../use-bill-sources.ts';
import { type ClosingPayment, linesOf, noTender, paysExactly } from './closing-payment.ts';

export type ClosingForm = ReturnType<typeof useClosingForm>;

/** What is entered for a close, and what it comes to. The payment is that of a close in one go. */
export function useClosingForm(sources: ReadBill) {
  const { comanda } = sources;
  const guests = useGuestCount(comanda.unpaid ?? [comanda]);
  const [extras, setExtras] = useState<ExtrasEntry>({
    ...openingExtras,
    wantsCover: guests > 0,
    persons: String(Math.max(1, guests)),
  });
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
    setExtras(entry: ExtrasEntry) {
      // Of several comandas nobody has said how many belong to each.
      const isNoted = entry.persons !== extras.persons && !isBatch(comanda);
      if (isNoted) noteGuests(comanda, String(headCount(entry.persons)));
      setExtras(entry);
    },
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
