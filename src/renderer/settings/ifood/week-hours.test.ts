import { expect, test } from 'vitest';
import type { TurnoIfood } from './loja-ifood-record.ts';
import { fromIfoodShifts, hoursProblem, onTheClock, toIfoodShifts } from './week-hours.ts';

const shifts: TurnoIfood[] = [
  { dayOfWeek: 'MONDAY', start: '10:00:00', duration: 120 },
  { dayOfWeek: 'MONDAY', start: '18:00:00', duration: 240 },
  { dayOfWeek: 'FRIDAY', start: '20:00:00', duration: 360 },
];

test('a week that is read and saved stays as it was, also past midnight', () => {
  const week = fromIfoodShifts(shifts);
  expect(week.MONDAY.periodos).toEqual([
    { start: '10:00', end: '12:00' },
    { start: '18:00', end: '22:00' },
  ]);
  expect(week.TUESDAY).toEqual({ ativo: false, periodos: [{ start: '08:00', end: '22:00' }] });
  expect(week.FRIDAY.periodos.map(onTheClock)).toEqual([{ start: '20:00', end: '02:00' }]);
  expect(hoursProblem(week)).toBeNull();
  expect(toIfoodShifts(week)).toEqual(shifts);
});

test('a period that ends before it starts goes on into the next day', () => {
  const friday = { ativo: true, periodos: [{ start: '21:00', end: '02:00' }] };
  const week = { ...fromIfoodShifts([]), FRIDAY: friday };
  expect(hoursProblem(week)).toBeNull();
  expect(toIfoodShifts(week)).toEqual([{ dayOfWeek: 'FRIDAY', start: '21:00:00', duration: 300 }]);
});

test.each([
  ['10:00', '10:00'],
  ['', '12:00'],
  ['10:00', ''],
])('a period from "%s" to "%s" stops the save, unless its day is closed', (start, end) => {
  const withSaturday = (ativo: boolean) => ({
    ...fromIfoodShifts(shifts),
    SATURDAY: { ativo, periodos: [{ start, end }] },
  });
  expect(toIfoodShifts(withSaturday(true))).toEqual(shifts);
  expect(hoursProblem(withSaturday(true))).toContain('Corrija os horários de Sábado:');
  expect(hoursProblem(withSaturday(false))).toBeNull();
});
