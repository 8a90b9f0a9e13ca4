import { expect, test } from 'vitest';
import { trackingAddress } from './tracking-address.ts';

test.each([
  [{ id: '7', tracking_code: 'a/b', tracking_token: 'x' }, '/sistema/delivery/rastreamento/a%2Fb'],
  [{ id: '7', tracking_code: '', tracking_token: 'x+/=' }, '/sistema/delivery/rastreamento/7/bar?token=x%2B%2F%3D'],
  [{ id: '7' }, '/sistema/delivery/rastreamento/7/bar'],
])('%o is followed at %s', (order, address) => {
  expect(trackingAddress('/sistema', 'bar', order)).toBe(address);
});
