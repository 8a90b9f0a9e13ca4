import { saoPauloDay, todayAfterNight } from '../../../data/days.ts';
import { instantOf, oldestFirst } from '../../../data/time-order.ts';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { panelStatus } from './order-status-rules.ts';

/** What was due longer ago is forgotten until the next day: not every shop tells at once how its orders go on. */
const FORGOTTEN_MS = 3 * 60 * 60 * 1000;

/** The orders of a day, and below them those of the evening before that the shop still has in hand after midnight. */
export function withOrdersInHand(
  today: readonly DeliveryOrder[],
  evening: readonly DeliveryOrder[],
  now: number,
): DeliveryOrder[] {
  const known = new Set(today.map(({ id }) => id));
  return [...today, ...evening.filter((pedido) => !known.has(pedido.id) && isInHand(pedido, now))];
}

function isInHand({ status, criado_em, previsao_entrega, agendado_para }: DeliveryOrder, now: number): boolean {
  if (status === 'novo' || status === 'saiu_entrega') return true;
  const isBeingMade = status === 'aceito' || panelStatus(status) === 'preparando';
  const sinceDue = now - instantOf(previsao_entrega || criado_em);
  // One for a later day stands in the list of that day.
  return isBeingMade && sinceDue < FORGOTTEN_MS && !(agendado_para && sinceDue < 0);
}

interface PanelOrders {
  /** Of the day on the screen. */
  orders: readonly DeliveryOrder[];
  /** Those of them that the filter shows. */
  listed: readonly DeliveryOrder[];
  /** Of today and the days before. */
  others: readonly DeliveryOrder[];
  ringing: ReadonlySet<string>;
  now: number;
}

/** The orders that ring or wait for the shop, and that the list doesn't show: what rings, then the earliest. */
export function waitingElsewhere({ orders, listed, others, ringing, now }: PanelOrders): DeliveryOrder[] {
  const isOfShownDay = new Set(orders.map(({ id }) => id));
  const found = new Map<string, DeliveryOrder>();
  for (const pedido of others) {
    if (!isOfShownDay.has(pedido.id) && (ringing.has(pedido.id) || isWaiting(pedido, now)))
      found.set(pedido.id, pedido);
  }
  for (const pedido of orders) {
    if (ringing.has(pedido.id) && !listed.includes(pedido)) found.set(pedido.id, pedido);
  }
  const waiting = oldestFirst([...found.values()], ({ criado_em }) => criado_em);
  return waiting.toSorted((a, b) => Number(ringing.has(b.id)) - Number(ringing.has(a.id)));
}

/** Nobody has begun to prepare it, or it is open since an earlier evening: it is only sold once it is told to have arrived. */
function isWaiting({ status, criado_em, agendado_para }: DeliveryOrder, now: number): boolean {
  if (status === 'novo') return true;
  const wasAccepted = ['aceito', 'preparando', 'saiu_entrega'].includes(panelStatus(status));
  if (wasAccepted && saoPauloDay(agendado_para || criado_em) < todayAfterNight(new Date(now))) return true;
  return status === 'aceito' && !agendado_para && now - instantOf(criado_em) < FORGOTTEN_MS;
}
