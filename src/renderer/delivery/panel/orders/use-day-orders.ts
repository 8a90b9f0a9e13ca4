import { useQuery } from '@tanstack/react-query';
import { useCallback, useEffect, useState } from 'react';
import { addDays, nightEnd, saoPauloDay } from '../../../data/days.ts';
import { useDeliveryNotification } from '../../../shell/live/delivery-notifications.tsx';
import { useBusinessDay } from '../../../shell/use-business-day.ts';
import { useShownDay } from '../../../shell/use-shown-day.ts';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { daysOfWaitingOrders, deliveryPedidosQuery } from '../../pedidos-delivery.ts';
import { filterOrders, type OrderFilterKey } from './order-status-rules.ts';
import { withOrdersInHand } from './waiting-orders.ts';

const CLOCK_TICK_MS = 30_000;
const OTHER_DAY_REFRESH_MS = 30_000;

/** The orders of a day, those of them that the filter shows, and the one that is looked at. */
export function useDayOrders() {
  const [day, setDay] = useShownDay();
  const [today, yesterday] = daysOfWaitingOrders(useBusinessDay());
  const [filter, setFilter] = useState<OrderFilterKey>('todos');
  const [selectedId, setSelectedId] = useState('');
  const [substituteId, setSubstituteId] = useState('');
  const [eveningId, setEveningId] = useState('');
  const { dismissPedidoSom } = useDeliveryNotification();
  const tick = useClock();

  const query = useQuery(deliveryPedidosQuery(day));
  const recent = [...useOrdersOf(today, day), ...useOrdersOf(yesterday, day)];
  // The shop may have been closed yesterday.
  const earlier = [...useOrdersOf(addDays(today, -2), day), ...useOrdersOf(addDays(today, -3), day)];
  const now = Math.max(tick, query.dataUpdatedAt);
  const evening = day === today && now < nightEnd(today).getTime() ? recent : [];
  const orders = query.data && withOrdersInHand(query.data, evening, now);
  const listed = orders && filterOrders(orders, filter, new Date(now));

  const first = listed?.[0];
  if (!selectedId && first) setSelectedId(first.id);

  // An order of the evening before leaves today's list with its last step, but not the screen of who has just taken it.
  const showable = orders?.concat(evening.filter(({ id }) => id === eveningId));
  // Another day shows its first order, which stays when newer ones come.
  const shown = find(showable, selectedId) ?? find(showable, substituteId) ?? orders?.[0];
  if (shown && shown.id !== selectedId && shown.id !== substituteId) setSubstituteId(shown.id);
  if (shown && shown.id !== eveningId && find(evening, shown.id)) setEveningId(shown.id);

  const select = useCallback(
    (id: string) => {
      setSelectedId(id);
      dismissPedidoSom(id);
    },
    [dismissPedidoSom],
  );

  /** Brings an order into the list, whatever day and filter it shows. */
  function bringIntoList({ id, criado_em }: DeliveryOrder) {
    if (!find(orders, id)) setDay(saoPauloDay(criado_em));
    setFilter('todos');
  }

  return {
    day,
    setDay,
    bringIntoList,
    filter,
    setFilter,
    tick,
    now,
    query,
    /** The last refresh has failed, and none has succeeded since. */
    hasFailed: query.isError || (!orders && query.errorUpdateCount > 0),
    orders,
    /** Of today and the three days before, as far as they are other days than the shown one. */
    others: [...recent, ...earlier],
    listed,
    selectedId,
    shown,
    select,
  };
}

export type DayOrders = ReturnType<typeof useDayOrders>;

function find(orders: readonly DeliveryOrder[] | undefined, id: string): DeliveryOrder | undefined {
  return orders?.find((pedido) => pedido.id === id);
}

function useOrdersOf(day: string, shownDay: string): readonly DeliveryOrder[] {
  const enabled = day !== shownDay;
  const { data = [] } = useQuery({ ...deliveryPedidosQuery(day), refetchInterval: OTHER_DAY_REFRESH_MS, enabled });
  return enabled ? data : [];
}

function useClock(): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), CLOCK_TICK_MS);
    return () => clearInterval(timer);
  }, []);
  return now;
}
