import { useQuery } from '@tanstack/react-query';
import { useBusinessDay } from '../../../shell/use-business-day.ts';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { daysOfWaitingOrders, deliveryPedidosQuery } from '../../pedidos-delivery.ts';
import type { DayOrders } from './use-day-orders.ts';
import { waitingElsewhere } from './waiting-orders.ts';

const REFRESH_MS = 30_000;

/** The orders that wait for the shop and aren't in the list: after midnight, or behind its filter. What rings comes first. */
export function useWaitingElsewhere(list: DayOrders, ringing: ReadonlySet<string>): DeliveryOrder[] {
  const { day, now, orders = [], listed = [] } = list;
  const [today, yesterday] = daysOfWaitingOrders(useBusinessDay());
  const others = [...useOrdersOf(today, day), ...useOrdersOf(yesterday, day)];
  return waitingElsewhere({ orders, listed, others, ringing, now });
}

function useOrdersOf(day: string, listedDay: string): readonly DeliveryOrder[] {
  const isElsewhere = day !== listedDay;
  const { data = [] } = useQuery({ ...deliveryPedidosQuery(day), refetchInterval: REFRESH_MS, enabled: isElsewhere });
  return isElsewhere ? data : [];
}
