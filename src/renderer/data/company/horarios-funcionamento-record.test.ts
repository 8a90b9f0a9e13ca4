/*
 * Checks that a day comes out the same under each of three sets of names. An old name left in the
 * result, such as `horario_inicio` with its time, would fail the comparison.
 */
import { expect, test } from 'vitest';
import { normalizeHorarioFuncionamento } from './horarios-funcionamento-record.ts';

const monday = { dia_semana: 'segunda', fechado: false } as const;

test.each([
  [{ abertura: '09:00', fechamento: '17:00', intervalo_minutos: 20 }],
  [{ horario_inicio: '09:00', horario_termino: '17:00', intervalo: 20 }],
  [{ abertura_hora: '09:00', fechamento_hora: '17:00', configuracoes: { intervalo_minutos: 20 } }],
])('the hours of a day: %j', (answer) => {
  const day = { ...monday, abertura: '09:00', fechamento: '17:00', intervalo_minutos: 20 };
  expect(normalizeHorarioFuncionamento({ ...monday, ...answer })).toEqual(day);
});
