import { expect, test } from 'vitest';
import { steppedWeight, typeWeight, weightMask, weightText } from './typed-weight.ts';

test.each([
  ['500', '0.500'],
  ['12345', '12.345'],
  ['a', ''],
  ['1,5', '1.500'],
  ['0.5', '0.500'],
  ['0,350', '0.350'],
  ['500,', '0.500'],
  ['1,5,', '1.500'],
  ['1,5+', '1.500'],
])('typing %s shows "%s"', (keys, shown) => {
  const typed = [...keys].reduce((text, key) => typeWeight(text, weightMask(text) + key), '');
  expect(weightMask(typed)).toBe(shown);
});

test('each Backspace takes a digit of a weight that was typed with a comma', () => {
  const erased = [1, 2, 3].reduce((typed) => typeWeight(typed, weightMask(typed).slice(0, -1)), '1,50');
  expect(erased).toBe('');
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
