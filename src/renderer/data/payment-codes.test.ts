import { expect, test } from 'vitest';
import { normalizePaymentCode } from './payment-codes.ts';

test.each([
  ['  PIX  Online ', 'pix_online'],
  [null, ''],
])('the code %j is compared as %j', (code, normalized) => {
  expect(normalizePaymentCode(code)).toBe(normalized);
});
