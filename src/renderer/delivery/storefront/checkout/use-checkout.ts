import { useRef } from 'react';
import { useRouter } from 'wouter';
import { apiErrorMessage, mayHaveBeenTaken } from '../../../data/api-error.ts';
import { formatCentavos } from '../../../data/money.ts';
import { queryClient } from '../../../data/query-client.ts';
import { withinTime } from '../../../data/time-limit.ts';
import { isValidCpfCnpjOrEmpty } from '../../../data/valid-document.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { deliveryPedidosKey } from '../../pedido-delivery-record.ts';
import { completeAccount } from '../account/complete-account.ts';
import { createPublicOrder, publicStoreKey } from '../api/public-delivery.ts';
import type { DeliveryOrderCreated } from '../api/public-order-record.ts';
import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import { keepBag } from '../page/kept-bag.ts';
import { orderTotals } from '../page/order-totals.ts';
import type { Storefront, StorefrontState } from '../page/storefront-state.ts';
import { keepUnpaidOrder } from '../page/unpaid-order.ts';
import { chosenPayment } from '../payment/chosen-payment.ts';
import {
  type CheckoutStep,
  type CheckoutStop,
  checkChangeAmount,
  checkGuestData,
  checkoutStop,
  invalidDocument,
  type OrderToCheck,
} from './checkout-checks.ts';
import { type CardPayment, checkoutPayload } from './checkout-payload.ts';
import { chosenSlot } from './schedule-slot.ts';
import { type TrackedOrder, trackingAddress } from './tracking-address.ts';
import { forgetOrderId, takeMadeOrder, withOrderId } from './unanswered-order.ts';

/** The storefront once its store is known. */
export type OpenStorefront = Storefront & { store: PublicDeliveryStore };

export type Checkout = ReturnType<typeof useCheckout>;

const LONGEST_ACCOUNT_WAIT_MS = 2000;

/** From the bag to an order. A step that a missing value holds up opens the sheet for it. */
export function useCheckout(storefront: OpenStorefront, whenCouponChecked: () => Promise<unknown> | undefined) {
  const { slug, store, read, change, openSheet, closeSheet } = storefront;
  const { base } = useRouter();
  /** The step that goes on once the customer has said how much change they need. */
  const afterChange = useRef<CheckoutStep>(null);
  /** A review that asked for the customer's data first. */
  const isReviewWaiting = useRef(false);

  function reviewOrder() {
    if (!isHeldUp('revisar')) openSheet('review');
  }

  /** An online card is chosen or typed before there is an order. */
  function confirmOrder() {
    if (!orderToCheck().payment.isOnlineCard) return submitOrder();
    closeSheet('review');
    openSheet('card');
  }

  async function submitOrder(payment?: CardPayment) {
    if (read().enviandoPedido || isHeldUp('confirmar')) return;
    const { payment: method, totalCentavos: shownTotal } = orderToCheck();
    const wasSignedIn = read().cliente !== null;
    change({ enviandoPedido: true });
    try {
      await whenCouponChecked();
      const state = read();
      const totals = orderTotals(state, store);
      // What the customer has seen is the most that they pay.
      if (totals.total > shownTotal) throw new Error(totalChanged(totals.total));
      const payload = withOrderId(slug, checkoutPayload({ slug, state, store, totals, payment }), method.isOnlinePix);
      const order = await createPublicOrder(payload, { isSignedIn: state.cliente !== null });
      // The order's own page would cut it off. A slow account doesn't keep the customer from the order that exists by now.
      await withinTime(completeAccount(storefront), LONGEST_ACCOUNT_WAIT_MS).catch(() => undefined);
      takeOrder(order, method.isOnlinePix);
    } catch (error) {
      const description = apiErrorMessage(error, 'Não foi possível criar o pedido. Tente novamente.');
      // A session that has ended leads to the login, which says so.
      const isSessionOver = wasSignedIn && !read().cliente;
      if (!isSessionOver) {
        change({ erroPedido: { title: 'Erro ao criar pedido', description } });
        if (error instanceof Error && error.cause && !mayHaveBeenTaken(error.cause)) forgetOrderId(slug);
      }
      // The store may have changed a price, a fee or its opening since it was read.
      void queryClient.invalidateQueries({ queryKey: publicStoreKey });
    }
    change({ enviandoPedido: false });
  }

  /** From here on nothing on the page can order the same again, however long the next page takes to load. */
  function takeOrder(order: DeliveryOrderCreated, isOnlinePix: boolean) {
    void queryClient.invalidateQueries({ queryKey: deliveryPedidosKey });
    const { tipo_pagamento, pix_qr_code, pix_copia_cola } = order.pagamento_online ?? {};
    const hasPix = Boolean(pix_qr_code || pix_copia_cola);
    if (isOnlinePix && !hasPix && !order.id) {
      throw new Error('Não foi possível carregar o Pix deste pedido. Tente novamente.');
    }
    const sacola = takeMadeOrder(slug, order, read().sacola);
    // At once: the page may be gone before it is drawn again.
    keepBag(slug, sacola);
    change({ ...nothingOrdered, sacola, dadosCliente: { ...read().dadosCliente, observacaoPedido: '', cupom: '' } });
    // A retry gets the order of the first try if the server has that, perhaps with a payment at the door instead of this Pix.
    const waitsForPix = isOnlinePix && order.status === 'aguardando_pagamento';
    if (!waitsForPix && !hasPix && tipo_pagamento?.toLowerCase() !== 'pix') return goToTracking(order, 'Pedido feito!');
    keepUnpaidOrder(slug, order);
    change({ pedidoCriado: order });
  }

  function goToTracking(order: TrackedOrder, titulo: string) {
    const endereco = trackingAddress(base, slug, order);
    change({ acompanhamento: { titulo, endereco } });
    location.assign(endereco);
  }

  function isHeldUp(step: CheckoutStep): boolean {
    const stop = checkoutStop(step, orderToCheck());
    if (!stop) return false;
    if (stop.sheet === 'guest-data') isReviewWaiting.current = step === 'revisar';
    if (stop.sheet === 'change') afterChange.current = step;
    if (stop.sheet) openSheet(stop.sheet);
    tell(stop);
    return true;
  }

  /** The order of this moment: a sheet may have changed it since the last drawing. */
  function orderToCheck(): OrderToCheck {
    const state = read();
    return {
      ...state,
      agendamentoDataHora: chosenSlot(state, store),
      payment: chosenPayment(state.dadosCliente.formaPagamentoId, store.formas_pagamento),
      totalCentavos: orderTotals(state, store).total,
    };
  }

  return {
    reviewOrder,
    confirmOrder,
    submitOrder,
    goToTracking,
    confirmGuestData() {
      const stop = checkGuestData(read().dadosCliente);
      if (stop) return tell(stop);
      closeSheet('guest-data');
      const isWaiting = isReviewWaiting.current;
      isReviewWaiting.current = false;
      if (isWaiting) reviewOrder();
    },
    confirmDocument() {
      if (isValidCpfCnpjOrEmpty(read().dadosCliente.cpf)) closeSheet('document');
      else tell(invalidDocument);
    },
    leaveGuestData() {
      isReviewWaiting.current = false;
      closeSheet('guest-data');
    },
    /** With the amount that was typed, or without one for no change. */
    answerChange() {
      const stop = checkChangeAmount(orderToCheck());
      if (stop) return tell(stop);
      change({ trocoDefinido: true });
      closeSheet('change');
      const step = afterChange.current;
      afterChange.current = null;
      if (step === 'revisar') reviewOrder();
      else if (step === 'confirmar') void confirmOrder();
    },
    leaveChange() {
      afterChange.current = null;
      closeSheet('change');
    },
  };
}

/** What belonged to one order alone. */
const nothingOrdered: Partial<StorefrontState> = {
  cupomAplicado: null,
  etapaSacola: 'carrinho',
  openSheets: new Set(),
  agendamentoDataHora: '',
  valorTroco: '',
  trocoDefinido: false,
};

function totalChanged(total: number): string {
  return `O total do pedido mudou para ${formatCentavos(total)}. Confira os valores e envie de novo.`;
}

function tell({ news }: CheckoutStop): void {
  if (news) toast.error(...news);
}
