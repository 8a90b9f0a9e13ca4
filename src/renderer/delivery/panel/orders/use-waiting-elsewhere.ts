import { useQueries } from '@tanstack/react-query';
import { useBusinessDay } from '../../../shell/use-business-day.ts';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { daysOfWaitingOrders, deliveryPedidosQuery } from '../../pedidos-delivery.ts';
import type { DayOrders } from './use-day-orders.ts';
import { waitingElsewhere } from './waiting-orders.ts';

const REFRESH_MS = 30_000;

/** The orders that wait for the shop and aren't in the list: after midnight, or behind its filter. What rings comes first. */
export function useWaitingElsewhere(list: DayOrders, ringing: ReadonlySet<string>): DeliveryOrder[] {
  const { day, now, orders = [], listed = [] } = list;
  const otherDays = daysOfWaitingOrders(useBusinessDay()).filter((other) => other !== day);
  const answers = useQueries({
    queries: otherDays.map((other) => ({ ...deliveryPedidosQuery(other), refetchInterval: REFRESH_MS })),
  });
  const others = answers.flatMap(({ data = [] }) => data);
  return waitingElsewhere({ orders, listed, others, ringing, now });
}
