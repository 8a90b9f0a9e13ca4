import { expect, test } from 'vitest';
import { cardNumberFromCode } from './card-number-rules.ts';

test.each([
  ['CARD-00123', '00123'],
  ['ABC', 'ABC'],
  ['1'.repeat(40), '1'.repeat(30)],
])('the card %s has the number %s', (code, number) => {
  expect(cardNumberFromCode(code)).toBe(number);
});
