/*
 * Checks which payment methods show instalments and a down payment.
 */
import { expect, test } from 'vitest';
import { paymentText } from './payment-text.ts';

test.each([
  ['Pix', 3, 50000, 'Pix'],
  ['Cartão de crédito', 3, 50000, 'Cartão de crédito (3x)'],
  ['Financiamento', 12, 50000, 'Financiamento (12x) — Entrada: R$ 500,00'],
  ['Financiamento', null, 0, 'Financiamento (1x)'],
])('how a quote is paid: %s', (nome, parcelas, entradaCentavos, expected) => {
  // Currency formats may put a no-break space after "R$", which wouldn't equal the plain one typed
  // above.
  expect(paymentText({ nome, parcelas, entradaCentavos }).replace(/\s/g, ' ')).toBe(expected);
});
