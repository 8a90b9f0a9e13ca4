import { expect, test } from 'vitest';
import {
  canRegister,
  emptyLine,
  linesForLater,
  type PartialPaymentLine,
  splitCentavosEqually,
  uncoveredBy,
} from './partial-payment-lines.ts';

test.each([
  [1000, 3, [334, 333, 333]],
  [2, 4, [1, 1, 0, 0]],
  [5, 0, []],
])('%i centavos among %i', (total, payers, shares) => {
  expect(splitCentavosEqually(total, payers)).toEqual(shares);
});

test.each<[string, Partial<PartialPaymentLine>, boolean]>([
  ['a part of the balance', { valorCentavos: 100 }, true],
  ['one centavo too much', { valorCentavos: 5001 }, true],
  ['two centavos too much', { valorCentavos: 5002 }, false],
  ['no amount', { valorCentavos: 0 }, false],
  ['no method, so that the first pays alone', { metodo: '', valorCentavos: 9000 }, true],
  ['cash that is short', { metodo: 'dinheiro', receivedCentavos: 4999 }, false],
])('the second of two payers of R$ 100,00, with %s', (_, second, isPossible) => {
  const half = { ...emptyLine(), metodo: 'pix', valorCentavos: 5000 };
  expect(canRegister([half, { ...half, ...second }], 10_000)).toBe(isPossible);
});

test.each([
  ['nobody pays yet', '', 7000, -2000],
  ['the first pays', 'pix', 7000, 3000],
  ['the first pays too much', 'pix', 12_000, -2000],
  ['the first pays what was to be theirs', 'pix', 5000, 0],
])('of two payers of R$ 100,00, while %s, the lines leave what is told', (_, metodo, valorCentavos, left) => {
  const half = { ...emptyLine(), valorCentavos: 5000 };
  expect(uncoveredBy([{ ...half, metodo, valorCentavos }, half], 10_000)).toBe(left);
});

test.each([
  ['stay', 6200, [3100, 3100]],
  ['stay when the payer left more', 7000, [3100, 3100]],
  ['are divided anew when the payer left less', 5000, [2500, 2500]],
])('of three friends one pays: the shares of the others %s', (_, remaining, shares) => {
  const line = { ...emptyLine(), valorCentavos: 3100 };
  const later = linesForLater([line, { ...line, metodo: 'pix' }, line], remaining);
  expect(later.map(({ valorCentavos }) => valorCentavos)).toEqual(shares);
});
