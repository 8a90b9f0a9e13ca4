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

test.each([
  ['the first moves along', '2026-12-03', '2026-08-15', 4],
  ['the first moves along', '2026-12-03', '2026-12-01', 0],
  ['December has its own', '2026-11-03', '2026-08-15', 0],
  ['December is due earlier', '2026-10-30', '2026-10-15', 1],
  ['December is still to come', '2026-10-29', '2026-10-30', 0],
  ['November is paid', '2026-11-30', '2026-12-05', 1, true],
])('rents of a new start on 28/12: %s', (_, before, entrada, rents, isPaid = false) => {
  expect(rentsOfNewStart(before, entrada, '2026-12-28', isPaid)).toBe(rents);
});
