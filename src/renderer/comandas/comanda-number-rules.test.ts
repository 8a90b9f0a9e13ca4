import { expect, test } from 'vitest';
import { nextComandaNumber } from './comanda-number-rules.ts';

test.each([
  [[], '0001'],
  [['0041', null, 'balcão', 7], '0042'],
  [['9999'], '10000'],
])('after %j comes %s', (numeros, next) => {
  expect(nextComandaNumber(numeros.map((numero) => ({ numero })))).toBe(next);
});
