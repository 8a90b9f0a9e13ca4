import { addDays, localDay } from '../../../data/days.ts';

const MORNING_HOUR = 6;

/** An evening ends in the morning: until then its list takes in the orders that come after midnight. */
export function lastDayOfEvening(day: string, now: Date): string {
  const today = localDay(now);
  return now.getHours() < MORNING_HOUR && addDays(day, 1) === today ? today : day;
}
