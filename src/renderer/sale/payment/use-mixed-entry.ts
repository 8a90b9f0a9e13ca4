import { useState } from 'react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { canBeInMixed } from '../../data/payment-codes.ts';
import type { AmountDue } from './amount-due.ts';
import { mixedSums, offeredCentavos, type PaymentLine } from './mixed-payment.ts';

export type MixedStep = 'choose-method' | 'enter-amount' | 'list';

interface Entry {
  step: MixedStep;
  /** Empty stands for the first method. */
  method: string;
  centavos: number | null;
  lines: PaymentLine[];
}

const nothingEntered: Entry = { step: 'choose-method', method: '', centavos: null, lines: [] };

/** The lines of a mixed payment and the one being entered. They last as long as the payment stays a mixed one. */
export function useMixedEntry(isMixed: boolean, listed: FormaPagamento[], due: AmountDue) {
  const [entry, setEntry] = useState(nothingEntered);
  if (!isMixed && entry !== nothingEntered) setEntry(nothingEntered);
  const change = (changes: Partial<Entry>) => setEntry((current) => ({ ...current, ...changes }));

  const methods = listed.filter(({ codigo }) => canBeInMixed(codigo));
  const method = methods.find(({ codigo }) => codigo === entry.method) ?? methods[0];
  const line: PaymentLine = { metodo: method?.codigo ?? 'dinheiro', centavos: entry.centavos ?? 0 };
  const payment = { ...due, lines: entry.lines };
  const sums = mixedSums(payment);

  return {
    step: entry.step,
    typedCentavos: entry.centavos,
    methods,
    method,
    line,
    payment,
    sums,
    goTo: (step: MixedStep) => change({ step }),
    markMethod: (code: string) => change({ method: code }),
    takeMethod: (code: string) =>
      change({ step: 'enter-amount', method: code, centavos: offeredCentavos(payment, code) || entry.centavos }),
    typeAmount: (centavos: number | null) => change({ centavos }),
    append(added: PaymentLine[]) {
      const lines = [...entry.lines, ...added];
      const isPaid = mixedSums({ ...due, lines }).remainingCentavos === 0;
      setEntry(isPaid ? { ...entry, lines, centavos: null, step: 'list' } : { ...nothingEntered, lines });
    },
    remove: (index: number) => change({ lines: entry.lines.toSpliced(index, 1) }),
    restore: () => setEntry(entry),
  };
}
