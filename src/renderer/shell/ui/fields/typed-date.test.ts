import { expect, test } from 'vitest';
import { typedDate } from './typed-date.ts';

test.each([
  ['15022026', '2026-02-15'],
  ['15/02/2026', '2026-02-15'],
  ['5/2/2026', '2026-02-05'],
  ['5/2/27', '2027-02-05'],
  ['030985', '1985-09-03'],
  ['05/02/20', ''],
  ['12/05/48', ''],
  ['31022026', ''],
  // Only the month and the year, or the month, the year and a new year.
  ['022026', ''],
  ['2/2026', ''],
  ['22026202', ''],
])('of %s the date field makes "%s"', (typed, date) => {
  expect(typedDate(typed)).toBe(date);
});
