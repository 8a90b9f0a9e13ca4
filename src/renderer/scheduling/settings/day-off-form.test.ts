/*
 * Checks the pure rules of the day-off form: which body each absence type sends, which message
 * comes first when a field is empty, and how a stored day is written. The absence cases start from
 * one filled form and change only what they are about.
 */
import { expect, test } from 'vitest';
import { type AbsenceFormValues, checkAbsence, dayOffText, NEW_ABSENCE } from './day-off-form.ts';

/**
 * Fields of all three types are filled at once, so one that slips into the body of another type
 * makes `toEqual` fail.
 */
const typed: AbsenceFormValues = {
  ...NEW_ABSENCE,
  colaborador_id: '7',
  data: '2026-05-10',
  horario_inicio: '12:00',
  horario_termino: '13:00',
  data_inicio: '2026-06-01',
  data_termino: '2026-06-20',
};
/**
 * `motivo` is '' in the form and has to arrive as null.
 */
const shared = { colaborador_id: '7', motivo: null };

test.each([
  ['temporaria', { data: '2026-05-10', horario_inicio: '12:00', horario_termino: '13:00' }],
  ['falta', { data: '2026-05-10' }],
  ['ferias', { data: '2026-06-01', data_inicio: '2026-06-01', data_termino: '2026-06-20' }],
] as const)('an absence "%s" is sent with its own fields alone', (tipo, fields) => {
  const { body, errors } = checkAbsence({ ...typed, tipo });
  expect(body).toEqual({ ...shared, tipo, ...fields });
  expect(Object.values(errors).filter(Boolean)).toEqual([]);
});

test.each([
  [{ colaborador_id: '', data: '' }, 'Selecione um colaborador'],
  [{ horario_termino: '' }, 'Preencha todos os campos obrigatórios'],
  [{ tipo: 'falta', data: '' }, 'Preencha a data'],
  [{ tipo: 'ferias', data_termino: '' }, 'Preencha as datas de início e término'],
] as const)('an absence with %j is refused', (changes, message) => {
  // With several fields empty, the first message in key order counts: `colaborador_id` comes
  // before `data`.
  expect(Object.values(checkAbsence({ ...typed, ...changes }).errors).find(Boolean)).toBe(message);
});

test('a day with midnight in another zone stays that day', () => {
  // West of Greenwich, a conversion to local time would give 09/05/2026.
  expect(dayOffText('2026-05-10T00:00:00.000Z')).toBe('10/05/2026');
});
