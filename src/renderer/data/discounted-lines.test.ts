import { expect, test } from 'vitest';
import { discountedLines } from './discounted-lines.ts';

test.each([
  ['no discount', [1000, 500], 1500, 0, [1000, 500]],
  ['shares that need rounding', [100, 100, 100], 200, 100, [67, 66, 67]],
  ['a discount that the sale does not name', [1000, 1000], 1500, 0, [750, 750]],
  ['a service charge beside the lines', [1000], 1100, 0, [1000]],
  ['a discount and a charge', [1000], 1050, 50, [950]],
  ['everything given away', [300, 700], 0, 1000, [0, 0]],
  ['a gift', [0, 400], 300, 100, [0, 300]],
])('%s comes to the centavo', (_, lines, total_centavos, desconto_geral_centavos, expected) => {
  expect(discountedLines(lines, { total_centavos, desconto_geral_centavos })).toEqual(expected);
});
