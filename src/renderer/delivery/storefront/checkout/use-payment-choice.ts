import { useEffect, useEffectEvent } from 'react';
import { isPaymentOffered } from '../payment/is-payment-offered.ts';
import type { OpenStorefront } from './use-checkout.ts';

/** Drops a method that the store no longer offers, with all that was answered about it. */
export function usePaymentChoice({ store, state, change, changeCliente, closeSheet }: OpenStorefront): void {
  const isGone = state.dadosCliente.formaPagamentoId !== '' && !isPaymentOffered(state, store);
  const drop = useEffectEvent(() => {
    changeCliente({ formaPagamentoId: '' });
    change({ valorTroco: '', trocoDefinido: false });
    closeSheet('change', 'card');
  });
  useEffect(() => {
    if (isGone && !state.enviandoPedido) drop();
  }, [isGone, state.enviandoPedido]);
}
