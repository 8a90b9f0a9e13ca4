/*
 * Feeds typed texts to percentageOf and compares each answer by identity, null and undefined
 * included.
 */
import { expect, test } from 'vitest';
import { percentageOf } from './typed-percentage.ts';

test.each([
  ['', null],
  ['12,', 12],
  ['12,5 %', 12.5],
  ['150', 100],
  ['x', 0],
  ['1.2.3', undefined],
])('a typed percentage: %s', (typed, expected) => {
  expect(percentageOf(typed)).toBe(expected);
});
