import { expect, test } from 'vitest';
import { salaryDueDay } from './salary-due-day.ts';

const salary = (vencimento: string, colaborador_id = 'ana') =>
  ({ vencimento, colaborador_id, tipo_conta: 'salario_colaborador' }) as const;

test.each([
  ['two days late', '2026-04-07', 5, [], '2026-04-05'],
  ['two days late, but the month is paid', '2026-04-07', 5, [salary('2026-04-06')], '2026-05-05'],
  ['two days late, while others have theirs', '2026-04-07', 5, [salary('2026-04-05', 'rui')], '2026-04-05'],
  ['ten days late', '2026-04-15', 5, [salary('2026-03-05')], '2026-04-05'],
  ['later than that', '2026-04-16', 5, [], '2026-05-05'],
  ['late into the next month', '2026-03-03', 31, [salary('2026-03-31')], '2026-02-28'],
  ['on the pay day', '2026-04-05', 5, [salary('2026-04-01')], '2026-04-05'],
  ['before it', '2026-04-03', 5, [], '2026-04-05'],
  ['while the bills are unknown', '2026-04-07', 5, undefined, '2026-05-05'],
])('a salary that is entered %s', (_, today, payDay, bills, due) => {
  expect(salaryDueDay({ id: 'ana', payDays: [payDay] }, bills, today)).toBe(due);
});

test.each([
  ['for the second half', '2026-12-28', [salary('2026-12-05')], '2026-12-28'],
  ['for a first half that is late', '2026-12-14', [], '2026-12-05'],
  ['later than that', '2026-12-16', [], '2026-12-28'],
  ['late into the next month', '2027-01-03', [salary('2026-12-07')], '2026-12-28'],
  ['when both halves are paid', '2026-12-29', [salary('2026-12-05'), salary('2026-12-05')], '2027-01-05'],
  ['ahead', '2026-12-29', ['2026-12-05', '2026-12-28', '2027-01-05'].map((day) => salary(day)), '2027-01-28'],
  ['while the bills are unknown', '2026-12-20', undefined, '2026-12-28'],
])('a half of a salary that is entered %s', (_, today, bills, due) => {
  expect(salaryDueDay({ id: 'ana', payDays: [28, 5] }, bills, today)).toBe(due);
});
