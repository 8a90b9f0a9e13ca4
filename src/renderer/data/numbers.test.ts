/*
 * Checks that showing a number and reading a typed one treat comma and point by different rules.
 */
import { expect, test } from 'vitest';
import { formatNumberBR, formatTrimmedDecimal, typedNumber } from './numbers.ts';

test.each([
  [1234.5678, '1.234,568', '1234,5678'],
  ['3,75', '3', '3,75'],
  ['10', '10', '10'],
  ['1.234,5', '1,234', '1.234,5'],
  ['dez', '0', 'dez'],
  ['', '0', '0'],
  [null, '0', '0'],
])('%s is shown as %s, and trimmed as %s', (value, text, trimmed) => {
  // Reading stops at the comma, so 3,75 shows as 3; the trimmed form turns the comma into a point
  // first and keeps 3,75.
  expect(formatNumberBR(value)).toBe(text);
  expect(formatTrimmedDecimal(value)).toBe(trimmed);
});

test.each([
  ['69,90', 69.9],
  ['69.90', 69.9],
  [' 12, ', 12],
  ['-2,5', -2.5],
  ['1.234,5', 1234.5],
  ['1.234.567', 1234567],
  ['0.033', 0.033],
  ['69,9079,90', Number.NaN],
  ['1.23,4', Number.NaN],
  ['7-', Number.NaN],
  ['5 kg', Number.NaN],
  ['', Number.NaN],
])('%j is typed for %s', (typed, number) => {
  // `toBe` compares with Object.is, so NaN matches NaN.
  expect(typedNumber(typed)).toBe(number);
});
