import { expect, test } from 'vitest';
import { centavosText, pastedCentavos, typedCentavos } from './typed-centavos.ts';

test.each([
  ['', null],
  ['R$ ', null],
  ['5', 5],
  ['0,051', 51],
  ['12,345', 12345],
  ['1.268,4', 12684],
  ['99999999999999999', 9999999999999],
])('typing until the field reads "%s" gives %s centavos', (text, centavos) => {
  expect(typedCentavos(text)).toBe(centavos);
});

test.each([
  ['R$ 1.268,40', 126840],
  ['12,5', 1250],
  ['12.50', 1250],
  ['1.250', 125000],
  ['R$ 50', 5000],
  ['1250', null],
  ['abc', null],
])('pasting "%s" gives %s centavos', (text, centavos) => {
  expect(pastedCentavos(text)).toBe(centavos);
});

test('an amount is shown with thousands points and two decimals', () => {
  expect([5, 126840].map(centavosText)).toEqual(['0,05', '1.268,40']);
});
