/*
 * Checks the monthly due state around both ends of the warning, late in the day.
 */
import { expect, test } from 'vitest';
import { monthlyDueState } from './monthly-due-state.ts';

// Day 31 counts as 28 in February 2026, so on the 23rd 5 days are left.
test.each([
  ['2024-01-10T14:00', '2026-03-04', null],
  ['2024-01-10T14:00', '2026-03-05', 'vencendo'],
  ['2024-01-10T14:00', '2026-03-10', 'vencendo'],
  ['2024-01-10T14:00', '2026-03-11', 'vencido'],
  ['2024-01-10T14:00', '2026-04-01', null],
  ['2024-01-31T14:00', '2026-02-23', 'vencendo'],
  ['amanhã', '2026-03-10', null],
])('a room taken on %s is, on %s, %s', (checkin, today, state) => {
  expect(monthlyDueState(checkin, new Date(`${today}T23:30`))).toBe(state);
});
