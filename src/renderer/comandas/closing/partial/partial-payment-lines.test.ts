import { expect, test } from 'vitest';
import { canRegister, emptyLine, type PartialPaymentLine } from './partial-payment-lines.ts';

test.each<[string, Partial<PartialPaymentLine>, boolean]>([
  ['a part of the balance', { valorCentavos: 100 }, true],
  ['one centavo too much', { valorCentavos: 5001 }, true],
  ['two centavos too much', { valorCentavos: 5002 }, false],
  ['no amount', { valorCentavos: 0 }, false],
  ['no method', { metodo: '' }, false],
  ['cash that is short', { metodo: 'dinheiro', receivedCentavos: 4999 }, false],
])('the second of two payers of R$ 100,00, with %s', (_, second, isPossible) => {
  const half = { ...emptyLine(), metodo: 'pix', valorCentavos: 5000 };
  expect(canRegister([half, { ...half, ...second }], 10_000)).toBe(isPossible);
});
