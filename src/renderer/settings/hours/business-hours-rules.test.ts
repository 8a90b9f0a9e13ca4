import { expect, test } from 'vitest';
import { type BusinessWeek, businessWeekRows, isOpenNow, weeklyOpenTotal } from './business-hours-rules.ts';

const open = (abertura: string, fechamento: string) => ({ abertura, fechamento, fechado: false });
const closed = { ...open('18:00', '02:00'), fechado: true };
const nights = { sexta: closed, sabado: open('18:00', '02:00'), domingo: open('20:00', '01:00') };

test.each<[string, string, boolean]>([
  ['Saturday, after a closed Friday', '2026-03-07T01:00', false],
  ['Saturday, before the opening', '2026-03-07T17:59', false],
  ['Saturday, at the opening', '2026-03-07T18:00', true],
  ["Sunday, in Saturday's night", '2026-03-08T02:00', true],
  ['Sunday, after that night', '2026-03-08T02:01', false],
  ["Monday, in Sunday's night", '2026-03-09T00:30', true],
  ['a day without hours', '2026-03-10T12:00', false],
])('open now: %s', (_, moment, isOpen) => {
  expect(isOpenNow(nights, new Date(moment))).toBe(isOpen);
});

test.each<[BusinessWeek, string]>([
  [nights, '13h'],
  [{ segunda: open('08:00', '17:45') }, '9h 45min'],
  [{ segunda: open('08:00', '08:00'), terca: { abertura: '08:00' } }, '0h'],
])('the hours of a week add up', (week, total) => {
  expect(weeklyOpenTotal(week)).toBe(total);
});

test('all seven days are saved, with the usual hours for what is missing', () => {
  const rows = businessWeekRows({ domingo: { abertura: '', fechado: true } }, 'loja');
  expect(Object.keys(rows)).toHaveLength(7);
  expect(rows.segunda).toEqual({ dia_semana: 'segunda', ...open('08:00', '18:00'), empresa_id: 'loja' });
  expect(rows.domingo).toMatchObject({ dia_semana: 'domingo', abertura: '08:00', fechado: true });
});
