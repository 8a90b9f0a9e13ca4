import { expect, test } from 'vitest';
import { type InstallmentPlan, installmentsOf, isPlanComplete, noInstallments } from './installments.ts';

const inThree: InstallmentPlan = { ...noInstallments, dueDate: '2125-01-31', inInstallments: true, count: 3 };

test.each<[string, number, Partial<InstallmentPlan>, number[], boolean]>([
  ['the last takes the rest', 10000, {}, [3333, 3333, 3334], true],
  ['of a few centavos too', 10, {}, [3, 3, 4], true],
  ['a typed value moves no other', 10000, { typedValues: { 0: '50,00' } }, [5000, 3333, 3334], false],
  ['balanced by hand', 10000, { typedValues: { 0: '50', 1: '16,66' } }, [5000, 1666, 3334], true],
  ['a typed thousand', 300000, { typedValues: { 0: '1.000' } }, [100000, 100000, 100000], true],
  ['an emptied value is automatic again', 10000, { typedValues: { 0: '' } }, [3333, 3333, 3334], true],
  ['a value beyond the count is ignored', 10000, { typedValues: { 3: '1,00' } }, [3333, 3333, 3334], true],
  ['paid at once', 10000, { inInstallments: false, typedValues: { 0: '1,00' } }, [10000], true],
  ['without a due date', 9000, { dueDate: '' }, [3000, 3000, 3000], false],
  ['due in the past', 9000, { typedDates: { 1: '2020-01-31' } }, [3000, 3000, 3000], false],
])('values: %s', (_, centavos, changes, values, isComplete) => {
  const plan = { ...inThree, ...changes };
  expect(installmentsOf(plan, centavos).map(({ valor_centavos }) => valor_centavos)).toEqual(values);
  expect(isPlanComplete(plan, centavos)).toBe(isComplete);
});

test.each<[string, Partial<InstallmentPlan>, string[]]>([
  ['thirty days apart, not a month', {}, ['2125-01-31', '2125-03-02', '2125-04-01']],
  ['a typed date moves no other', { typedDates: { 1: '2125-02-10' } }, ['2125-01-31', '2125-02-10', '2125-04-01']],
  ['none without the first', { dueDate: '', typedDates: { 1: '2125-02-10' } }, ['', '', '']],
  ['while the year is being typed', { dueDate: '0002-12-15' }, ['0002-12-15', '0003-01-14', '0003-02-13']],
])('due dates: %s', (_, changes, dates) => {
  const installments = installmentsOf({ ...inThree, ...changes }, 10000);
  expect(installments.map(({ prazo_pagamento }) => prazo_pagamento)).toEqual(dates);
});
