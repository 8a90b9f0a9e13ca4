import { formatDateTimeBR, parseDateBr } from '../../../data/dates.ts';
import { addDays, localDay } from '../../../data/days.ts';
import type { DeliveryOrder, IfoodSchedule } from '../../pedido-delivery-record.ts';
import { ifoodPayloadOf, isScheduledIfoodOrder } from './ifood-order-rules.ts';

type ForecastOrder = Pick<
  DeliveryOrder,
  'canal_origem' | 'integracao_externa' | 'payload_externo' | 'previsao_entrega'
> &
  Partial<Pick<DeliveryOrder, 'criado_em' | 'agendado_para'>>;

/** For a time that the customer chose. */
export function isScheduledOrder(pedido: ForecastOrder): boolean {
  return Boolean(pedido.agendado_para) || isScheduledIfoodOrder(pedido);
}

/**
 * When the order is expected, on this device's clock: 20:30, or "Amanhã, 20:30" for a chosen time and for another day than it was
 * placed on. The marketplace schedules a span: "Hoje, 20:30 - 21:00".
 */
export function orderForecastText(pedido: ForecastOrder, now: Date = new Date()): string {
  const { schedule, orderTiming, delivery } = ifoodPayloadOf(pedido) ?? {};
  const timing = typeof orderTiming === 'object' ? orderTiming?.schedule : undefined;
  const { start, end } = spanOf(schedule?.deliveryDateTime || timing?.deliveryDateTime);
  const begins = parseDateBr(start || textOnly(delivery?.deliveryDateTime));
  if (!isReadable(begins)) return ownForecastText(pedido, now);

  const ends = parseDateBr(end);
  const times = [begins, ends].filter(isReadable).map(timeText).join(' - ');
  return `${relativeDayText(begins, now)}, ${times}`;
}

/** Customers order for later days too, and the time alone reads as today's. */
function ownForecastText({ previsao_entrega, criado_em, agendado_para }: ForecastOrder, now: Date): string {
  const time = forecastTimeText(previsao_entrega);
  const expected = parseDateBr(previsao_entrega);
  const placed = parseDateBr(criado_em);
  if (!isReadable(expected)) return time;
  const namesDay = agendado_para || (isReadable(placed) && localDay(expected) > localDay(placed));
  return namesDay ? `${relativeDayText(expected, now)}, ${time}` : time;
}

export function forecastTimeText(previsao: string | null | undefined): string {
  return previsao ? timeText(previsao) : 'A definir';
}

export function relativeDayText(date: Date, now: Date = new Date()): string {
  const day = localDay(date);
  const today = localDay(now);
  if (day === today) return 'Hoje';
  return day === addDays(today, 1)
    ? 'Amanhã'
    : formatDateTimeBR(date, { year: undefined, hour: undefined, minute: undefined, timeZone: undefined });
}

function spanOf(window: IfoodSchedule['deliveryDateTime']): { start: unknown; end?: unknown } {
  if (typeof window !== 'object' || window === null) return { start: textOnly(window) };
  return { start: window.from || window.start, end: window.to || window.end };
}

function timeText(value: Date | string): string {
  return formatDateTimeBR(value, { day: undefined, month: undefined, year: undefined, timeZone: undefined });
}

const isReadable = (date: Date) => !Number.isNaN(date.getTime());
const textOnly = (value: unknown) => (typeof value === 'string' ? value : undefined);
