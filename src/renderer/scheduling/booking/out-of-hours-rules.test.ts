/*
 * Checks which warnings a booking gets when its times lie outside the shop's or the member's
 * hours. Small builders fill a whole week, so a case names just the days that differ. The table
 * then combines such weeks with bookings and compares the complete list of texts, including their
 * order.
 */
import { expect, test } from 'vitest';
import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import {
  DIAS_SEMANA_TRABALHO,
  emptyHorarioTrabalho,
  type HorarioTrabalho,
} from '../../staff/horario-trabalho-record.ts';
import type { AgendamentoHorario } from '../agendamento-record.ts';
import { outOfHoursTexts } from './out-of-hours-rules.ts';

/**
 * Open from 09:00 to 18:00 on each day unless `except` overrides it; a day without an entry
 * spreads `undefined`, which adds nothing.
 */
const shop = (except: Record<string, Partial<HorarioFuncionamento>>): HorarioFuncionamento[] =>
  DIAS_SEMANA_TRABALHO.map(({ key }) => {
    return { dia_semana: key, abertura: '09:00', fechamento: '18:00', fechado: false, ...except[key] };
  });
/**
 * A day without hours keeps what `emptyHorarioTrabalho` gives, which the cases below treat as a
 * day off.
 */
const member = (hours: Record<string, [entrada: string, saida: string]>): HorarioTrabalho[] =>
  DIAS_SEMANA_TRABALHO.map(({ key }) => {
    const [entrada, saida] = hours[key] ?? [];
    return { ...emptyHorarioTrabalho(key), ...(entrada && saida && { ativo: true, entrada, saida }) };
  });

const at = (data_agendamento: string, hora_agendamento_inicio: string, hora_agendamento_fim: string) => {
  return { data_agendamento, hora_agendamento_inicio, hora_agendamento_fim };
};

const week = shop({ sabado: { fechamento: '14:00' }, domingo: { fechado: true } });
/**
 * Saturday closes at 02:00, before it opens, so its hours run into Sunday, a closed day. The
 * seconds check that stored times of that form are read as well.
 */
const nights = shop({ sabado: { abertura: '18:00:00', fechamento: '02:00:00' }, domingo: { fechado: true } });
/**
 * With the whole week closed, the shop counts as having no hours stored, so no warning is
 * expected.
 */
const closed = shop(Object.fromEntries(DIAS_SEMANA_TRABALHO.map(({ key }) => [key, { fechado: true }])));
const livia = member({ quarta: ['09:00', '18:00'], sabado: ['10:00', '18:00'] });

// The 13th of January 2027 is a Wednesday.
test.each<[string, HorarioFuncionamento[], HorarioTrabalho[], AgendamentoHorario[], string[]]>([
  ['within the hours', week, livia, [at('2027-01-13', '17:30', '18:00'), at('2027-01-16', '13:30', '14:00')], []],
  [
    'each date for its weightiest reason',
    week,
    livia,
    [
      at('2027-01-11', '20:00', '20:30'),
      at('2027-01-17', '08:00', '08:30'),
      at('2027-01-16', '13:45', '14:15'),
      at('2027-01-24', '10:00', '10:30'),
    ],
    [
      'Lívia não trabalha em 11/01/2027.',
      'A empresa não abre em 17/01/2027, 24/01/2027.',
      'Fora do horário em 16/01/2027: a empresa abre das 09:00 às 14:00.',
    ],
  ],
  [
    'before the member comes',
    week,
    livia,
    [at('2027-01-16', '09:30', '10:00')],
    ['Fora do horário em 16/01/2027: Lívia trabalha das 10:00 às 18:00.'],
  ],
  [
    'in a night that began on the day before',
    nights,
    [],
    [at('2027-01-16', '23:00', '23:59'), at('2027-01-17', '01:00', '02:00')],
    [],
  ],
  [
    'before a night',
    nights,
    [],
    [at('2027-01-16', '10:00', '10:30')],
    ['Fora do horário em 16/01/2027: a empresa abre das 18:00 às 02:00.'],
  ],
  ['without any hours', [], [], [at('2027-01-17', '03:00', '03:30')], []],
  ['with nothing but days off', closed, member({}), [at('2027-01-17', '03:00', '03:30')], []],
  ['while a time is empty', week, livia, [at('2027-01-17', '', '10:30'), at('2027-01-17', '10:00', '')], []],
])('who books %s is told of it', (_case, horariosFuncionamento, horariosTrabalho, times, texts) => {
  // The member has two names, but the texts use just the first. `toEqual` also checks the order of
  // the reasons, which follows the first booking with each: Monday the 11th comes before the
  // Sundays.
  expect(outOfHoursTexts({ nome: 'Lívia Prado' }, times, { horariosFuncionamento, horariosTrabalho })).toEqual(texts);
});
