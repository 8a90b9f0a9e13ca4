/*
 * Checks where a night ends: 03:59 on the next date still belongs to January 5, 04:00 no longer
 * does.
 */
import { expect, test } from 'vitest';
import { formatNightTime } from './day-month-time.ts';

// On this device, an hour behind Brasília's.
test.each([
  ['2026-01-05T11:28', '11:28'],
  ['2026-01-06T03:59', '03:59'],
  ['2026-01-06T04:00', '06/01 04:00'],
  ['2026-01-04T11:28', '04/01 11:28'],
  [null, ''],
])('on the night of January 5, %s is %s', (time, text) => {
  expect(formatNightTime(time, '2026-01-05')).toBe(text);
});
