import { expect, test } from 'vitest';
import { splitCentavosEqually } from './split-centavos.ts';

test.each([
  [1000, 3, [334, 333, 333]],
  [2, 4, [1, 1, 0, 0]],
  [5, 0, []],
])('%i centavos among %i', (total, payers, shares) => {
  expect(splitCentavosEqually(total, payers)).toEqual(shares);
});
