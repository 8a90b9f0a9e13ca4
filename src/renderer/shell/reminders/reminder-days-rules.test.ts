import { expect, test } from 'vitest';
import { localDay } from '../../data/days.ts';
import type { Reminder } from './lembretes-record.ts';
import { reminderMonthDays, reminderOccursOn } from './reminder-days-rules.ts';

/**
 * Starts on a 31st, so that the monthly case meets months without that day. `repeticao` is left
 * for each test to add.
 */
const reminder = { id: '1', nome: 'Pagar fornecedor', todo_dia: false, data_inicio: '2024-01-31' };

// Each row holds a name, the fields laid over `reminder` and the expected days as mm-dd.
test.each<[string, Partial<Reminder>, string]>([
  ['once, whatever its end', { repeticao: 'nunca', data_fim: '2024-03-31' }, '01-31'],
  ['never when it ends before it starts', { repeticao: 'diario', data_fim: '2024-01-30' }, ''],
  [
    'every day until the repetition ends',
    { repeticao: 'diario', data_fim_repeticao: '2024-02-02' },
    '01-31 02-01 02-02',
  ],
  ['weekly within its window', { repeticao: 'semanal', data_fim: '2024-02-14T00:00:00.000Z' }, '01-31 02-07 02-14'],
  ['every second week', { repeticao: 'quinzenal', data_inicio: '2024-03-01' }, '03-01 03-15 03-29 04-12 04-26'],
  ['monthly, only where the month has that day', { repeticao: 'mensal' }, '01-31 03-31'],
  ['yearly', { repeticao: 'anual', data_inicio: '2020-02-29T12:00:00Z' }, '02-29'],
  ['on no day without a start', { repeticao: 'diario', data_inicio: '' }, ''],
])('a reminder shows %s', (_, fields, days) => {
  // January to April 2024, a leap year. `fields` comes last, so that a row's repetition wins over
  // 'nunca'.
  const shown = [0, 1, 2, 3]
    .flatMap((month) => reminderMonthDays(2024, month))
    .filter((day) => reminderOccursOn({ ...reminder, repeticao: 'nunca', ...fields }, day));
  // Cuts off the year and its hyphen: 2024-01-31 becomes 01-31. No days at all give an empty text.
  expect(shown.map((day) => localDay(day).slice(5)).join(' ')).toBe(days);
});

test('a reminder for every day also shows before its start', () => {
  const everyDay = { ...reminder, todo_dia: true, repeticao: 'nunca' } as const;
  // All 28 days of February 2023, nearly a year before the start.
  expect(reminderMonthDays(2023, 1).filter((day) => reminderOccursOn(everyDay, day))).toHaveLength(28);
});
