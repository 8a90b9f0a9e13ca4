/*
 * Checks `moneyTicks` against a table of ranges, among them an empty one and one wholly below
 * zero.
 */
import { expect, test } from 'vitest';
import { moneyTicks } from './chart-look.ts';

// 0 to 37: a fifth is 7.4, so steps are 8.
test.each([
  [0, 0, [0, 1]],
  [0, 37, [0, 8, 16, 24, 32, 40]],
  [0, 1000, [0, 200, 400, 600, 800, 1000]],
  [0, 1200, [0, 1000, 2000]],
  [-2300, 900, [-3000, -2000, -1000, 0, 1000]],
  [-90, -10, [-100, -80, -60, -40, -20, 0]],
  [0, 48_000, [0, 10_000, 20_000, 30_000, 40_000, 50_000]],
])('amounts from %d to %d', (lowest, highest, expected) => {
  expect(moneyTicks(lowest, highest)).toEqual(expected);
});
