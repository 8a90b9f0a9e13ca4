import { expect, test } from 'vitest';
import {
  type Colaborador,
  emptyParcelaSalario,
  type PagamentoPeriodicidade,
  type ParcelaSalario,
} from '../../colaborador-record.ts';
import { salaryDueDates } from './salary-due-dates.ts';
import { salaryScheduleOf, withInstalment, withPeriodicity, withWeek } from './salary-schedule.ts';
import { matchInstalments } from './save-instalments.ts';

const member = { id: '1', nome: 'Davi', email: '', url_imagem_perfil: '' } satisfies Colaborador;

function instalment(ordem: number, fields: Partial<ParcelaSalario> = {}): ParcelaSalario {
  return { ...emptyParcelaSalario(ordem), ...fields };
}

const week = (number: number, fields: Partial<ParcelaSalario> = {}) =>
  instalment(number, { semana_no_mes: number, dia_da_semana: 1, ...fields });

test('a salary from before instalments were kept becomes one', () => {
  const { parcelas } = salaryScheduleOf({ ...member, salario: 9.99, dia_pagamento_salario: 5 }, []);
  expect(parcelas).toEqual([instalment(1, { dia_pagamento: 5, valor_centavos: 999 })]);
  expect(salaryScheduleOf({ ...member, pagamento_periodicidade: 'semanal' }, []).parcelas).toEqual([]);
});

test('from weeks 2 and 4 to two halves to a month, each stored instalment is changed or deleted once', () => {
  const stored = [week(2, { id: 'a', valor_centavos: 100 }), week(4, { id: 'b', valor_centavos: 200 })];
  const halves = withPeriodicity({ periodicidade: 'semanal', parcelas: stored }, 'quinzenal');
  expect(halves.parcelas).toEqual([
    instalment(1, { id: 'a', valor_centavos: 100 }),
    instalment(2, { id: 'b', valor_centavos: 200 }),
  ]);
  expect(matchInstalments(halves.parcelas, stored).left).toEqual([]);

  const month = withPeriodicity(halves, 'mensal');
  expect(matchInstalments(month.parcelas, stored)).toEqual({ matched: [[halves.parcelas[0], 'a']], left: ['b'] });
});

test('week 2 alone becomes the first half, and the second one is new', () => {
  const stored = [week(2, { id: 'a' })];
  const { parcelas } = withPeriodicity({ periodicidade: 'semanal', parcelas: stored }, 'quinzenal');
  const { matched, left } = matchInstalments(parcelas, stored);
  expect(matched.map(([{ ordem }, id]) => [ordem, id])).toEqual([
    [1, 'a'],
    [2, undefined],
  ]);
  expect(left).toEqual([]);
});

test('a week ticked again takes its stored instalment back', () => {
  const stored = [week(2, { id: 'a' }), week(3, { id: 'b' })];
  const edited = withWeek(withWeek(stored, 2, false), 2, true);
  expect(matchInstalments(edited, stored)).toMatchObject({
    matched: [
      [stored[1], 'b'],
      [{ ordem: 2 }, 'a'],
    ],
    left: [],
  });
});

test('the second half can be entered first', () => {
  expect(withInstalment([], 1, { dia_pagamento: 20 })).toEqual([instalment(1), instalment(2, { dia_pagamento: 20 })]);
});

test.each<[PagamentoPeriodicidade, ParcelaSalario[], [string, number, number | null][]]>([
  ['mensal', [instalment(1, { dia_pagamento: 31, valor_centavos: 999 })], [['Mensal', 30, 999]]],
  [
    'quinzenal',
    [instalment(1, { dia_pagamento: 20 }), instalment(2, { dia_pagamento: 5, valor_centavos: 100 })],
    [
      ['Parcela 2', 5, 100],
      ['Parcela 1', 20, null],
    ],
  ],
  ['semanal', [week(5, { valor_centavos: 100 })], [['Semana 5 - Seg', 24, 100]]],
  // Ticked first, the fifth week still gives way to the fourth.
  [
    'semanal',
    [week(5, { valor_centavos: 100 }), week(4, { valor_centavos: 200 }), week(3)],
    [
      ['Semana 3 - Seg', 17, null],
      ['Semana 4 - Seg', 24, 200],
    ],
  ],
  [
    'diario',
    [instalment(1, { valor_centavos: 15_000 })],
    [
      ['Diário', 1, 15_000],
      ['Estimativa mensal (~22 dias)', 22, 330_000],
    ],
  ],
  ['mensal', [instalment(1)], []],
])('a salary paid "%s" falls due in the next month', (periodicidade, parcelas, expected) => {
  // The next month is November 2025, with 30 days and four Mondays.
  const dueDates = salaryDueDates({ periodicidade, parcelas }, new Date(2025, 9, 31));
  expect(dueDates.map(({ label, date, centavos }) => [label, date.getDate(), centavos])).toEqual(expected);
  expect(dueDates.every(({ date }) => date.getMonth() === 10)).toBe(true);
});

test('after December comes the January of another year', () => {
  const [due] = salaryDueDates({ periodicidade: 'semanal', parcelas: [week(1)] }, new Date(2026, 11, 26));
  expect(due?.date).toEqual(new Date(2027, 0, 4));
});
