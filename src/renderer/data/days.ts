import { parseDateBr } from './dates.ts';

// A day on the calendar is written yyyy-mm-dd.

export function todaySaoPaulo(now: Date = new Date()): string {
  return saoPauloFormat.format(now);
}

/** São Paulo's hour at which a night ends: until then a bar, an inn or a register that is still open lives the evening before. */
const NIGHT_ENDS_AT = 5;

/** The day as those count it who are at work at night: until 5:00 it is the evening before. */
export function todayAfterNight(now: Date = new Date()): string {
  return todaySaoPaulo(new Date(now.getTime() - NIGHT_ENDS_AT * 3_600_000));
}

/** When the night that leads into a day is over. */
export function nightEnd(day: string): Date {
  return parseDateBr(`${day}T${String(NIGHT_ENDS_AT).padStart(2, '0')}:00:00`);
}

/** The day on which a time falls in São Paulo; today for what can't be read. */
export function saoPauloDay(value: unknown): string {
  if (typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value.trim())) return value.trim();
  const date = parseDateBr(value);
  return todaySaoPaulo(Number.isNaN(date.getTime()) ? undefined : date);
}

/** The day on this device's calendar. */
export function localDay(date: Date): string {
  return localFormat.format(date);
}

export function addDays(day: string, days: number): string {
  const date = new Date(`${day}T00:00Z`);
  date.setUTCDate(date.getUTCDate() + days);
  return date.toISOString().slice(0, 'yyyy-mm-dd'.length);
}

/** Empty ones don't count. */
export function earliestDay(...days: string[]): string {
  return days.filter(Boolean).sort()[0] ?? '';
}

/** From one midnight of this device to the next. */
export function dayRange(day: string): { start: Date; end: Date } {
  const start = parseDateBr(day);
  const end = new Date(start);
  end.setDate(end.getDate() + 1);
  return { start, end };
}

/** What was typed as a day of the month. One that no month has becomes the nearest one that some have. */
export function typedDay(typed: string): string {
  const day = Number.parseInt(typed, 10);
  if (day < 1) return '1';
  return day > 31 ? '31' : typed;
}

// Sweden writes its days the ISO way.
const saoPauloFormat = new Intl.DateTimeFormat('sv-SE', { dateStyle: 'short', timeZone: 'America/Sao_Paulo' });
const localFormat = new Intl.DateTimeFormat('sv-SE', { dateStyle: 'short' });
