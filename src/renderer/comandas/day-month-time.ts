import { parseDateValue } from '../data/dates.ts';

/** On this device's clock: 05/03 09:07. Null for what is no date. */
export function formatDayMonthTime(value: Date | string | null | undefined): string | null {
  const date = parseDateValue(value);
  return date && format.format(date).replace(',', '');
}

const format = new Intl.DateTimeFormat('pt-BR', {
  day: '2-digit',
  month: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
});
