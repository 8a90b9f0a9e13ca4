import { expect, test } from 'vitest';
import { lineKeyMeaning } from './line-actions.ts';

test.each([
  ['-', 'empty', 'decrease'],
  ['-', 'typed', null],
  ['=', 'selected', 'increase'],
  ['+', 'typed', null],
  ['Delete', 'empty', 'remove'],
  ['Delete', 'selected', null],
  ['ArrowUp', 'typed', 'previous'],
  ['ArrowDown', 'listing', null],
  ['Ctrl d', 'listing', 'discount'],
  ['Ctrl O', 'empty', 'note'],
  ['Ctrl -', 'empty', null],
  ['Ctrl Alt p', 'empty', null],
] as const)('%s with the search box %s means %s', (keys, search, meaning) => {
  const pressed = keys.split(' ');
  const press = { key: pressed.at(-1) ?? '', ctrlKey: pressed.includes('Ctrl'), altKey: pressed.includes('Alt') };
  expect(lineKeyMeaning({ ...press, metaKey: false }, search)).toBe(meaning);
});
