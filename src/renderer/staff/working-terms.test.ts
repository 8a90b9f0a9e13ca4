import { expect, test } from 'vitest';
import { normalizeHoraHHMM } from './horario-trabalho-record.ts';
import { nthWeekdayOfMonth } from './nth-weekday-of-month.ts';
import { passwordStrength } from './password-strength.ts';

test.each([
  [2025, 0, 1, 1, 6],
  [2025, 0, 1, 5, 27],
  [2024, 1, 4, 5, 29],
])('in %i, month %i, weekday %i comes for time %i on day %i', (year, month, weekday, n, day) => {
  expect(nthWeekdayOfMonth(year, month, weekday, n)).toEqual(new Date(year, month, day));
});

test.each([
  ['8:5', '08:05'],
  ['08:00:00', '08:00'],
  ['0800', ''],
  [null, ''],
])('the time %s reads "%s"', (time, text) => {
  expect(normalizeHoraHHMM(time)).toBe(text);
});

test.each([
  ['', 0, 'Vazia'],
  ['abc', 0, 'Muito fraca'],
  ['abcdefgh', 1, 'Fraca'],
  ['Abcdefgh', 2, 'Ok'],
  ['Abcdefg1', 3, 'Boa'],
  ['Abcdef1!', 4, 'Forte'],
])('the password "%s" scores %i, %s', (password, score, label) => {
  expect(passwordStrength(password)).toEqual({ score, label });
});
