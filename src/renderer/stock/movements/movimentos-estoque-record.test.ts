import { expect, test } from 'vitest';
import { parseDecimalText } from './movimentos-estoque-record.ts';

test.each([
  ['1.234,50', 1234.5],
  ['12.50', 12.5],
  ['1.500', 1500],
  ['0.125', 0.125],
  ['1,2,3', Number.NaN],
])('a cost typed as %s is %f', (typed, cost) => {
  expect(parseDecimalText(typed)).toBe(cost);
});
