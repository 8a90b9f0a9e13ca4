import { orderTotals } from '../page/order-totals.ts';
import type { StorefrontAccount } from '../page/storefront-state.ts';
import { CardPaymentSheet } from '../payment/card-payment-sheet.tsx';
import { paymentMethodsOf } from '../payment/is-payment-offered.ts';
import { PaymentMethodSheet } from '../payment/payment-method-sheet.tsx';
import { PixPaymentSheet } from '../payment/pix-payment-sheet.tsx';
import { pixOrderOf } from './pix-order.ts';
import { useCardPayment } from './use-card-payment.ts';
import type { Checkout, OpenStorefront } from './use-checkout.ts';
import { usePixPayment } from './use-pix-payment.ts';

interface CheckoutPaymentProps {
  storefront: OpenStorefront;
  account: StorefrontAccount;
  checkout: Checkout;
}

export function CheckoutPayment({ storefront, account, checkout }: CheckoutPaymentProps) {
  const { store, state, change, changeCliente, closeSheet } = storefront;
  const { openSheets, cliente, pedidoCriado } = state;
  const card = useCardPayment(storefront, checkout);
  const pix = usePixPayment(storefront, checkout);
  return (
    <>
      <PaymentMethodSheet
        {...paymentMethodsOf(store)}
        open={openSheets.has('payment-method')}
        formaPagamentoSelecionadaId={state.dadosCliente.formaPagamentoId}
        liberarPagamentoOnline={store.configuracoes.liberar_pagamento_online}
        clienteAutenticado={cliente !== null}
        clientePermiteFiado={cliente?.permitir_fiado_links_publicos}
        saldoDisponivelCentavos={cliente?.saldo_credito_centavos}
        tipoEntrega={state.tipoEntrega}
        onSelect={({ id }) => {
          changeCliente({ formaPagamentoId: id });
          change({ valorTroco: '', trocoDefinido: false });
          closeSheet('payment-method');
        }}
        onRequestLogin={() => {
          closeSheet('payment-method');
          account.openAuthSheet('login');
        }}
        onClose={() => closeSheet('payment-method')}
      />
      <CardPaymentSheet
        {...card.typed}
        open={openSheets.has('card')}
        numeroPedidoPreview="Novo pedido"
        valorTotalCentavos={orderTotals(state, store).total}
        cartoesSalvos={card.savedCards}
        cartaoSalvoSelecionadoId={card.savedCardId}
        usandoNovoCartao={card.usesNewCard}
        carregandoCartoesSalvos={card.isLoading}
        exibirSalvarCartao={card.canKeepCard}
        salvarCartaoSelecionado={card.keepsCard}
        loading={state.enviandoPedido}
        onSelecionarCartaoSalvo={card.chooseSavedCard}
        onUsarNovoCartao={card.chooseNewCard}
        onChangeSalvarCartao={card.keepCard}
        onChangeHolderName={(holderName) => card.type({ holderName })}
        onChangeCardNumber={(cardNumber) => card.type({ cardNumber })}
        onChangeExpiryMonth={(expiryMonth) => card.type({ expiryMonth })}
        onChangeExpiryYear={(expiryYear) => card.type({ expiryYear })}
        onChangeCcv={(ccv) => card.type({ ccv })}
        onSubmit={card.pay}
        onClose={card.leave}
      />
      <PixPaymentSheet
        {...pixOrderOf(pedidoCriado, pix.lastRead)}
        open={pedidoCriado !== null}
        verificando={pix.isReading}
        confirmandoSandbox={pix.isConfirming}
        onVerificarAgora={pix.verify}
        onConfirmarSandbox={pix.confirmSandbox}
        onNovoPedido={pix.orderAnew}
        onClose={pix.leave}
      />
    </>
  );
}
