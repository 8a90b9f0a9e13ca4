import { parseDateBr } from './dates.ts';

// A day on the calendar is written yyyy-mm-dd.

export function todaySaoPaulo(now: Date = new Date()): string {
  return saoPauloFormat.format(now);
}

/** The day on which a time falls in São Paulo; today for what can't be read. */
export function saoPauloDay(value: unknown): string {
  if (typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value.trim())) return value.trim();
  const date = parseDateBr(value);
  return todaySaoPaulo(Number.isNaN(date.getTime()) ? undefined : date);
}

/** From one midnight of this device to the next. */
export function dayRange(day: string): { start: Date; end: Date } {
  const start = parseDateBr(day);
  const end = new Date(start);
  end.setDate(end.getDate() + 1);
  return { start, end };
}

// Sweden writes its days the ISO way.
const saoPauloFormat = new Intl.DateTimeFormat('sv-SE', { dateStyle: 'short', timeZone: 'America/Sao_Paulo' });
