import { expect, test } from 'vitest';
import { gridMove } from './focus-map.ts';

test.each([
  [4, 'ArrowDown', 5],
  [1, 'ArrowDown', 4],
  [1, 'ArrowUp', 0],
  [5, 'ArrowRight', 0],
  [0, 'ArrowLeft', 5],
  [0, 'Enter', null],
])('among six methods in three columns, from %i %s leads to %s', (index, key, target) => {
  expect(gridMove(index, key, 6, 3)).toBe(target);
});
