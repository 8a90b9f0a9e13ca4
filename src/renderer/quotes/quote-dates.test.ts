/*
 * Holds the formatting of stored times and days to the same result whatever zone they are written
 * with, and wherever the tests run.
 */
import { expect, test } from 'vitest';
import { formatDateBR } from '../data/dates.ts';
import { calendarDay, formatCriadoEm } from './quote-dates.ts';

test('a time without a zone is the same as with its zone', () => {
  const shown = formatCriadoEm('2024-03-10T23:30:00.000Z');
  // 23:30 UTC is still the 10th at -03:00 but the 11th in zones ahead of UTC, so both days pass.
  expect(shown).toMatch(/^1[01]\/03\/2024 \d\d:30$/);
  // Read as -03:00, 20:30 is the same moment as 23:30 UTC.
  expect(formatCriadoEm('2024-03-10 20:30:00.123')).toBe(shown);
  expect(formatCriadoEm('2024-03-10T20:30:00-03:00')).toBe(shown);
  expect(formatCriadoEm(null)).toBe('');
});

test.each(['2024-03-10', '2024-03-10T00:00:00.000Z', '2024-03-10T23:59:59-03:00'])('%s is the tenth', (day) => {
  expect(formatDateBR(calendarDay(day))).toBe('10/03/2024');
});
