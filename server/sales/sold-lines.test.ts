/*
 * These cases check what counts as payment of a sale at the time it was made, and which single
 * method names it. Each runs through both functions with the same total of 900. Payments marked as
 * settling a debt must drop out of both results.
 */
import { expect, test } from 'vitest';
import { saleMethod, salePayments } from './sold-lines.ts';

const paid = (metodo: string, valor_centavos: number, metadados = {}) => ({ metodo, valor_centavos, metadados });

test.each([
  ['one payment', [paid('pix', 900)], 'pix', [['pix', 900]]],
  [
    'instalments',
    [paid('prazo', 300), paid('prazo', 300), paid('prazo', 300)],
    'prazo',
    [
      ['prazo', 300],
      ['prazo', 300],
      ['prazo', 300],
    ],
  ],
  [
    'a debt paid in part',
    [paid('prazo', 900), paid('dinheiro', 400, { abatimento: true }), paid('prazo', 500, { abatimento_parcial: true })],
    'prazo',
    [['prazo', 900]],
  ],
  [
    'a debt that an exchange changed after a part was paid',
    [paid('prazo', 800), paid('pix', 400, { abatimento: true }), paid('prazo', 500, { abatimento_parcial: true })],
    'prazo',
    [['prazo', 900]],
  ],
  [
    'two methods',
    [paid('dinheiro', 500), paid('cartao_credito', 400)],
    'pagamento_misto',
    [
      ['dinheiro', 500],
      ['cartao_credito', 400],
    ],
  ],
  ['nothing to pay', [], '', []],
])('a sale with %s', (_, pagamentos, method, expected) => {
  // In the exchange case the sale's own payment is 800 against a total of 900, so the missing 100
  // is added to it and 900 is expected.
  const sale = { total_centavos: 900, pagamentos };
  expect(saleMethod(sale)).toBe(method);
  expect(salePayments(sale).map(({ metodo, valor_centavos }) => [metodo, valor_centavos])).toEqual(expected);
});
