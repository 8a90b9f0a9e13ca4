/*
 * Reads a store with its menu, checks a coupon or an address against it, places an order and
 * follows it afterwards. The calls go through `callPublicDelivery`, and the store's answer is
 * evened out before the screens get it. An order is readable with its tracking token:
 * `createPublicOrder` and `fetchOrderByTrackingCode` store that token under the order's id, and
 * `withTrackingToken` adds it to later calls for the same id.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiErrorMessage, mayHaveBeenTaken, refusalMessage } from '../../../data/api-error.ts';
import { pathSegment } from '../../../data/path-segment.ts';
import { receivedList } from '../../../data/received-list.ts';
import { getApiBaseUrl, toAbsoluteAssetUrl } from '../../../data/server-address.ts';
import { customerAuthHeaders } from './delivery-customer.ts';
import { callPublicDelivery } from './public-delivery-call.ts';
import type { DeliveryCheckoutPayload, DeliveryOrderCreated, PublicDeliveryOrder } from './public-order-record.ts';
import type { PublicDeliveryStore } from './public-store-record.ts';
import { readTrackingToken, saveTrackingToken } from './tracking-token.ts';

/**
 * React Query pauses this interval by default while the page is in the background. The refetch on
 * focus then makes up for the gap.
 */
const STORE_REFRESH_MS = 30_000;

/**
 * The shared start of the stores' query keys: invalidating it reaches the query of every slug. The
 * keys for cards and last orders begin with other words and aren't matched.
 */
export const publicStoreKey = ['delivery-publico'];

/** Prices and opening change while a customer chooses: the store is asked again and again, and never remembered. */
export const publicStoreQuery = (slug: string) =>
  queryOptions({
    queryKey: [...publicStoreKey, slug],
    queryFn: () => fetchPublicStore(slug),
    enabled: Boolean(slug),
    retry: 2,
    retryDelay: 1000,
    staleTime: 0,
    gcTime: 0,
    refetchInterval: STORE_REFRESH_MS,
    refetchOnWindowFocus: true,
    refetchOnReconnect: true,
  });

/** No cache on the way may answer with an old menu. */
export async function fetchPublicStore(slug: string): Promise<PublicDeliveryStore> {
  // The time in milliseconds makes each address a new one, for caches that go by the address and
  // ignore the headers.
  const store = await callPublicDelivery<PublicDeliveryStore>('GET', storePath(slug), {
    query: { _t: String(Date.now()) },
    headers: { 'Cache-Control': 'no-cache', Pragma: 'no-cache' },
  });
  const { empresa } = store;
  // The later keys overwrite those spread from the answer. Combos get the `tipo` by which
  // `isCombo` tells them from products. `formas_pagamento_app` and `formas_pagamento_entrega` pass
  // as they came and may be undefined.
  return {
    ...store,
    empresa: {
      ...empresa,
      url_logo: toAbsoluteAssetUrl(empresa.url_logo),
      url_capa: toAbsoluteAssetUrl(empresa.url_capa),
    },
    produtos: receivedList(store.produtos).map((produto) => ({
      ...withPictureAddress(produto),
      grupos_componentes: receivedList(produto.grupos_componentes),
    })),
    combos: receivedList(store.combos).map((combo) => ({ ...withPictureAddress(combo), tipo: 'combo' })),
    formas_pagamento: receivedList(store.formas_pagamento),
    horarios_funcionamento: receivedList(store.horarios_funcionamento),
  };
}

/** What a coupon takes off this subtotal. */
export function validateCoupon(
  slug: string,
  body: { codigo: string; subtotal_centavos: number },
): Promise<{ cupom?: AppliedCoupon; mensagem?: string }> {
  // Both fields of the answer are optional, so a call that succeeds doesn't prove a discount: the
  // caller has to look for `cupom`.
  return callPublicDelivery('POST', `${storePath(slug)}/validar-cupom`, { body });
}

export interface AppliedCoupon {
  codigo: string;
  /**
   * An amount, not a percentage: 1000 takes R$ 10,00 off.
   */
  valor_desconto_centavos: number;
}

export interface DeliveryAreaAddress {
  endereco: string;
  numero: string;
  bairro: string;
  cidade: string;
  estado: string;
  /** Digits only. */
  cep: string;
}

/** Fails where the store doesn't deliver. */
export async function validateDeliveryArea(slug: string, body: DeliveryAreaAddress): Promise<void> {
  try {
    await callPublicDelivery('POST', `${storePath(slug)}/validar-area-entrega`, { body });
  } catch (error) {
    // Only the wording goes on to the caller. The status and the server's answer stay behind with
    // the caught error.
    throw new Error(apiErrorMessage(error, 'Não foi possível validar o endereço de entrega.'));
  }
}

/**
 * Places the order and stores its tracking token. Any failure comes out as an error whose message
 * can be shown as it is, with the original as its `cause`.
 */
export async function createPublicOrder(
  payload: DeliveryCheckoutPayload & { offline_id: string },
  { isSignedIn }: { isSignedIn: boolean },
): Promise<DeliveryOrderCreated> {
  // Asked before: a line that is lost on the way may have taken the order along.
  const isOnline = navigator.onLine;
  try {
    // The caller decides whether the order belongs to an account. A token left in the browser
    // isn't enough to attach it.
    const headers = isSignedIn ? customerAuthHeaders() : {};
    const call = { headers, body: payload };
    const order = await callPublicDelivery<DeliveryOrderCreated>('POST', 'delivery/pedidos', call);
    // Stored before the order is returned, so that a following `fetchPublicOrder` for this id
    // already carries the token. An answer without a token stores nothing.
    saveTrackingToken(order.id, order.tracking_token);
    return order;
  } catch (error) {
    // The customer must not be invited to order twice. If the line was up at the start and `fetch`
    // then failed, the message says that the order may exist; if it was down from the start, the
    // message speaks of the failed connection.
    throw new Error(
      mayHaveBeenTaken(error) && isOnline
        ? refusalMessage(error, ANSWER_LOST)
        : apiErrorMessage(error, 'Não foi possível criar o pedido. Tente novamente.'),
      { cause: error },
    );
  }
}

const ANSWER_LOST =
  'A resposta não chegou, mas o pedido pode ter sido feito. Confirme com a loja antes de tentar de novo.';

export function fetchPublicOrder(pedidoId: string, slug: string): Promise<PublicDeliveryOrder> {
  return callPublicDelivery('GET', orderPath(pedidoId, slug), withTrackingToken(pedidoId));
}

export async function fetchOrderByTrackingCode(code: string): Promise<PublicDeliveryOrder> {
  const path = `delivery/publico/rastreamento/${pathSegment(code)}`;
  // The code is enough to find the order, so no token goes along. The answer's token is what later
  // opens the order by its id.
  const order = await callPublicDelivery<PublicDeliveryOrder>('GET', path);
  saveTrackingToken(order.id, order.tracking_token);
  return order;
}

/** Pays an order at a test gateway. */
export async function postSandboxConfirmation(pedidoId: string, slug: string): Promise<void> {
  const path = `${orderPath(pedidoId, slug)}/confirmar-pagamento-sandbox`;
  // The empty object still counts as a body: it is sent as "{}" with the JSON content type.
  await callPublicDelivery('POST', path, { ...withTrackingToken(pedidoId), body: {} });
}

/** Has the server look the payment up at the gateway. */
export async function postPaymentVerification(pedidoId: string, slug: string): Promise<void> {
  const path = `${orderPath(pedidoId, slug)}/verificar-pagamento`;
  await callPublicDelivery('POST', path, { ...withTrackingToken(pedidoId), body: {} });
}

/** Tells of changes to one order; empty without its token. */
export function publicOrderSocketUrl(pedidoId: string, token: string): string {
  if (!pedidoId || !token) return '';
  // The leading slash resolves from the root of the server's address, so a path in the base is
  // dropped. The base must be an absolute address, or `URL` throws.
  const address = new URL('/api/delivery/ws/publico', getApiBaseUrl());
  address.protocol = address.protocol === 'https:' ? 'wss:' : 'ws:';
  // The token goes into the query because a browser's WebSocket can't send headers of one's own.
  // Order "7" with token "segredo" ends in "?pedidoId=7&token=segredo".
  address.search = String(new URLSearchParams({ pedidoId, token }));
  return address.href;
}

/** Proxies may strip either of the two. */
function withTrackingToken(pedidoId: string) {
  const token = readTrackingToken(pedidoId);
  // Without a stored token the call is still made, only with nothing added, and it is for the
  // server to accept or refuse it.
  return token ? { query: { tracking_token: token }, headers: { 'x-delivery-tracking-token': token } } : {};
}

function storePath(slug: string): string {
  return `delivery/publico/${pathSegment(slug)}`;
}

function orderPath(pedidoId: string, slug: string): string {
  // The order's id comes before the slug, each encoded by itself: "7" and "a/b" give
  // "delivery/publico/pedidos/7/a%2Fb".
  return `delivery/publico/pedidos/${pathSegment(pedidoId)}/${pathSegment(slug)}`;
}

function withPictureAddress<Pictured extends { url_imagem: string | null }>(record: Pictured): Pictured {
  return { ...record, url_imagem: toAbsoluteAssetUrl(record.url_imagem) };
}
