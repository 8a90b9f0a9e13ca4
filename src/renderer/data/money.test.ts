/*
 * Checks the readers and writers of amounts on literal values: what counts as a decimal mark, what
 * unreadable text becomes, and how halves round.
 */
import { expect, test } from 'vitest';
import {
  formatCentavosText,
  formatCurrency,
  formatDecimal2,
  parseCentavosText,
  parseMoney,
  parseReaisText,
  roundCentavos,
  toCentavos,
} from './money.ts';

test.each([
  [1234.5, 'R$ 1.234,50'],
  ['12.5', 'R$ 12,50'],
  ['1,5', 'R$ 1,00'],
  [-0.001, 'R$ 0,00'],
  [-3, '-R$ 3,00'],
  ['abc', 'R$ 0,00'],
  [null, 'R$ 0,00'],
])('%s is shown as %s', (value, text) => {
  // Intl puts a no-break space after R$, while the table is written with a plain one.
  expect(formatCurrency(value)).toBe(text.replace(' ', '\u00a0'));
  expect(formatDecimal2(value)).toBe(text.replace('R$ ', ''));
});

// A single comma makes the points before it thousands marks. With two commas that reading is
// dropped, so 1,2,3 is read up to its first comma and gives 1.
test.each([
  ['R$ 1.234,56', 1234.56],
  ['-R$\u00a01.234.567,8', -1234567.8],
  ['12,5', 12.5],
  [',5', 0.5],
  ['1.234', 1.234],
  ['1.234.567', 1234567],
  ['1,2,3', 1],
  ['abc', 0],
  [7.5, 7.5],
  [undefined, 0],
])('%s is read as %s', (value, reais) => {
  expect(parseMoney(value)).toBe(reais);
});

test('halves of a centavo go up, also where binary fractions fall short of them', () => {
  expect([8.165, 1.005, 0.285, null].map(toCentavos)).toEqual([817, 101, 29, 0]);
  expect(roundCentavos(1.345 * 1000)).toBe(1345);
});

test.each([
  ['', null, ''],
  ['0,00', 0, '0,00'],
  ['1.234,5', 123450, '1234,50'],
  ['2.5', 250, '2,50'],
  ['0,125', 13, '0,13'],
])('a form that keeps "%s" shows %s centavos, and keeps them as "%s" once they are typed', (kept, centavos, typed) => {
  expect(parseCentavosText(kept)).toBe(centavos);
  expect(formatCentavosText(centavos)).toBe(typed);
});

// Unlike in `parseMoney`, a text counts only as a whole: 1.2.3 fits neither groups of three digits
// nor a decimal and gives 0, where `parseMoney` would give 123.
test.each([
  ['50', 5000],
  [' 12,5 ', 1250],
  ['12.50', 1250],
  ['10.5', 1050],
  ['1.234', 123400],
  ['1.234.567', 123456700],
  ['1.234,56', 123456],
  ['8,165', 817],
  ['1.2.3', 0],
  ['1,2,3', 0],
  ['-5', 0],
  ['1e3', 0],
  ['', 0],
])('the freely typed amount "%s" is %i centavos', (typed, centavos) => {
  expect(parseReaisText(typed)).toBe(centavos);
});
