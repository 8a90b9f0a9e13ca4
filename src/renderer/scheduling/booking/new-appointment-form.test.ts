/*
 * Pins down the rules behind booking: proposed times, ends, overlaps, series, and the status or
 * end that a moved or walk-in appointment gets. Most cases are tables of input and expected result
 * for pure functions. Where the current time matters it is passed in as a `Date`, except for
 * `newAppointmentForm`, which reads the clock itself and needs fake timers.
 */
import { describe, expect, test, vi } from 'vitest';
import type { Agendamento } from '../agendamento-record.ts';
import {
  addMinutesToTime,
  conflictsWith,
  endAtNewTime,
  keepsOthersOut,
  nextHalfHourTime,
  statusAtNewTime,
  usualEnd,
} from './appointment-time-rules.ts';
import { bookingProblem, checkNewAppointment, newAppointmentForm, withChanges } from './new-appointment-form.ts';
import { buildRecurrenceOccurrences, occurrenceCount, unbookedText } from './recurrence-rules.ts';
import { walkInComanda } from './walk-in-comanda-rules.ts';

/**
 * The cast to `never` lets this partial service stand wherever a full one is expected.
 */
const servico = (tempo_estimado_minutos: number) => ({ id: 's', nome: 'Corte', tempo_estimado_minutos }) as never;
/**
 * Shared by several tests, which is possible because `withChanges` returns a copy. Without a
 * service it lasts 30 minutes, from 09:00 to 09:30.
 */
const form = newAppointmentForm({ data: '2026-03-10', hora: '09:00' });

test.each([
  ['14:00', '14:30'],
  ['14:10', '14:30'],
  ['23:30', '00:00'],
])('at %s the next half hour is %s', (now, next) => {
  // The 40 seconds show that a time just past the half hour moves on: 14:00:40 gives 14:30, not
  // 14:00.
  expect(nextHalfHourTime(new Date(`2026-03-10T${now}:40`))).toBe(next);
});

test('late in the evening the next free time is tomorrow’s first', () => {
  vi.useFakeTimers({ now: new Date('2026-03-10T23:40') });
  // The proposed day is today and the next half hour is 00:00, so the day moves on by one. The
  // 12th isn't today and stays as asked.
  expect(newAppointmentForm({ data: '2026-03-10' })).toMatchObject({ data: '2026-03-11', inicio: '00:00' });
  expect(newAppointmentForm({ data: '2026-03-12' })).toMatchObject({ data: '2026-03-12' });
  vi.useRealTimers();
});

// Without a duration the service counts as 30 minutes. From 23:40, 45 minutes would run past
// midnight, so the end stops at 23:59.
test.each([
  ['09:00', 45, '09:45'],
  ['09:00', null, '09:30'],
  ['23:40', 45, '23:59'],
])('from %s a service of %s minutes usually lasts until %s', (start, tempo_estimado_minutos, end) => {
  expect(usualEnd(start, { tempo_estimado_minutos })).toBe(end);
});

// An end equal to the stored one counts as untouched, so the two hours from 15:30 are kept and
// give 19:30. A stored length of zero or without an end falls back on the service's 45 minutes,
// and a differing end such as 17:40 stays as typed.
test.each([
  ['15:30', '17:30', '17:30', '19:30'],
  ['17:30', '17:30', '17:30', '18:15'],
  ['15:30', null, '', '18:15'],
  ['15:30', '17:30', '17:40', '17:40'],
])('from %s to %s, moved to 17:30 with the end "%s", an appointment lasts until %s', (start, end, typedEnd, newEnd) => {
  const stored = { hora_agendamento_inicio: start, hora_agendamento_fim: end, servico: servico(45) };
  const typed = { data_agendamento: '2026-03-10', hora_agendamento_inicio: '17:30', hora_agendamento_fim: typedEnd };
  expect(endAtNewTime(typed, stored)).toBe(newEnd);
});

describe('the end', () => {
  test('follows the start and the service until it is typed', () => {
    const chosen = withChanges(form, { servico: servico(45) });
    expect([form.fim, chosen.fim, withChanges(chosen, { inicio: '10:00' }).fim]).toEqual(['09:30', '09:45', '10:45']);
    // The end stays put because `isEndFixed` comes with it; `fim` alone would be overwritten at
    // the next change of start or service.
    const typed = withChanges(chosen, { fim: '11:00', isEndFixed: true });
    expect(withChanges(typed, { inicio: '10:00', servico: servico(20) }).fim).toBe('11:00');
  });

  test('lies on the clock after midnight, which is no valid end', () => {
    expect(addMinutesToTime('23:30', 60)).toBe('00:30');
    // The form's end isn't capped at 23:59. It becomes 00:30, which lies before 23:30, and the
    // order of the times is checked before missing fields, so the empty customer doesn't hide this
    // problem.
    const late = withChanges(form, { inicio: '23:30', servico: servico(60) });
    expect(bookingProblem(checkNewAppointment(late).body, [])?.title).toBe('Horário inválido');
  });
});

// 'quinzenal' steps by 15 days, not 14. 'mensal' falls back to a short month's last day but
// returns to the 31st afterwards, so a step doesn't start from the shortened date. 'nenhuma'
// ignores the count.
test.each([
  ['quinzenal', 3, '2024-05-10', ['2024-05-10', '2024-05-25', '2024-06-09']],
  ['mensal', 4, '2024-01-31', ['2024-01-31', '2024-02-29', '2024-03-31', '2024-04-30']],
  ['nenhuma', 9, '2024-01-31', ['2024-01-31']],
] as const)('a series "%s" of %i', (kind, count, day, days) => {
  const series = buildRecurrenceOccurrences(kind, count, day, '09:00', '09:30');
  expect(series.map(({ data_agendamento }) => data_agendamento)).toEqual(days);
});

test('the dates that a series couldn’t book are named with their reason', () => {
  const taken = 'Este horário já está ocupado.';
  const at = (data_agendamento: string, mensagem = taken) => ({ data_agendamento, mensagem });
  // Dates with the same message are gathered even when another reason lies between them, and the
  // reasons keep the order in which they first appear.
  expect(unbookedText([at('2026-03-10'), at('2026-03-17', 'Outro motivo.'), at('2026-03-24')])).toBe(
    `10/03/2026, 24/03/2026: ${taken} 17/03/2026: Outro motivo.`,
  );
});

test('later dates of a series keep their times when the first one moves', () => {
  const series = withChanges(withChanges(form, { recorrencia: 'semanal' }), { quantidade: '3' });
  const [first, second, third] = series.ocorrencias;
  if (!first || !second || !third) throw new Error('A series of three was expected.');
  // Handing over `ocorrencias` keeps `withChanges` from rebuilding the list, so the typed 15:00
  // survives.
  const adjusted = withChanges(series, {
    ocorrencias: [first, { ...second, hora_agendamento_inicio: '15:00', hora_agendamento_fim: '16:00' }, third],
  });
  // Here the list is rebuilt: the first entry takes the new 10:00, while the later ones move by a
  // day and keep their times, even the third's 09:00 that nobody typed.
  const moved = withChanges(adjusted, { inicio: '10:00', data: '2026-03-11' });
  expect(moved.ocorrencias.map((one) => `${one.data_agendamento} ${one.hora_agendamento_inicio}`)).toEqual([
    '2026-03-11 10:00',
    '2026-03-18 15:00',
    '2026-03-25 09:00',
  ]);
  expect(checkNewAppointment(moved).body.recorrencia).toMatchObject({ tipo: 'semanal', quantidade: 3 });
});

// The count is held between 2 and 36, and an empty field counts as 2.
test.each([
  ['1', 2],
  ['50', 36],
  ['', 2],
  ['12', 12],
])('"%s" appointments are %i', (typed, count) => {
  expect(occurrenceCount(typed)).toBe(count);
});

// The wanted time is 10:30 to 11:00. Touching at a border is no overlap, and an appointment
// without an end counts as a moment that must lie strictly inside.
test.each([
  ['overlapping', '10:00', '11:00', 'pendente', true],
  ['touching', '09:00', '10:00', 'confirmado', false],
  ['cancelled', '10:00', '11:00', 'cancelado', false],
  ['without an end, inside', '10:45', null, 'confirmado', true],
  ['without an end, at the start', '10:30', null, 'confirmado', false],
])('a time is taken by another one: %s', (_case, hora_agendamento_inicio, hora_agendamento_fim, status, isTaken) => {
  const other = { hora_agendamento_inicio, hora_agendamento_fim, status } as Agendamento;
  expect(conflictsWith([other], '10:30', '11:00')).toBe(isTaken);
});

// At UTC-3, 03:00Z is midnight at the start of the 10th and 02:59Z is still the 9th. The expected
// results hold in that time zone.
test.each([
  ['on the same day, as who was served early', '2026-03-10T03:00:00Z', false],
  ['the evening before', '2026-03-10T02:59:00Z', true],
])('an appointment paid %s takes its time: %s', (_case, atualizado_em, isTaken) => {
  expect(keepsOthersOut({ status: 'concluido', data_agendamento: '2026-03-10', atualizado_em })).toBe(isTaken);
});

// A cancelled or missed appointment is confirmed again when it moves to a time still ahead. At
// 09:30, already past at 10:00, the missed one keeps its status, as the other statuses do.
test.each([
  ['cancelado', '10:30', { status: 'confirmado' }],
  ['nao_compareceu', '10:30', { status: 'confirmado' }],
  ['nao_compareceu', '09:30', {}],
  ['pendente', '10:30', {}],
  ['concluido', '10:30', {}],
] as const)('moved at 10:00, what is %s gets at %s the status %o', (status, hora_agendamento_inicio, change) => {
  const time = { data_agendamento: '2026-03-10', hora_agendamento_inicio, hora_agendamento_fim: '11:00' };
  expect(statusAtNewTime({ status }, time, new Date('2026-03-10T10:00'))).toEqual(change);
});

// An hour is proposed, cut off at 23:59: from 23:20 it would otherwise end at 00:20.
test.each([
  ['14:05', '15:05'],
  ['23:20', '23:59'],
])('a comanda opened at %s lasts until %s', (now, end) => {
  expect(walkInComanda({ nome: 'Ana', telefone: '' }, new Date(`2026-03-10T${now}`))).toEqual({
    data_agendamento: '2026-03-10',
    hora_agendamento_inicio: now,
    hora_agendamento_fim: end,
    cliente_nome: 'Ana',
    status: 'confirmado',
    avulso: true,
  });
});
