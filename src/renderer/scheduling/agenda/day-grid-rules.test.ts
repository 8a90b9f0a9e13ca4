import { describe, expect, test } from 'vitest';
import type { AgendaAppointment } from './agenda-appointment-rules.ts';
import {
  columnsOf,
  daySlots,
  gridStops,
  placeCards,
  slotRowHeight,
  stretchedDuration,
  timeSlotsBetween,
} from './day-grid-rules.ts';

const appointment = (id: string, time: string, durationMinutes: number, more: Partial<AgendaAppointment> = {}) => {
  const data = new Date(`2026-03-10T${time}`);
  const end = new Date(data.getTime() + durationMinutes * 60_000);
  const people = { cliente: 'Ana', nomes: 'Ana', servico: 'Corte', colaborador: 'Bruno', colaborador_id: 'b' };
  return { id, data, end, durationMinutes, status: 'confirmado', ...people, ...more } satisfies AgendaAppointment;
};

const hours = (abertura: string, fechamento: string, intervalo_minutos: number) => ({
  abertura,
  fechamento,
  fechado: false,
  intervalo_minutos,
});

test('slots run up to the closing', () => {
  expect(timeSlotsBetween()).toHaveLength(48);
  expect(timeSlotsBetween('07:00', '19:00', 45).at(-1)).toBe('18:15');
});

test.each([
  ['the usual hours', null, [], '07:00', '18:45'],
  ['a bar that closes after midnight', hours('18:00', '02:00', 60), [], '18:00', '23:00'],
  ['one before the opening', hours('09:00', '18:00', 30), [appointment('a', '07:40', 30)], '07:30', '17:30'],
  ['one after the closing', hours('09:00', '18:00', 30), [appointment('a', '19:10', 60)], '09:00', '20:00'],
  ['one that only ends after it', hours('09:00', '18:00', 30), [appointment('a', '17:30', 90)], '09:00', '17:30'],
])('every appointment finds its slot: %s', (_case, day, appointments, first, last) => {
  const { times } = daySlots(day, appointments);
  expect([times[0], times.at(-1)]).toEqual([first, last]);
});

test.each([
  [10, 28, 30],
  [20, 37, 40],
  [40, 75, 80],
  [60, 88, 96],
])('a slot of %i minutes is %i pixels high, %i for fingers', (step, pointed, touched) => {
  expect([slotRowHeight(step, false), slotRowHeight(step, true)]).toEqual([pointed, touched]);
});

test('who is booked without being on offer gets a column', () => {
  const staff = [{ id: 'b', nome: 'Bruno', url_imagem_perfil: '' }];
  const others = [
    appointment('1', '10:00', 30, { colaborador_id: 'c', colaborador: 'Carla' }),
    appointment('2', '10:00', 30, { colaborador_id: '', colaborador: 'Colaborador não informado' }),
  ];
  expect(columnsOf(staff, [appointment('0', '10:00', 30), ...others])).toMatchObject([
    { id: 'b', colaborador_id: 'b' },
    { id: 'c', colaborador_id: 'c' },
    { id: 'Colaborador não informado', colaborador_id: null },
  ]);
});

describe('cards of a column', () => {
  const slots = daySlots(hours('09:00', '12:00', 15), []);

  test('cover each slot that they touch, and are cut at the last one', () => {
    const cards = placeCards(
      [appointment('a', '10:10', 20), appointment('b', '11:00', 0), appointment('c', '11:30', 90)],
      slots,
    );
    expect(cards.map(({ row, rows }) => [row, rows])).toEqual([
      [4, 2],
      [8, 1],
      [10, 2],
    ]);
  });

  test.each(['10:00', '10:15'])('the confirmed one lies on top of a cancelled one from %s on', (time) => {
    const cards = placeCards(
      [appointment('a', '10:00', 30), appointment('b', time, 30, { status: 'cancelado' })],
      slots,
    );
    expect(cards.map((card) => [card.appointment.id, card.depth])).toEqual([
      ['b', 0],
      ['a', 1],
    ]);
  });

  test('the keys stop at each of them and at each free slot, that of a cancelled one included', () => {
    const cards = placeCards(
      [appointment('a', '09:15', 30), appointment('b', '09:45', 15, { status: 'cancelado' })],
      slots,
    );
    expect(gridStops(cards, 5)).toEqual([
      { row: 0 },
      { row: 1, card: 'a' },
      { row: 3, card: 'b' },
      { row: 3 },
      { row: 4 },
    ]);
  });
});

test.each([
  ['in whole slots', '10:00', 30, 1.5, 30, 90],
  ['never below one', '10:00', 30, -4, 30, 30],
  ['without an end it began with one slot', '10:00', 0, 1, 15, 30],
  ['not up to midnight', '23:00', 15, 8, 15, 45],
  ['nor where no slot is left', '23:50', 5, 2, 15, 5],
])('a card is stretched %s', (_case, start, duration, rows, step, expected) => {
  expect(stretchedDuration(appointment('a', start, duration), rows, step)).toBe(expected);
});
