import { parseDateBr, parseDateValue } from '../data/dates.ts';

type DateValue = Date | string | null | undefined;

/** A time of the server, in Brasília where it names no zone; null for what can't be read. */
export function parseServerDate(value: DateValue): Date | null {
  const date = parseDateBr(value);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** 21/12/2026, 14:05 */
export function formatReceiptDateTime(value: DateValue): string {
  const date = parseServerDate(value);
  return date ? dateTimeFormat.format(date) : '--';
}

/** 21/12/2026. Comandas keep their times in the time of the place. */
export function formatComandaDate(value: DateValue): string {
  const date = parseDateValue(value);
  return date ? dayFormat.format(date) : '--';
}

/** 14:05; empty for what can't be read. */
export function formatTimeHHmm(value: DateValue): string {
  const date = parseDateValue(value);
  return date ? timeFormat.format(date) : '';
}

const day = { day: '2-digit', month: '2-digit', year: 'numeric' } as const;
const time = { hour: '2-digit', minute: '2-digit' } as const;
const dateTimeFormat = new Intl.DateTimeFormat('pt-BR', { ...day, ...time });
const dayFormat = new Intl.DateTimeFormat('pt-BR', day);
const timeFormat = new Intl.DateTimeFormat('pt-BR', time);
