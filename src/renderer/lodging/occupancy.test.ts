import { expect, test } from 'vitest';
import type { EstadiaAtiva, Reserva } from './hospedagem-record.ts';
import { dayOccupancy, gridRuns, occupancyByRoom } from './occupancy.ts';
import { roomLabel } from './room-label.ts';
import { stayDueState } from './stay-due-state.ts';

const reservation = (from: string, to: string, status: Reserva['status'] = 'confirmada') =>
  ({ quarto_id: 'a', status, data_entrada: `${from}T14:00:00`, data_saida: `${to}T12:00:00` }) as Reserva;
const stay = (
  checkin_previsto: string | null,
  checkout_previsto: string | null,
  data_abertura = '2026-03-05T09:00:00-03:00',
) => ({ quarto_id: 'a', checkin_previsto, checkout_previsto, data_abertura }) as EstadiaAtiva;
const days = Array.from({ length: 14 }, (_, index) => `2026-03-${String(index + 1).padStart(2, '0')}`);

test.each([
  ['a reservation leaves its last day free', { reservas: [reservation('2026-03-10', '2026-03-12')] }, ['10', '11']],
  ['a cancelled one holds nothing', { reservas: [reservation('2026-03-10', '2026-03-12', 'cancelada')] }, []],
  [
    'a stay without planned exit holds every day',
    { estadias_ativas: [stay(null, null)] },
    ['05', '06', '07', '08', '09', '10', '11', '12', '13', '14'],
  ],
  [
    'a guest who came early holds the room since then',
    { estadias_ativas: [stay('2026-03-08T14:00:00', '2026-03-10T12:00:00')] },
    ['05', '06', '07', '08', '09'],
  ],
  [
    'a guest let in after midnight has the running night',
    { estadias_ativas: [stay('2026-03-08T14:00:00', '2026-03-09T12:00:00', '2026-03-08T00:20:00-03:00')] },
    ['07', '08'],
  ],
  [
    'a stay that leaves on its first day holds none',
    { estadias_ativas: [stay('2026-03-03T14:00:00', '2026-03-03T12:00:00')] },
    [],
  ],
  [
    'a guest who should have left holds today too',
    { estadias_ativas: [stay('2026-02-20T14:00:00', '2026-03-01T12:00:00')] },
    ['01', '02', '03'],
  ],
])('%s', (_, periodo, held) => {
  const spans = occupancyByRoom(periodo, '2026-03-03').get('a');
  expect(days.filter((day) => dayOccupancy(spans, day)).map((day) => day.slice(-2))).toEqual(held);
});

test('a stay wins over a reservation, and what follows on the same day is a bar of its own', () => {
  const spans = occupancyByRoom(
    {
      reservas: [reservation('2026-03-02', '2026-03-05'), reservation('2026-03-05', '2026-03-07')],
      estadias_ativas: [stay('2026-03-03T14:00:00', '2026-03-04T12:00:00')],
    },
    '2026-03-03',
  ).get('a');
  expect(gridRuns(spans, days.slice(0, 8)).map((run) => `${run.occupant?.kind ?? ''}${run.days}`)).toEqual([
    '1',
    'reserva1',
    'estadia1',
    'reserva1',
    'reserva2',
    '1',
    '1',
  ]);
});

test.each([
  ['2026-01-31', new Date(2026, 3, 24), null],
  ['2026-01-31', new Date(2026, 3, 25), 'vencendo'],
  ['2026-01-31', new Date(2026, 1, 23), 'vencendo'],
  ['2026-01-10', new Date(2026, 3, 28), 'vencendo'],
  ['', new Date(2026, 3, 28), null],
])('a monthly stay since %s, seen on %s, is %s', (checkin, now, expected) => {
  expect(stayDueState(checkin, now)).toBe(expected);
});

test.each([
  ['03', '', 'Quarto 03'],
  ['03', ' 03 ', 'Quarto 03'],
  ['03', 'Suíte Master', '03 — Suíte Master'],
  ['', 'Chalé', 'Chalé'],
  ['', null, 'Quarto'],
])('room %s with the name %s reads %s', (numero, nome, label) => {
  expect(roomLabel(numero, nome)).toBe(label);
});
