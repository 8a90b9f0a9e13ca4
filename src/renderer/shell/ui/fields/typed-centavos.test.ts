import { expect, test } from 'vitest';
import { centavosText, pastedCentavos, type TypedAmount, typeAmount } from './typed-centavos.ts';

/** The first key goes over the amount: entering the field has selected it. */
function typeKeys(keys: string, centavos: number | null = null) {
  let amount: TypedAmount = { text: '', centavos };
  for (const [index, key] of [...keys].entries()) {
    const shown = index === 0 ? '' : centavosText(amount.centavos);
    amount = key === '<' ? typeAmount(amount, shown.slice(0, -1), true) : typeAmount(amount, shown + key, false);
  }
  return centavosText(amount.centavos);
}

test.each([
  ['5', '0,05'],
  ['126840', '1.268,40'],
  ['126840<', '126,84'],
  ['99999999999999999', '99.999.999.999,99'],
  ['R$', ''],
  ['12,5', '12,50'],
  ['12.5', '12,50'],
  ['12,55', '12,55'],
  [',5', '0,50'],
  ['0,05', '0,05'],
  ['1.500', '15,00'],
  ['1.500,5', '1.500,50'],
  ['1250,', '12,50'],
  ['12,,5,0', '12,50'],
  ['12,56<', '12,50'],
  ['12,56<7', '12,57'],
  ['12,5<', '12,00'],
  ['12,5<6', '12,60'],
  ['12,5<<<<', ''],
  ['5,00<<<3,50', '3,50'],
  ['12,5+', '12,50'],
])('typing "%s" (< is Backspace) gives %s', (keys, shown) => {
  expect(typeKeys(keys)).toBe(shown);
});

test('a comma alone leaves the amount over which, or into which, it is typed', () => {
  expect([',', ',5'].map((keys) => typeKeys(keys, 2790))).toEqual(['27,90', '0,50']);
  expect(typeAmount({ text: '', centavos: 2790 }, '27,9,0', false).centavos).toBe(2790);
});

test.each([
  ['R$ 1.268,40', 126840],
  ['12,5', 1250],
  ['12.50', 1250],
  ['1.250', 125000],
  ['R$ 50', 5000],
  ['1250', null],
  ['abc', null],
])('pasting "%s" gives %s centavos', (text, centavos) => {
  expect(pastedCentavos(text)).toBe(centavos);
});

test('an amount is shown with thousands points and two decimals', () => {
  expect([5, 126840].map(centavosText)).toEqual(['0,05', '1.268,40']);
});
