import { expect, test } from 'vitest';
import { matchesNumber, matchesSearch } from './search-text.ts';

test.each([
  ['', true],
  ['zelia arruda', true],
  [' Arruda  ZÉL', true],
  ['zelia padaria', false],
  ['zelia souza', false],
])('"%s" finds Zélia Maria de Arruda of Padaria Sol: %s', (typed, isFound) => {
  expect(matchesSearch(typed, null, 'Zélia Maria de Arruda', 'Padaria Sol')).toBe(isFound);
});

test.each([
  ['19 98888', true],
  ['(19) 98888-7', true],
  ['8888 19', false],
  ['zelia 19', false],
  ['-', false],
  ['12.abc', true],
])('"%s" finds a phone or CNPJ: %s', (typed, isFound) => {
  expect(matchesNumber(typed, null, '(19) 98888-7777', '12ABC34501DE35')).toBe(isFound);
});
