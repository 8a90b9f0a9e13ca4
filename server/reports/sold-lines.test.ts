/*
 * Checks how a sale's total is spread over its lines and how its payments are told apart from
 * later payments of a debt. Both tables work on plain objects without a server, and their amounts
 * are in centavos.
 */
import { expect, test } from 'vitest';
import { newItemVenda } from '../sales/records/vendas.ts';
import { saleMethod, salePayments, soldLines } from './sold-lines.ts';

/**
 * The id comes from the total, so equal lines share one; `soldLines` doesn't look at it, nor at
 * the unit price of 0.
 */
const line = (total_centavos: number, more = {}) =>
  newItemVenda({
    id: `${total_centavos}`,
    descricao: 'Item',
    quantidade: 1,
    valor_unitario_centavos: 0,
    total_centavos,
    ...more,
  });

// In the rounding case, 100 off three lines of 100 takes 33, then 34 of the remaining 67, then the
// last 33. Each share is taken from what is left, so the sum is exact.
test.each([
  ['no discount', [1000, 500], 1500, 0, [1000, 500]],
  ['shares that need rounding', [100, 100, 100], 200, 100, [67, 66, 67]],
  ['a discount that the sale does not name', [1000, 1000], 1500, 0, [750, 750]],
  ['a service charge beside the lines', [1000], 1100, 0, [1000]],
  ['a discount and a charge', [1000], 1050, 50, [950]],
  ['everything given away', [300, 700], 0, 1000, [0, 0]],
  ['a gift', [0, 400], 300, 100, [0, 300]],
])('%s comes to the centavo', (_, lines, total_centavos, desconto_geral_centavos, expected) => {
  // The extra line is part of a combo and must vanish, so `expected` has one amount fewer than
  // `itens`.
  const itens = [...lines.map((centavos) => line(centavos)), line(0, { combo_item: true })];
  const sold = soldLines({ itens, total_centavos, desconto_geral_centavos });
  expect(sold.map(({ receita_centavos }) => receita_centavos)).toEqual(expected);
});

const paid = (metodo: string, valor_centavos: number, metadados = {}) => ({ metodo, valor_centavos, metadados });

// Payments marked `abatimento` or `abatimento_parcial` are left out. In the exchange case that
// leaves 800 of a total of 900, and the missing 100 goes to the last payment.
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
  const sale = { total_centavos: 900, pagamentos };
  expect(saleMethod(sale)).toBe(method);
  expect(salePayments(sale).map(({ metodo, valor_centavos }) => [metodo, valor_centavos])).toEqual(expected);
});
