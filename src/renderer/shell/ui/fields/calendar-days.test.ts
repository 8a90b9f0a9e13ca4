import { expect, test } from 'vitest';
import { addMonths, dayAfterKey, monthWeeks } from './calendar-days.ts';

test.each([
  ['2026-01-31', 1, '2026-02-28'],
  ['2028-01-31', 1, '2028-02-29'],
  ['2026-03-31', -1, '2026-02-28'],
  ['2026-12-15', 1, '2027-01-15'],
])('%s moved by %i months is %s', (day, months, expected) => {
  expect(addMonths(day, months)).toBe(expected);
});

test('every month is shown in six weeks that begin on Sunday', () => {
  const weeks = monthWeeks('2026-02-10');
  expect(weeks.map((week) => week.length)).toEqual([7, 7, 7, 7, 7, 7]);
  expect(weeks[0]?.[0]).toBe('2026-02-01');
  expect(weeks[5]?.[6]).toBe('2026-03-14');
  expect(monthWeeks('2026-05-01')[0]).toContain('2026-04-26');
});

test.each([
  ['ArrowUp', '2026-02-25'],
  ['PageDown', '2026-04-04'],
  ['Home', '2026-03-01'],
  ['End', '2026-03-07'],
  ['Enter', null],
])('%s leads from Wednesday, 4 March 2026, to %s', (key, expected) => {
  expect(dayAfterKey('2026-03-04', key)).toBe(expected);
});
