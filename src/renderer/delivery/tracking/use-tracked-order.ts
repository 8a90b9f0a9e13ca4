import { queryOptions, useQuery } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { openLiveSocket } from '../../shell/live/live-socket.ts';
import { fetchOrderByTrackingCode, fetchPublicOrder, publicOrderSocketUrl } from '../storefront/api/public-delivery.ts';
import type { PublicDeliveryOrder } from '../storefront/api/public-order-record.ts';
import { readTrackingToken } from '../storefront/api/tracking-token.ts';
import { TRACKING_FINAL_STATUSES } from './tracking-rules.ts';

const REFRESH_MS = 15_000;
const SOCKET_RETRY_MS = 5000;

/** Links carry either a code, or the order's id and the store's name in addresses. */
export interface TrackedAddress {
  trackingCode?: string;
  pedidoId?: string;
  empresaSlug?: string;
}

const trackedOrderQuery = ({ trackingCode = '', pedidoId = '', empresaSlug = '' }: TrackedAddress) =>
  queryOptions({
    queryKey: ['delivery-rastreamento', trackingCode, pedidoId, empresaSlug],
    queryFn: () => (trackingCode ? fetchOrderByTrackingCode(trackingCode) : fetchPublicOrder(pedidoId, empresaSlug)),
    retry: false,
    staleTime: 0,
    gcTime: 0,
    refetchInterval: ({ state }) => !isFinal(state.data) && REFRESH_MS,
    refetchOnWindowFocus: ({ state }) => !isFinal(state.data),
    refetchOnReconnect: ({ state }) => !isFinal(state.data),
  });

/** Keeps an order up to date until nothing happens to it any more. */
export function useTrackedOrder(address: TrackedAddress) {
  const order = useQuery(trackedOrderQuery(address));
  const orderId = address.pedidoId || order.data?.id;
  const token = readTrackingToken(orderId);
  const isOver = isFinal(order.data);
  const readAgain = useEffectEvent(() => void order.refetch());

  useEffect(() => {
    if (!orderId || !token || isOver) return;
    const socket = openLiveSocket({
      address: () => publicOrderSocketUrl(orderId, token),
      retryMs: SOCKET_RETRY_MS,
      onReopen: readAgain,
      onMessage: ({ type }) => {
        if (type === 'pedido_publico_atualizado') readAgain();
      },
    });
    return () => socket.close();
  }, [orderId, token, isOver]);

  return order;
}

function isFinal(order: PublicDeliveryOrder | undefined): boolean {
  return order !== undefined && TRACKING_FINAL_STATUSES.includes(order.status);
}
