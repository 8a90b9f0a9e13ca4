import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { toast } from '../../../shell/ui/toast.ts';
import {
  fetchOrderByTrackingCode,
  fetchPublicOrder,
  postPaymentVerification,
  postSandboxConfirmation,
} from '../api/public-delivery.ts';
import type { DeliveryOrderCreated, PublicDeliveryOrder } from '../api/public-order-record.ts';
import { saveTrackingToken } from '../api/tracking-token.ts';
import { forgetUnpaidOrder } from '../page/unpaid-order.ts';
import { isPixSettled } from './pix-order.ts';
import type { Checkout, OpenStorefront } from './use-checkout.ts';

const OPENING = 'Abrindo seu pedido';
const POLL_MS = 5000;
/** A test gateway tells the server of the payment by itself, a moment later. */
const SANDBOX_NEWS_MS = 1500;

/** Follows the order whose Pix waits to be paid, until it leads on to the tracking page. */
export function usePixPayment({ slug, state, read, change }: OpenStorefront, { goToTracking }: Checkout) {
  const order = state.pedidoCriado;
  const [lastRead, setLastRead] = useState<PublicDeliveryOrder | null>(null);
  const [readsRunning, setReadsRunning] = useState(0);
  const [isConfirming, setConfirming] = useState(false);
  const soon = useRef<number>(undefined);

  /** Reads may overlap on a slow line. Each counts, as long as the order is still waited for. */
  async function refresh(created: DeliveryOrderCreated) {
    const answer = await whileReading(() =>
      created.tracking_code ? fetchOrderByTrackingCode(created.tracking_code) : fetchPublicOrder(created.id, slug),
    );
    if (read().pedidoCriado !== created) return;
    if (!isPixSettled(answer)) return setLastRead(answer);
    forgetOrder(created);
    const titulo = answer.status_pagamento === 'pago' ? 'Pagamento confirmado!' : OPENING;
    goToTracking({ ...answer, tracking_token: answer.tracking_token || created.tracking_token }, titulo);
  }

  function forgetOrder(created: DeliveryOrderCreated) {
    forgetUnpaidOrder(slug, created);
    change({ pedidoCriado: null });
  }

  async function whileReading<Answer>(work: () => Promise<Answer>): Promise<Answer> {
    setReadsRunning((count) => count + 1);
    try {
      return await work();
    } finally {
      setReadsRunning((count) => count - 1);
    }
  }

  /** The line may be down for a while; the next read tells the same. */
  const refreshQuietly = useEffectEvent((created: DeliveryOrderCreated) => void refresh(created).catch(() => {}));

  useEffect(() => {
    setLastRead(null);
    if (!order) return;
    // Another tab may have made the order.
    saveTrackingToken(order.id, order.tracking_token);
    refreshQuietly(order);
    const polling = setInterval(() => refreshQuietly(order), POLL_MS);
    return () => {
      clearInterval(polling);
      clearTimeout(soon.current);
    };
  }, [order]);

  return {
    lastRead,
    isReading: readsRunning > 0,
    isConfirming,
    async verify() {
      if (!order?.id) return;
      try {
        await whileReading(() => postPaymentVerification(order.id, slug));
      } catch (error) {
        toast.error('Ainda não confirmou', apiErrorMessage(error, 'O pagamento ainda não foi localizado no gateway.'));
      }
      await refresh(order).catch(() => {});
    },
    async confirmSandbox() {
      if (!order?.id) return;
      setConfirming(true);
      try {
        await postSandboxConfirmation(order.id, slug);
        toast.success('Pagamento confirmado no sandbox', 'Agora estamos aguardando o webhook atualizar o pedido.');
        soon.current = window.setTimeout(() => void refresh(order).catch(() => {}), SANDBOX_NEWS_MS);
      } catch (error) {
        toast.error('Não foi possível confirmar no sandbox', apiErrorMessage(error, 'Tente novamente em instantes.'));
      }
      setConfirming(false);
    },
    /** The store shows the Pix again to whoever comes back without having paid. */
    leave: () => order && goToTracking(order, OPENING),
    orderAnew: () => order && forgetOrder(order),
  };
}
