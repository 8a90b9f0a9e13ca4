import { expect, test } from 'vitest';
import { formatNumberBR, formatTrimmedDecimal } from './numbers.ts';

test.each([
  [1234.5678, '1.234,568', '1234,5678'],
  ['3,75', '3', '3,75'],
  ['10', '10', '10'],
  ['1.234,5', '1,234', '1.234,5'],
  ['dez', '0', 'dez'],
  ['', '0', '0'],
  [null, '0', '0'],
])('%s is shown as %s, and trimmed as %s', (value, text, trimmed) => {
  expect(formatNumberBR(value)).toBe(text);
  expect(formatTrimmedDecimal(value)).toBe(trimmed);
});
