/*
 * Pins the exact warning sentences for absences, holidays and passed days. The small builders
 * below give one member of staff, a half-hour appointment and an absence on the same day, so each
 * case states only what differs. Today is passed in as a string, which keeps the results
 * independent of the clock.
 */
import { expect, test } from 'vitest';
import type { AusenciaColaborador } from '../ausencia-record.ts';
import { daysOffTexts, passedDayText } from './days-off-rules.ts';

const breno = { id: 'b', nome: 'Breno Valadares' };
const at = (data_agendamento: string, hora_agendamento_inicio = '14:00', hora_agendamento_fim = '14:30') => {
  return { data_agendamento, hora_agendamento_inicio, hora_agendamento_fim };
};
/**
 * Unless told otherwise, a whole-day absence of Breno on the day that most cases book.
 */
const away = (fields: Partial<AusenciaColaborador>): AusenciaColaborador => {
  return { id: '1', tipo: 'falta', colaborador_id: 'b', motivo: null, data: '2026-03-10', ...fields };
};
/**
 * Ends within the default 14:00 to 14:30 appointment, so they overlap by 15 minutes; one from
 * 14:15 merely touches it.
 */
const clinic = away({ tipo: 'temporaria', horario_inicio: '13:00', horario_termino: '14:15', motivo: 'consulta' });
/**
 * Of the series, 3 March lies before this span and 18 March just after it, so only the middle date
 * is told.
 */
const holidays = away({ tipo: 'ferias', data_inicio: '2026-03-08', data_termino: '2026-03-17' });

test.each([
  ['all day', [away({ motivo: 'doente' })], [at('2026-03-10')], ['Breno está ausente neste dia. Motivo: doente.']],
  ['another day', [away({})], [at('2026-03-11')], []],
  ['somebody else', [away({ colaborador_id: 'c' })], [at('2026-03-10')], []],
  ['for hours', [clinic], [at('2026-03-10')], ['Breno está ausente neste dia. Das 13:00 às 14:15. Motivo: consulta.']],
  ['back by then', [clinic], [at('2026-03-10', '14:15', '14:45')], []],
  [
    'on a later date of the series',
    [holidays],
    [at('2026-03-03'), at('2026-03-10'), at('2026-03-18')],
    ['Breno está ausente em 10/03/2026. Motivo: férias.'],
  ],
])('who is away %s', (_case, ausencias, times, texts) => {
  expect(daysOffTexts(breno, times, { ausencias, feriados: [] })).toEqual(texts);
});

test('a holiday is told by its name', () => {
  // The time after the day must be ignored for this to match 2026-03-10.
  const feriados = [{ id: '1', descricao: 'Aniversário da cidade', data: '2026-03-10T00:00:00.000Z' }];
  expect(daysOffTexts(breno, [at('2026-03-10')], { ausencias: [], feriados })).toEqual([
    'É feriado neste dia: Aniversário da cidade.',
  ]);
});

test.each([
  [['2026-12-28'], null],
  [['2026-01-05'], 'O dia 05/01/2026 já passou.'],
  [['2026-12-20', '2026-12-27', '2027-01-03'], '2 das datas já passaram, a primeira em 20/12/2026.'],
])('days that have passed are told: %s', (days, text) => {
  const times = days.map((day) => at(day));
  // Today itself hasn't passed, and 2027-01-03 sorts after it, so the last case counts two of its
  // three dates.
  expect(passedDayText(times, '2026-12-28')).toBe(text);
});
