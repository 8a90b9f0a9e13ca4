import { useEffect, useRef, useState } from 'react';
import { isPixOnline } from '../../data/payment-codes.ts';
import { useCaixaGuard } from '../register/use-caixa-guard.tsx';
import type { PagamentoVenda } from '../venda-payload-record.ts';
import { loadChangeAsCredit } from './change-credit.ts';
import type { PayingCustomer, PaymentDialogProps } from './payment-dialog-props.ts';

export type HandOver = ReturnType<typeof useHandOver>;

/** A cash payment that waits for what is to become of its change. */
export interface HeldChange {
  record: PagamentoVenda;
  customer: PayingCustomer;
}

/** The way of the finished records to the caller: past the question about the change, and only with an open register. */
export function useHandOver(props: PaymentDialogProps) {
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  const [held, setHeld] = useState<HeldChange | null>(null);
  if (held && !props.isOpen) setHeld(null);

  // "Exato" reports the received amount and finishes in one go: the handler must be the one that knows of it.
  const caller = useRef(props);
  useEffect(() => {
    caller.current = props;
  });

  function finalize(records: PagamentoVenda[], onSaved?: () => void) {
    void ensureCaixaAberto(async () => {
      if (await caller.current.onFinalizeSale?.(records)) onSaved?.();
    });
  }

  function finishSingle(records: PagamentoVenda[]) {
    const [record] = records;
    const { selectedCustomer: customer, onFinalizeSale, onStartPixOnline } = props;
    if (!record || !onFinalizeSale) return;

    if (record.troco_centavos > 0 && customer) setHeld({ record, customer });
    else if (isPixOnline(record.metodo) && onStartPixOnline) {
      void ensureCaixaAberto(() => caller.current.onStartPixOnline?.(records));
    } else finalize(records);
  }

  return {
    isBusy: checkingStatus || props.isProcessing,
    guardDialogs: caixaGuardModal,
    held,
    finishSingle,
    finishMixed: (records: PagamentoVenda[]) => props.onFinalizeSale && finalize(records),
    dismissChange: () => setHeld(null),
    giveChange: ({ record }: HeldChange) => finalize([record]),
    creditChange: (change: HeldChange) =>
      finalize(
        [{ ...change.record, troco_centavos: 0 }],
        () => void loadChangeAsCredit(change.record.troco_centavos, change.customer),
      ),
  };
}
