import { expect, test } from 'vitest';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { waitingElsewhere } from './waiting-orders.ts';

test('what waits on another day or rings behind the filter is told, what rings first', () => {
  const now = Date.parse('2026-03-06T00:20:00-03:00');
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
  expect(waiting.map(({ id }) => id)).toEqual(['hidden', 'after midnight', 'just accepted']);
});
