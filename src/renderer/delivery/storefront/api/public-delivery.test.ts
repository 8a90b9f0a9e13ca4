/*
 * Tests the public calls from the outside: global `fetch`, `navigator` and both storages are
 * stubbed, and the code under test runs unchanged down to them. Each test sets `answer` to decide
 * what the network does, then looks at the addresses and headers gathered in `sent` or at the
 * wording of the error.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { saveCustomerToken } from './delivery-customer.ts';
import {
  createPublicOrder,
  fetchOrderByTrackingCode,
  fetchPublicOrder,
  publicOrderSocketUrl,
} from './public-delivery.ts';

/**
 * A function, not a ready Response: a body can be read only once, and a test may also throw or
 * change `device` at the moment of the call.
 */
let answer: () => Response;
const sent = vi.fn();
const device = { onLine: true };

beforeEach(() => {
  sent.mockClear();
  // Filled anew for each test, so no token is carried over. The operator's entry is there to show
  // up in the headers if a customer's call ever took it along.
  const stored = new Map([['token', 'do-operador']]);
  const storage = {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  };
  device.onLine = true;
  vi.stubGlobal('navigator', device);
  vi.stubGlobal('localStorage', storage);
  vi.stubGlobal('sessionStorage', storage);
  vi.stubGlobal('fetch', async (url: string, { headers }: { headers: Record<string, string> }) => {
    // Cuts everything up to "/api/", so the expectations don't depend on the server's address.
    sent(url.replace(/^.*\/api\//, ''), headers);
    return answer();
  });
});

test('an order goes with the customer, if one is signed in, and never with the operator', async () => {
  answer = () => Response.json({ id: '7', tracking_token: 'segredo' });
  saveCustomerToken('da-cliente');
  // The customer's token stays stored in the second round too: it is `isSignedIn` alone that keeps
  // it out of the headers.
  for (const isSignedIn of [true, false])
    await createPublicOrder({} as Parameters<typeof createPublicOrder>[0], { isSignedIn });
  expect(sent.mock.calls.map(([, headers]) => headers.Authorization)).toEqual(['Bearer da-cliente', undefined]);
});

test.each([
  ['the line went down on the way', true, 'o pedido pode ter sido feito'],
  ['there was no line', false, 'Não conseguimos conectar'],
])('an order without an answer: %s', async (_why, wasOnline, message) => {
  device.onLine = wasOnline;
  // Both rows are offline by the time `fetch` throws. Only a reading of `navigator.onLine` taken
  // before the call can tell them apart.
  answer = () => {
    device.onLine = false;
    throw new TypeError('Failed to fetch');
  };
  await expect(createPublicOrder({} as Parameters<typeof createPublicOrder>[0], { isSignedIn: false })).rejects.toThrow(
    message,
  );
});

test('the token that opened an order by its code opens it by its id', async () => {
  answer = () => Response.json({ id: '7', tracking_token: 'segredo' });
  // Nothing is stored for order 7 yet, so this call goes without a token. The lookup by code
  // stores one, and the same call repeated then carries it twice, in the address and in a header.
  await fetchPublicOrder('7', 'a/b');
  await fetchOrderByTrackingCode('c/d');
  await fetchPublicOrder('7', 'a/b');
  expect(sent.mock.calls).toEqual([
    ['delivery/publico/pedidos/7/a%2Fb', {}],
    ['delivery/publico/rastreamento/c%2Fd', {}],
    ['delivery/publico/pedidos/7/a%2Fb?tracking_token=segredo', { 'x-delivery-tracking-token': 'segredo' }],
  ]);
  expect(publicOrderSocketUrl('7', 'segredo')).toMatch(
    /^wss?:.*\/api\/delivery\/ws\/publico\?pedidoId=7&token=segredo$/,
  );
});

test.each<[string, () => Response, string]>([
  ['the server', () => Response.json({ mensagem: 'Loja fechada.' }, { status: 409 }), 'Loja fechada.'],
  ['the status', () => new Response('<html>', { status: 502 }), 'código 502'],
  ['nobody', () => Promise.reject(new TypeError('Failed to fetch')) as never, 'Não conseguimos conectar'],
])('a failed call says what %s tells', async (_who, failure, message) => {
  // The rows take three ways out of the call: a refusal with readable JSON, a page that can't be
  // parsed so that only its status is left, and a `fetch` that rejects without any response.
  answer = failure;
  const error = await fetchPublicOrder('7', 'loja').catch((reason: unknown) => reason);
  expect(apiErrorMessage(error)).toContain(message);
});
