import { addDays } from '../../../data/days.ts';

/** The first day of the month in which a day lies. */
export function monthOf(day: string): string {
  return `${day.slice(0, 'yyyy-mm'.length)}-01`;
}

/** The same day of another month, or that month's last day. */
export function addMonths(day: string, months: number): string {
  const first = new Date(`${monthOf(day)}T00:00Z`);
  first.setUTCMonth(first.getUTCMonth() + months);
  const target = first.toISOString().slice(0, 'yyyy-mm-dd'.length);
  const daysInMonth = new Date(Date.UTC(first.getUTCFullYear(), first.getUTCMonth() + 1, 0)).getUTCDate();
  return addDays(target, Math.min(Number(day.slice(-2)), daysInMonth) - 1);
}

/** The weeks, from Sunday to Saturday, that show a month. Always six: the calendar's arrows stay under the mouse. */
export function monthWeeks(month: string): string[][] {
  const first = monthOf(month);
  const sunday = addDays(first, -weekday(first));
  return Array.from({ length: 6 }, (_, week) => Array.from({ length: 7 }, (_, day) => addDays(sunday, 7 * week + day)));
}

/** Where a key leads from a day in the calendar; null for a key that doesn't move. */
export function dayAfterKey(day: string, key: string): string | null {
  const days = dayKeys[key];
  if (days) return addDays(day, days);
  if (key === 'PageUp') return addMonths(day, -1);
  if (key === 'PageDown') return addMonths(day, 1);
  if (key === 'Home') return addDays(day, -weekday(day));
  if (key === 'End') return addDays(day, 6 - weekday(day));
  return null;
}

const dayKeys: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 };

function weekday(day: string): number {
  return new Date(`${day}T00:00Z`).getUTCDay();
}
