/*
 * Checks `pageWindow` for a short list, near both ends and in the middle, writing each null as
 * "…".
 */
import { expect, test } from 'vitest';
import { pageWindow } from './paging.ts';

test.each([
  [5, 3, '1 2 3 4 5'],
  [10, 1, '1 2 3 4 … 10'],
  [10, 5, '1 … 4 5 6 … 10'],
  [10, 9, '1 … 7 8 9 10'],
  [6, 4, '1 … 3 4 5 6'],
])('of %i pages, page %i offers %s', (pageCount, page, expected) => {
  expect(
    pageWindow(pageCount, page)
      .map((number) => number ?? '…')
      .join(' '),
  ).toBe(expected);
});
