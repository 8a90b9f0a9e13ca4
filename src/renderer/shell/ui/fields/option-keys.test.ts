import { expect, test } from 'vitest';
import { matchingOptions, optionAfterKey, optionByTyping } from './option-keys.ts';

const stations = ['Água', 'Bar', 'Bebidas', 'Cozinha', 'Forno'].map((label) => ({
  value: label,
  label,
  disabled: label === 'Cozinha',
}));

test.each([
  ['ArrowDown', -1, 0],
  ['ArrowDown', 2, 4],
  ['ArrowDown', 4, 4],
  ['ArrowUp', 4, 2],
  ['Home', 4, 0],
  ['PageDown', 0, 4],
  ['x', 1, null],
])('%s from option %i leads to %s', (key, from, expected) => {
  expect(optionAfterKey(stations, from, key)).toBe(expected);
});

test.each([
  ['agu', -1, 0],
  ['be', 1, 2],
  ['b', 1, 2],
  ['bb', 2, 1],
  ['cozinha', 0, null],
])('typing "%s" from option %i leads to %s', (typed, from, expected) => {
  expect(optionByTyping(stations, from, typed)).toBe(expected);
});

test.each([
  ['33', ['33 - Serra Azul', '330 - Litoral', '233 - Planalto']],
  ['ubá', ['Ubá', 'Piraúba']],
])('"%s" finds first what begins with it', (typed, found) => {
  const labels = ['233 - Planalto', '330 - Litoral', '33 - Serra Azul', 'Piraúba', 'Ubá'];
  const options = labels.map((label) => ({ value: label, label }));
  expect(matchingOptions(options, typed).map(({ label }) => label)).toEqual(found);
});
