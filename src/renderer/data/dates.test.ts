import { expect, test } from 'vitest';
import { formatDateBR, formatDateTimeBR, nextDateForDayOfMonth, parseDateBr, parseDateValue } from './dates.ts';

const invalid = new Date(Number.NaN);

test.each([
  ['2024-03-10', new Date(2024, 2, 10)],
  ['2024-00-00', new Date(2024, 0, 1)],
  [' 10/03/2024 ', new Date(2024, 2, 10)],
  ['10/03/2024 14:30', new Date(2024, 2, 10, 14, 30)],
  ['10/03/2024 14:30:15', new Date(2024, 2, 10, 14, 30, 15)],
  ['2024-03-10T12:00:00', new Date('2024-03-10T15:00:00Z')],
  ['2024-03-10 12:00:00.123', new Date('2024-03-10T15:00:00.123Z')],
  ['2024-03-10T12:00:00z', new Date('2024-03-10T12:00:00Z')],
  ['2024-03-10 12:00:00+00:00', new Date('2024-03-10T12:00:00Z')],
  ['amanhã', invalid],
  ['', invalid],
  [null, invalid],
  [20240310, invalid],
])('%s is a time in Brazil', (value, date) => {
  expect(parseDateBr(value)).toEqual(date);
});

test.each([
  ['2024-03-10', new Date(2024, 2, 10)],
  ['2024-03-10 12:00:00', new Date(2024, 2, 10, 12)],
  ['2024-03-10T12:00:00Z', new Date('2024-03-10T12:00:00Z')],
  ['10/03/2024', null],
  [invalid, null],
  ['', null],
])('%s is a time on this device', (value, date) => {
  expect(parseDateValue(value)).toEqual(date);
});

test('days and times are shown the Brazilian way, and what is unreadable says so', () => {
  expect(formatDateTimeBR('2024-03-10T02:05:00Z')).toBe('09/03/2024, 23:05');
  expect(formatDateTimeBR('2024-03-10T02:05:07Z', { second: '2-digit' })).toBe('09/03/2024, 23:05:07');
  expect(formatDateTimeBR('amanhã')).toBe('Data invalida');
  expect(['2024-03-01', 'amanhã', ''].map(formatDateBR)).toEqual(['01/03/2024', 'Data inválida', 'Não informada']);
});

test.each([
  [31, [2024, 2, 10], [2024, 2, 29]],
  [31, [2024, 2, 29], [2024, 2, 29]],
  [5, [2024, 3, 6], [2024, 4, 5]],
  [31, [2023, 1, 31], [2023, 1, 31]],
  [30, [2023, 12, 31], [2024, 1, 30]],
  [0, [2024, 12, 2], [2025, 1, 1]],
])('day %s from %s on is %s', (dayOfMonth, start, next) => {
  const date = ([year = 0, month = 0, day]: number[]) => new Date(year, month - 1, day);
  expect(nextDateForDayOfMonth(dayOfMonth, date(start))).toEqual(date(next));
});
