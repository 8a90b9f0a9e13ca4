import { expect, test } from 'vitest';
import { rentsAtCheckIn, rentsOfNewStart } from './reservation-form.ts';

test.each([
  ['2026-12-28', 1],
  ['2026-11-29', 1],
  ['2026-11-28', 2],
  ['2026-08-31', 4],
  ['', 1],
])('a monthly rental that began on "%s" owes %i rents on 28/12', (entrada, rents) => {
  expect(rentsAtCheckIn(entrada, '2026-12-28')).toBe(rents);
});

test('an earlier start adds rents only while the first is the only one', () => {
  expect(rentsOfNewStart('2026-12-03', '2026-08-15', '2026-12-28')).toBe(4);
  expect(rentsOfNewStart('2026-12-03', '2026-12-01', '2026-12-28')).toBe(0);
  expect(rentsOfNewStart('2026-11-03', '2026-08-15', '2026-12-28')).toBe(0);
});
