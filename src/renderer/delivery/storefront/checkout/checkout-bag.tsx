/*
 * Connects the bag sheet to the storefront's state: it turns state and store into the sheet's
 * props, and the sheet's callbacks into state changes, opened sheets or calls on bag and checkout.
 * The only state of its own is the wish to go on, which waits until the account's session has been
 * checked. Then a known customer moves to the finishing step, and anyone else is asked how to
 * continue.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { DeliveryCartSheet } from '../bag/delivery-cart-sheet.tsx';
import { orderTotals } from '../page/order-totals.ts';
import type { StorefrontAccount, StorefrontBag } from '../page/storefront-state.ts';
import { chosenPayment } from '../payment/chosen-payment.ts';
import { nextDeliverySlotLabel } from '../time/delivery-slots.ts';
import { deliveryAddressLines } from './delivery-address-lines.ts';
import { chosenScheduleText, slotMinutes, waitMinutes } from './schedule-slot.ts';
import type { Checkout, OpenStorefront } from './use-checkout.ts';

interface CheckoutBagProps {
  storefront: OpenStorefront;
  bag: StorefrontBag;
  account: StorefrontAccount;
  checkout: Checkout;
}

export function CheckoutBag({ storefront, bag, account, checkout }: CheckoutBagProps) {
  const { store, state, read, change, openSheet, closeSheet } = storefront;
  const { empresa, configuracoes, horarios_funcionamento, formas_pagamento } = store;
  const { tempo_preparacao_minutos, aceitar_agendamento } = configuracoes;
  // Set by "Continuar" and kept until the session check is done, so a tap made too early is not
  // lost. If the check is already done, the effect below runs right after the next render.
  const [wantsToGoOn, setWantsToGoOn] = useState(false);
  const isWaiting = wantsToGoOn && !account.isSessionChecked;

  // As an effect event it sees current values without being a dependency of the effect. The wish
  // is dropped first, so it is acted on only once.
  const goOn = useEffectEvent(() => {
    setWantsToGoOn(false);
    if (read().cliente) change({ etapaSacola: 'finalizacao' });
    else openSheet('account-choice');
  });
  // Only then is it known who is there.
  useEffect(() => {
    if (wantsToGoOn && account.isSessionChecked) goOn();
  }, [wantsToGoOn, account.isSessionChecked]);

  // Closing is refused while the order is being sent. Dropping the wish matters too: otherwise a
  // session check that ends later would open the account choice or change the step after the
  // customer has left. The step goes back to "carrinho" so that the bag next opens at its
  // beginning.
  function leave() {
    if (read().enviandoPedido) return;
    setWantsToGoOn(false);
    closeSheet('bag');
    change({ etapaSacola: 'carrinho' });
  }

  // tempoEntregaMinutos is always asked for a delivery, whatever is chosen, whereas the next free
  // slot uses the current state. A fixed fee that is not set counts as 0. A document is required
  // exactly when the chosen payment is online.
  return (
    <DeliveryCartSheet
      {...orderTotals(state, store)}
      open={state.openSheets.has('bag')}
      etapa={state.etapaSacola}
      tipoEntrega={state.tipoEntrega}
      enviandoPedido={state.enviandoPedido}
      conferindoConta={isWaiting}
      empresaNome={empresa.nome}
      carrinho={state.sacola}
      taxaEntregaLoja={configuracoes.taxa_entrega_fixa_centavos ?? 0}
      cupomAplicado={state.cupomAplicado}
      endereco={deliveryAddressLines(state)}
      enderecoLoja={empresa}
      tempoEntregaMinutos={waitMinutes({ tipoEntrega: 'entrega' }, store)}
      tempoPreparoMinutos={tempo_preparacao_minutos || 0}
      agendamentoDisponivel={aceitar_agendamento}
      agendamento={chosenScheduleText(state, store)}
      proximoAgendamento={
        aceitar_agendamento
          ? nextDeliverySlotLabel(horarios_funcionamento, slotMinutes(state, store), waitMinutes(state, store))
          : ''
      }
      dadosCliente={state.dadosCliente}
      formasPagamento={formas_pagamento}
      trocoDefinido={state.trocoDefinido}
      valorTroco={state.valorTroco}
      cpfObrigatorio={chosenPayment(state.dadosCliente.formaPagamentoId, formas_pagamento).isOnline}
      onFechar={leave}
      onVoltarEtapa={() => change({ etapaSacola: 'carrinho' })}
      onContinuar={() => setWantsToGoOn(true)}
      onLimparSacola={bag.emptyBag}
      onRemoverItem={bag.removeLine}
      onMudarQuantidade={bag.changeQuantity}
      onMudarTipoEntrega={(tipoEntrega) => change({ tipoEntrega })}
      onAbrirEndereco={() => openSheet('address')}
      onAbrirPagamento={() => openSheet('payment-method')}
      onAbrirCupom={() => openSheet('coupon')}
      onAbrirCpf={() => openSheet('document')}
      onAbrirObservacao={() => openSheet('note')}
      onAbrirAgendamento={() => openSheet('time')}
      onLimparAgendamento={() => change({ agendamentoDataHora: '' })}
      onRevisarPedido={checkout.reviewOrder}
    />
  );
}
