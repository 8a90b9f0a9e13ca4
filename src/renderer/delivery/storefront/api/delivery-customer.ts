/*
 * Signs a store's customer up and in, and reads and changes what the account holds: profile,
 * addresses, saved cards and last orders. Each request goes through `callPublicDelivery` to a path
 * that `authPath` builds. `signIn` keeps the token of a new session in localStorage, and
 * `asCustomer` reads it back as a header for the calls made on the account's behalf, so those
 * depend on an earlier sign-in. Other modules take the same header from `customerAuthHeaders`.
 */
import { queryOptions } from '@tanstack/react-query';
import { keepText, readKeptText } from '../../../data/browser-memory.ts';
import { pathSegment } from '../../../data/path-segment.ts';
import { receivedList } from '../../../data/received-list.ts';
import type {
  DeliveryCustomer,
  DeliveryCustomerAddress,
  DeliveryCustomerAddressBody,
  DeliveryCustomerSession,
  DeliverySavedCard,
  LastOrder,
} from './delivery-customer-record.ts';
import { callPublicDelivery } from './public-delivery-call.ts';

/**
 * The key holds no slug: one token serves whichever store is open in this browser, and a sign-in
 * at one store replaces the token kept from another.
 */
const CUSTOMER_TOKEN_KEY = 'tolvarin_delivery_client_token';

interface Told {
  mensagem: string;
}

/** Has a code sent over WhatsApp, with which `confirmSignup` opens the account. */
export function signUp(slug: string, body: { nome: string; telefone: string; senha: string }): Promise<Told> {
  return callPublicDelivery('POST', authPath(slug, 'cadastro'), { body });
}

export function requestSignupCode(slug: string, body: { telefone: string }): Promise<Told> {
  return callPublicDelivery('POST', authPath(slug, 'solicitar-codigo-cadastro'), { body });
}

export function confirmSignup(
  slug: string,
  body: { telefone: string; codigo: string },
): Promise<DeliveryCustomerSession> {
  return signIn(authPath(slug, 'confirmar-cadastro'), body);
}

export function logIn(slug: string, body: { telefone: string; senha: string }): Promise<DeliveryCustomerSession> {
  return signIn(authPath(slug, 'login'), body);
}

export function requestRecoveryCode(slug: string, body: { telefone: string }): Promise<Told> {
  return callPublicDelivery('POST', authPath(slug, 'solicitar-codigo-recuperacao'), { body });
}

export function resetPassword(
  slug: string,
  body: { telefone: string; codigo: string; nova_senha: string },
): Promise<Told> {
  // Answers a message and no session, so nothing is stored here: the customer gets a token for the
  // new password through `logIn`.
  return callPublicDelivery('POST', authPath(slug, 'redefinir-senha'), { body });
}

/** Fails when nobody is signed in at this store. */
export function fetchSession(slug: string): Promise<DeliveryCustomerSession> {
  // With a token the call carries Authorization, and then a 401 also tells the listeners of
  // `whenSessionEnds`. Without one the header is left out, and a refusal only rejects.
  return callPublicDelivery('GET', authPath(slug, 'me'), asCustomer());
}

/** Without an answer a new card can still be typed. */
export const savedCardsQuery = (slug: string, customerId: string | undefined) =>
  queryOptions({
    queryKey: ['delivery-publico-cartoes', slug, customerId],
    // The customer's id goes into the cache key, not into the request: the server knows the
    // customer by the token. Without the id in the key, a second customer on this device could be
    // shown the cards cached for the first.
    queryFn: () => listSavedCards(slug),
    retry: false,
  });

export async function listSavedCards(slug: string): Promise<DeliverySavedCard[]> {
  const path = authPath(slug, 'cartoes');
  const answer = await callPublicDelivery<{ cartoes?: DeliverySavedCard[] }>('GET', path, asCustomer());
  // A successful answer that isn't JSON arrives as undefined, hence the `?.`.
  return receivedList(answer?.cartoes);
}

/** This device forgets the customer even when the server can't be told. */
export async function logOut(slug: string): Promise<void> {
  // The header has to be read before the token is cleared, or the server would get a logout that
  // names no session.
  const asBefore = asCustomer();
  clearCustomerToken();
  // A failure here still rejects, but by then the token is already gone from this device.
  await callPublicDelivery('POST', authPath(slug, 'logout'), { ...asBefore, body: {} });
}

export function updateProfile(
  slug: string,
  body: Pick<DeliveryCustomer, 'nome' | 'telefone' | 'email' | 'cpf'>,
): Promise<{ cliente: DeliveryCustomer }> {
  return callPublicDelivery('PATCH', authPath(slug, 'perfil'), { ...asCustomer(), body });
}

// Each change of the addresses answers the account's whole list.

export function createAddress(slug: string, body: DeliveryCustomerAddressBody): Promise<DeliveryCustomerAddress[]> {
  return changedAddresses('POST', authPath(slug, 'enderecos'), body);
}

export function updateAddress(
  slug: string,
  id: string,
  body: DeliveryCustomerAddressBody,
): Promise<DeliveryCustomerAddress[]> {
  return changedAddresses('PUT', addressPath(slug, id), body);
}

export function deleteAddress(slug: string, id: string): Promise<DeliveryCustomerAddress[]> {
  // No body is passed, so the request goes without a Content-Type as well.
  return changedAddresses('DELETE', addressPath(slug, id));
}

/** A shortcut for ordering again: without it the menu is as good. */
export const lastOrdersQuery = (slug: string, customerId: string | undefined) =>
  queryOptions({
    queryKey: ['delivery-publico-ultimos-pedidos', slug, customerId],
    // Runs only once both the slug and the customer's id are known. The answer then counts as
    // fresh for 5 * 60_000 = 300,000 ms, five minutes, in which a remount asks nothing.
    queryFn: () => listLastOrders(slug),
    enabled: Boolean(slug && customerId),
    staleTime: 5 * 60_000,
    retry: false,
  });

export async function listLastOrders(slug: string): Promise<LastOrder[]> {
  const path = authPath(slug, 'ultimos-pedidos');
  const answer = await callPublicDelivery<{ pedidos?: LastOrder[] }>('GET', path, asCustomer());
  return receivedList(answer?.pedidos);
}

export function readCustomerToken(): string {
  return readKeptText('localStorage', CUSTOMER_TOKEN_KEY);
}

export function saveCustomerToken(token: string): void {
  keepText('localStorage', CUSTOMER_TOKEN_KEY, token);
}

export function clearCustomerToken(): void {
  keepText('localStorage', CUSTOMER_TOKEN_KEY, '');
}

export function customerAuthHeaders(): Record<string, string> {
  const token = readCustomerToken();
  // Without a token there is no Authorization key at all, rather than a Bearer with nothing after
  // it: `callPublicDelivery` takes the header's presence as the sign of a signed-in call.
  return token ? { Authorization: `Bearer ${token}` } : {};
}

async function signIn(path: string, body: object): Promise<DeliveryCustomerSession> {
  const session = await callPublicDelivery<DeliveryCustomerSession>('POST', path, { body });
  // Stored before the session is returned, so that whatever the caller asks next already goes as
  // this customer. A session without a token leaves the stored one as it was.
  if (session.token) saveCustomerToken(session.token);
  return session;
}

function asCustomer() {
  return { headers: customerAuthHeaders() };
}

async function changedAddresses(method: 'POST' | 'PUT' | 'DELETE', path: string, body?: DeliveryCustomerAddressBody) {
  // Spreading an undefined body adds no key, which is how a deletion goes without one.
  const call = { ...asCustomer(), ...(body && { body }) };
  const answer = await callPublicDelivery<{ enderecos?: DeliveryCustomerAddress[] }>(method, path, call);
  return receivedList(answer?.enderecos);
}

function authPath(slug: string, call: string): string {
  // Only the slug is encoded here, `call` goes in as it is: "a/b" with "login" gives
  // "delivery/publico/a%2Fb/auth/login".
  return `delivery/publico/${pathSegment(slug)}/auth/${call}`;
}

function addressPath(slug: string, id: string): string {
  // The id must be encoded here, since `authPath` keeps the slashes of what it is given. A slash
  // within an id would otherwise split it into two segments.
  return authPath(slug, `enderecos/${pathSegment(id)}`);
}
