import { expect, test } from 'vitest';
import { steppedWeight, weightMask, weightText } from './typed-weight.ts';

test.each([
  ['500', '0.500'],
  ['12345', '12.345'],
  ['a', ''],
])('typing %s shows "%s"', (keys, shown) => {
  expect([...keys].reduce((text, key) => weightMask(text + key), '')).toBe(shown);
});

test.each([
  ['', 10, '0.010'],
  ['0.995', 10, '1.005'],
  ['0.050', -100, '0.000'],
])('"%s" and %i g is %s', (text, grams, stepped) => {
  expect(steppedWeight(text, grams)).toBe(stepped);
});

test('a weight is told in kilograms from one on', () => {
  expect([1.5, 1, 0.53305].map(weightText)).toEqual(['1.5 kg', '1 kg', '533 g']);
});
