import { expect, test } from 'vitest';
import { percentDiscount, typedPercentage } from './percent-discount.ts';

test.each([
  ['12.5', 8000, '12,5', '10,00'],
  ['1,2,5', 8000, '12,5', '10,00'],
  ['150', 8000, '150', '80,00'],
  ['abc', 8000, '', ''],
  [',', 8000, ',', null],
  ['5', 2010, '5', '1,01'],
])('%j per cent of %i centavos shows as %j and gives %j', (text, subtotal, shown, discount) => {
  expect(typedPercentage(text)).toBe(shown);
  expect(percentDiscount(subtotal, shown)).toBe(discount);
});
