import { parseDateValue } from '../data/dates.ts';

/** 10/03/2026, 14:30. Empty for what can't be read. */
export function lodgingDateTime(time: string | null | undefined): string {
  const date = parseDateValue(time);
  return date ? dateTimeFormat.format(date) : '';
}

/** 10/03/2026. */
export function lodgingDate(time: string | null | undefined): string {
  const date = parseDateValue(time);
  return date ? dateFormat.format(date) : '';
}

const dateFormat = new Intl.DateTimeFormat('pt-BR', { day: '2-digit', month: '2-digit', year: 'numeric' });
const dateTimeFormat = new Intl.DateTimeFormat('pt-BR', {
  day: '2-digit',
  month: '2-digit',
  year: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
});
