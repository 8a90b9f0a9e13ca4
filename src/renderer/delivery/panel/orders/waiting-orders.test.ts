/*
 * Pins down which orders are told as waiting outside the list and which stay in it after midnight.
 * Each test passes plain objects and a fixed now, so no clock has to be faked. The objects are
 * cast from just a few fields, and their ids name the case, so results are compared by id and in
 * order.
 */
import { expect, test } from 'vitest';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { waitingElsewhere, withOrdersInHand } from './waiting-orders.ts';

test('what waits on another day or rings behind the filter is told, what rings first', () => {
  const now = Date.parse('2026-03-06T00:20:00-03:00');
  // Reads a March day and time at offset -03:00 and stores UTC: 05T23:10:00 becomes
  // 2026-03-06T02:10:00.000Z, already the next day there.
  const order = (id: string, status: string, time: string, agendado_para: string | null = null) =>
    ({ id, status, criado_em: new Date(`2026-03-${time}-03:00`).toISOString(), agendado_para }) as DeliveryOrder;
  const listed = order('listed', 'novo', '05T23:10:00');
  const hidden = order('hidden', 'novo', '05T23:20:00');
  const others = [
    order('after midnight', 'novo', '06T00:10:00'),
    order('just accepted', 'aceito', '06T00:05:00'),
    order('accepted at noon', 'aceito', '05T12:00:00'),
    order('for tomorrow', 'aceito', '05T23:50:00', '2026-03-07T19:00:00-03:00'),
    order('cooking', 'preparando', '05T23:55:00'),
    // Scheduled for today, it is in both lists.
    listed,
  ];
  const ringing = new Set(['listed', 'hidden', 'after midnight']);
  const waiting = waitingElsewhere({ orders: [listed, hidden], listed: [listed], others, ringing, now });
  // By creation the order is hidden 23:20, just accepted 00:05, after midnight 00:10; the stable
  // sort by ringing then lifts the last above the second. The noon order is 12 h 20 min old, past
  // the three hours.
  expect(waiting.map(({ id }) => id)).toEqual(['hidden', 'after midnight', 'just accepted']);
});

test('what an earlier evening left open waits to be marked once the night is over', () => {
  const order = (id: string, status: string, criado_em: string, agendado_para?: string) =>
    ({ id, status, criado_em, agendado_para }) as DeliveryOrder;
  const others = [
    order('accepted', 'aceito', '2026-03-05T19:00:00-03:00'),
    order('for today', 'aceito', '2026-03-05T19:05:00-03:00', '2026-03-06T20:00:00-03:00'),
    order('cooked', 'pronto', '2026-03-05T19:10:00-03:00'),
    order('delivered', 'entregue', '2026-03-05T19:15:00-03:00'),
    order('on its way', 'saiu_entrega', '2026-03-05T23:50:00-03:00'),
    order('of today', 'saiu_entrega', '2026-03-06T00:10:00-03:00'),
  ];
  const waitingAt = (time: string) =>
    waitingElsewhere({ orders: [], listed: [], others, ringing: new Set(), now: Date.parse(time) }).map(({ id }) => id);
  // At 05:00 the reference day turns to 6 March, so accepted orders of the 5th count as left open,
  // but not the one scheduled for the 6th.
  expect(waitingAt('2026-03-06T04:59:00-03:00')).toEqual([]);
  expect(waitingAt('2026-03-06T05:00:00-03:00')).toEqual(['accepted', 'cooked', 'on its way']);
});

test('after midnight the evening’s open orders stay in the list', () => {
  const now = Date.parse('2026-03-06T00:20:00-03:00');
  const order = (id: string, status: string, due: string, agendado_para?: string) =>
    ({ id, status, criado_em: '2026-03-05T20:00:00-03:00', previsao_entrega: due, agendado_para }) as DeliveryOrder;
  const tomorrow = '2026-03-07T19:00:00-03:00';
  const today = [order('of today', 'novo', '2026-03-06T01:00:00-03:00')];
  const evening = [
    order('cooking', 'em_preparo', '2026-03-05T23:50:00-03:00'),
    order('on its way since noon', 'saiu_entrega', '2026-03-05T12:30:00-03:00'),
    order('accepted at noon', 'aceito', '2026-03-05T12:30:00-03:00'),
    order('for tomorrow', 'aceito', tomorrow, tomorrow),
    order('delivered', 'entregue', '2026-03-05T23:50:00-03:00'),
    ...today,
  ];
  const listed = withOrdersInHand(today, evening, now).map(({ id }) => id);
  // The order accepted at noon is 11 h 50 min past due, over the three-hour limit; the one on its
  // way is just as late but stays for its status.
  expect(listed).toEqual(['of today', 'cooking', 'on its way since noon']);
});
