import { parseDateValue } from '../data/dates.ts';
import { todayAfterNight } from '../data/days.ts';
import { formatTimeHHmm } from '../printing/receipt-dates.ts';

/** On this device's clock: 05/03 09:07. Null for what is no date. */
export function formatDayMonthTime(value: Date | string | null | undefined): string | null {
  const date = parseDateValue(value);
  return date && format.format(date).replace(',', '');
}

/** The time alone within `night`, as `useNightDay` names it; for another one with its day. Empty for what is no date. */
export function formatNightTime(value: string | null | undefined, night: string): string {
  const date = parseDateValue(value);
  const isOfNight = date && todayAfterNight(date) === night;
  return (isOfNight ? formatTimeHHmm(date) : formatDayMonthTime(date)) ?? '';
}

const format = new Intl.DateTimeFormat('pt-BR', {
  day: '2-digit',
  month: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
});
