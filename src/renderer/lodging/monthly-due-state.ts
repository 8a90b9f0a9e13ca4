import { parseDateValue } from '../data/dates.ts';

/**
 * A monthly stay is about to fall due from five days before its day of the month to the end of that month. Its day is that of
 * the check-in, or the last one of a shorter month.
 */
export function monthlyDueState(checkin: string | null | undefined, now = new Date()): 'vencendo' | null {
  const start = parseDateValue(checkin);
  if (!start) return null;
  const lastDay = new Date(now.getFullYear(), now.getMonth() + 1, 0).getDate();
  return Math.min(start.getDate(), lastDay) - now.getDate() <= 5 ? 'vencendo' : null;
}
