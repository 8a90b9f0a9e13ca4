/*
 * Checks which start times a customer is offered, when a booking ends and which days a week shows.
 * The cases share a morning from 08:00 to 12:00 in steps of 30 minutes and a wanted service of 60
 * minutes, and each changes one thing about them. The current time is passed in, so the results
 * don't depend on the clock.
 */
import { expect, test } from 'vitest';
import { type BookingEntry, bookingEnd, listFreeBookingSlots, weekDays } from './booking-slots.ts';
import type { HorariosOcupados } from './public-booking-record.ts';

/**
 * Three days before the day of the entries, so 10:30 limits nothing except in the test for today.
 */
const now = { day: '2026-03-02', hora: '10:30' };
const morning: HorariosOcupados = { intervalo_minutos: 30, abertura_hora: '08:00', fechamento_hora: '12:00' };

function entry(hora: string, tempo_estimado_minutos: number, colaborador = 'ana'): BookingEntry {
  return {
    id: hora,
    servico: { id: 'corte', nome: 'Corte', tempo_estimado_minutos },
    colaborador: { id: colaborador, nome: colaborador },
    day: '2026-03-05',
    hora,
  };
}

/**
 * The empty time is never read: each candidate start takes its place.
 */
const wanted = entry('', 60);

// The last start is 11:00, as 11:00 plus 60 minutes is exactly closing time. With 09:00 taken,
// 08:30 and 09:00 drop out, while 08:00 stays because it ends just then.
test.each<[string, Partial<HorariosOcupados>, BookingEntry[], string]>([
  ['all that end by closing time', {}, [], '08:00 08:30 09:00 09:30 10:00 10:30 11:00'],
  [
    'none that would run into a taken time',
    { horarios_ocupados: ['9:0:00', null] },
    [],
    '08:00 09:30 10:00 10:30 11:00',
  ],
  ['none that overlap the cart', {}, [entry('09:00', 60)], '08:00 10:00 10:30 11:00'],
  ['all beside another professional', {}, [entry('09:00', 60, 'rui')], '08:00 08:30 09:00 09:30 10:00 10:30 11:00'],
  ['half an hour for a service without duration', {}, [entry('09:00', 0)], '08:00 09:30 10:00 10:30 11:00'],
  ['none on a closed day', { dia_indisponivel: true }, [], ''],
  ['none without a step', { intervalo_minutos: 0 }, [], ''],
  ['none without hours', { abertura_hora: null }, [], ''],
  ['none when it closes before it opens', { fechamento_hora: '07:00' }, [], ''],
])('a customer is offered %s', (_, times, cart, expected) => {
  expect(listFreeBookingSlots(wanted, { ...morning, ...times }, cart, now).join(' ')).toBe(expected);
});

test('today, only later times are offered', () => {
  // 10:30 itself has begun and is left out; 11:00 is the only later start that still ends by
  // 12:00.
  expect(listFreeBookingSlots({ ...wanted, day: now.day }, morning, [], now)).toEqual(['11:00']);
});

test('a booking ends with its service', () => {
  expect([bookingEnd(entry('09:30', 90)), bookingEnd(entry('09:30', 0))]).toEqual(['11:00', '10:00']);
});

test.each([
  ['2026-03-04', ['2026-03-04', '2026-03-05', '2026-03-06', '2026-03-07', '2026-03-08']],
  ['2026-03-09', ['2026-03-09', '2026-03-10', '2026-03-11', '2026-03-12', '2026-03-13']],
  ['2026-03-01', []],
])('the week of %s shows from Wednesday the 4th on', (anchor, days) => {
  // Days before the 4th are dropped, so the first week begins on Wednesday. 1 March is a Sunday
  // and closes the week before, which leaves nothing. The cut to five shortens the full week of
  // the 9th.
  expect(weekDays(anchor, '2026-03-04').slice(0, 5)).toEqual(days);
});
