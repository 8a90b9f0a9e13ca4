import { expect, test } from 'vitest';
import { paymentMethodsText } from './closed-comanda-rules.ts';

test.each([
  [['pix', 'pix', 'dinheiro'], 'Pix + Dinheiro'],
  [['cartao_credito'], 'cartao credito'],
  [['PRE_PAGO', ''], 'Pre-pago + -'],
  [[], '-'],
])('a sale paid by %j', (methods, text) => {
  expect(paymentMethodsText(methods.map((metodo) => ({ metodo })))).toBe(text);
});
