import { expect, test } from 'vitest';
import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';
import { KnownOrders } from './known-orders.ts';

test('a list tells once of the orders that came since, unless the channel did or someone took care of them', () => {
  const known = new KnownOrders(Date.parse('2026-03-05T20:00:00-03:00'));
  const order = (id: string, criado_em: string, status: DeliveryOrder['status'] = 'novo') =>
    ({ id, status, criado_em }) as DeliveryOrder;
  known.add('told');
  const list = [
    order('earlier', '2026-03-05T22:59:59.000Z'),
    order('told', '2026-03-05T23:01:00.000Z'),
    order('missed', '2026-03-05T23:02:00.000Z'),
    order('accepted by itself', '2026-03-05T23:03:00.000Z', 'aceito'),
    order('unpaid', '2026-03-05T23:04:00.000Z', 'aguardando_pagamento'),
    order('in the kitchen', '2026-03-05T23:05:00.000Z', 'preparando'),
  ];
  expect(known.takeMissed(list).map(({ id }) => id)).toEqual(['missed', 'accepted by itself']);
  expect(known.takeMissed([order('unpaid', '2026-03-05T23:04:00.000Z'), ...list]).map(({ id }) => id)).toEqual([
    'unpaid',
  ]);
});

test('what waits at the start is told once, unless someone has seen or answered it', () => {
  const known = new KnownOrders(Date.parse('2026-03-05T20:00:00-03:00'));
  const early = { criado_em: '2026-03-05T20:00:00.000Z' };
  const list = [
    { ...early, id: 'waiting', status: 'novo' },
    { ...early, id: 'seen', status: 'novo', visto: true },
    { ...early, id: 'accepted', status: 'aceito' },
  ] as DeliveryOrder[];
  expect(known.takeWaiting(list).map(({ id }) => id)).toEqual(['waiting']);
  expect([...known.takeWaiting(list), ...known.takeMissed(list)]).toEqual([]);
});

test('an order is answered once it leaves "novo", not where it came accepted by itself', () => {
  const known = new KnownOrders(0);
  const list = (...statuses: DeliveryOrder['status'][]) =>
    statuses.map((status, place) => ({ id: String(place), status })) as DeliveryOrder[];
  expect(known.takeAnswered(list('novo', 'novo', 'aceito', 'aguardando_pagamento'))).toEqual([]);
  expect(known.takeAnswered(list('aceito', 'novo', 'aceito', 'novo')).map(({ id }) => id)).toEqual(['0']);
  expect(known.takeAnswered(list('preparando', 'recusado', 'aceito', 'novo')).map(({ id }) => id)).toEqual(['1']);
});
