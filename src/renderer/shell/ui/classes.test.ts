import { expect, test } from 'vitest';
import { classes } from './classes.ts';

test.each<[string, (string | undefined)[], string]>([
  ['gaps across and down are two', ['gap-x-5 gap-y-4', 'gap-x-2'], 'gap-y-4 gap-x-2'],
  ['a caller narrows a button', ['h-10 px-4 text-sm', 'px-3'], 'h-10 text-sm px-3'],
  [
    'text size, colour and side are different things',
    ['text-sm text-ink', 'text-base text-right'],
    'text-ink text-base text-right',
  ],
  [
    'a state or width keeps its own value',
    ['bg-accent hover:bg-accent-strong sm:max-w-md', 'bg-danger'],
    'hover:bg-accent-strong sm:max-w-md bg-danger',
  ],
  ['padding all round replaces that of the sides', ['h-10 px-4', 'p-0'], 'h-10 p-0'],
  ['so does that of what scrolls', ['px-gutter-5 py-5', 'px-2'], 'py-5 px-2'],
  ['the size of a picture is no colour', ['bg-surface', 'bg-cover'], 'bg-surface bg-cover'],
  ['the total is a size, no colour', ['text-sm text-ink', 'text-total'], 'text-ink text-total'],
  [
    'the theme has radii, shadows and heights',
    ['h-10 rounded-control shadow-card', 'h-strip rounded-card shadow-menu'],
    'h-strip rounded-card shadow-menu',
  ],
  ['what is absent leaves no trace', ['flex', undefined, ''], 'flex'],
])('%s', (_case, lists, expected) => {
  expect(classes(...lists)).toBe(expected);
});
