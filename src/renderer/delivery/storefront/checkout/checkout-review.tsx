import { GuestDataSheet } from '../account/guest-data-sheet.tsx';
import { orderTotals } from '../page/order-totals.ts';
import { ChangeAmountSheet } from '../review/change-amount-sheet.tsx';
import { OrderReviewSheet } from '../review/order-review-sheet.tsx';
import { deliveryAddressLines } from './delivery-address-lines.ts';
import { chosenScheduleText } from './schedule-slot.ts';
import type { Checkout, OpenStorefront } from './use-checkout.ts';

interface CheckoutReviewProps {
  storefront: OpenStorefront;
  checkout: Checkout;
}

/** The order once more, and what may still be asked before it is placed. */
export function CheckoutReview({ storefront, checkout }: CheckoutReviewProps) {
  const { store, state, change, changeCliente, openSheet, closeSheet } = storefront;
  const { dadosCliente, openSheets, trocoDefinido, valorTroco } = state;
  const { total } = orderTotals(state, store);
  return (
    <>
      <OrderReviewSheet
        open={openSheets.has('review')}
        enviandoPedido={state.enviandoPedido}
        configuracoes={store.configuracoes}
        tipoEntrega={state.tipoEntrega}
        dadosCliente={dadosCliente}
        cupomAplicado={state.cupomAplicado?.codigo ?? ''}
        trocoDefinido={trocoDefinido}
        valorTroco={valorTroco}
        agendamentoTexto={chosenScheduleText(state, store)}
        confirmacaoEndereco={state.confirmacaoEndereco}
        enderecoLinhas={deliveryAddressLines(state)}
        enderecoLoja={store.empresa}
        formasPagamento={store.formas_pagamento}
        totalCentavos={total}
        onClose={() => closeSheet('review')}
        onConfirm={checkout.confirmOrder}
        onEditCliente={() => openSheet('guest-data')}
      />
      <ChangeAmountSheet
        open={openSheets.has('change')}
        total={total}
        valorTroco={valorTroco}
        trocoDefinido={trocoDefinido}
        onChangeValor={(text) => change({ valorTroco: text })}
        onConfirm={checkout.answerChange}
        onSkipTroco={() => {
          change({ valorTroco: '' });
          checkout.answerChange();
        }}
        onClose={checkout.leaveChange}
      />
      <GuestDataSheet
        open={openSheets.has('guest-data')}
        nome={dadosCliente.nome}
        telefone={dadosCliente.telefone}
        documento={dadosCliente.cpf}
        onChangeNome={(nome) => changeCliente({ nome })}
        onChangeTelefone={(telefone) => changeCliente({ telefone })}
        onChangeDocumento={(cpf) => changeCliente({ cpf })}
        onConfirm={checkout.confirmGuestData}
        onClose={checkout.leaveGuestData}
      />
    </>
  );
}
