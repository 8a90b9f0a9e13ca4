import { expect, test } from 'vitest';
import type { HorarioFuncionamento } from '../../../data/company/horarios-funcionamento-record.ts';
import { storeWeekdays } from '../menu/store-hours.ts';
import { buildDeliverySlots, formatSlotWithDay } from './delivery-slots.ts';

// A Wednesday.
const morning = new Date(2026, 2, 11, 7, 0);

function openDaily(abertura: string, fechamento: string): HorarioFuncionamento[] {
  return storeWeekdays.map(({ chave }) => ({ dia_semana: chave, abertura, fechamento, fechado: false }));
}

function startsToday(hours: HorarioFuncionamento[], minutes?: number, now = morning) {
  const today = buildDeliverySlots(hours, minutes, now).dias.find(({ labelDia }) => labelDia === 'Hoje');
  return today?.slots.map((slot) => slot.slice('2026-03-11T'.length)) ?? [];
}

test.each([
  ['08:00', '18:00', 120, 60 * 2, 9, '08:00', '16:00'],
  ['08:00', '18:00', 45, 60, 10, '08:00', '17:00'],
  ['08:00:00', '18:00:00', 150, 60 * 3, 8, '08:00', '15:00'],
  ['08:30', '12:00', 60, 60, 3, '08:30', '10:30'],
  ['18:00', '02:00', 60, 60, 6, '18:00', '23:00'],
  ['18:00', '00:00', 120, 60 * 2, 5, '18:00', '22:00'],
  ['08:00', '08:00', 0, 60 * 2, 0, undefined, undefined],
])(
  'open from %s to %s, a delivery of %i minutes has windows of %i',
  (from, to, minutes, length, count, first, last) => {
    const starts = startsToday(openDaily(from, to), minutes);
    expect([starts.length, starts[0], starts.at(-1)]).toEqual([count, first, last]);
    expect(buildDeliverySlots(openDaily(from, to), minutes, morning).duracao).toBe(length);
  },
);

test('a window that has begun is over, and four days are offered', () => {
  const hours = openDaily('08:00', '18:00');
  expect(startsToday(hours, 120, new Date(2026, 2, 11, 15, 0))).toEqual(['16:00']);
  expect(startsToday(hours, 120, new Date(2026, 2, 11, 15, 59))).toEqual(['16:00']);
  const late = buildDeliverySlots(hours, 120, new Date(2026, 2, 11, 16, 0));
  expect(late.dias.map(({ labelDia, labelNumero }) => `${labelDia} ${labelNumero}`)).toEqual([
    'Amanhã 12',
    'Sexta 13',
    'Sábado 14',
    'Domingo 15',
  ]);
});

test('no window ends before an order that is placed now can be there', () => {
  const firstAt = (minute: number) =>
    buildDeliverySlots(openDaily('08:00', '18:00'), 40, new Date(2026, 2, 11, 14, minute), 65).dias[0]?.slots[0];
  expect([firstAt(55), firstAt(56)]).toEqual(['2026-03-11T15:00', '2026-03-11T16:00']);
});

test('a closed day is left out', () => {
  const hours = openDaily('08:00', '18:00').map((day) => ({ ...day, fechado: day.dia_semana !== 'terca' }));
  const { dias } = buildDeliverySlots(hours, 120, morning);
  expect(dias.map(({ key }) => key)).toEqual(['2026-03-17']);
  expect(formatSlotWithDay(new Date(dias[0]?.slots[0] ?? ''), 120, morning)).toBe('Terça, 08:00 - 10:00');
  expect(buildDeliverySlots([], 120, morning).dias).toEqual([]);
});
