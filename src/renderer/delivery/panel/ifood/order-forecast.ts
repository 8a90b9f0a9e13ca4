import { formatDateTimeBR, parseDateBr } from '../../../data/dates.ts';
import type { DeliveryOrder, IfoodSchedule } from '../../pedido-delivery-record.ts';
import { ifoodPayloadOf } from './ifood-order-rules.ts';

const DAY_MS = 24 * 60 * 60 * 1000;

type ForecastOrder = Pick<
  DeliveryOrder,
  'canal_origem' | 'integracao_externa' | 'payload_externo' | 'previsao_entrega'
>;

/** When the order is expected: 20:30, or "Amanhã, 20:30 - 21:00" where the marketplace has scheduled it. */
export function orderForecastText(pedido: ForecastOrder, now: Date = new Date()): string {
  const { schedule, orderTiming, delivery } = ifoodPayloadOf(pedido) ?? {};
  const timing = typeof orderTiming === 'object' ? orderTiming?.schedule : undefined;
  const { start, end } = spanOf(schedule?.deliveryDateTime || timing?.deliveryDateTime);
  const begins = parseDateBr(start || textOnly(delivery?.deliveryDateTime));
  if (!isReadable(begins)) return forecastTimeText(pedido.previsao_entrega);

  const ends = parseDateBr(end);
  const times = [begins, ends].filter(isReadable).map(timeText).join(' - ');
  return `${relativeDayText(begins, now)}, ${times}`;
}

export function forecastTimeText(previsao: string | null | undefined): string {
  return previsao ? timeText(previsao) : 'A definir';
}

/** Counted on this device's calendar. */
export function relativeDayText(date: Date, now: Date = new Date()): string {
  const days = Math.round((midnightOf(date) - midnightOf(now)) / DAY_MS);
  if (days === 0) return 'Hoje';
  return days === 1 ? 'Amanhã' : formatDateTimeBR(date, { year: undefined, hour: undefined, minute: undefined });
}

function spanOf(window: IfoodSchedule['deliveryDateTime']): { start: unknown; end?: unknown } {
  if (typeof window !== 'object' || window === null) return { start: textOnly(window) };
  return { start: window.from || window.start, end: window.to || window.end };
}

function timeText(value: Date | string): string {
  return formatDateTimeBR(value, { day: undefined, month: undefined, year: undefined });
}

const midnightOf = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime();
const isReadable = (date: Date) => !Number.isNaN(date.getTime());
const textOnly = (value: unknown) => (typeof value === 'string' ? value : undefined);
