/** The n-th of a weekday (0 is Sunday) in a month (0 is January), or its last one when there is no n-th. */
export function nthWeekdayOfMonth(year: number, month: number, weekday: number, n: number): Date {
  const first = 1 + ((7 + weekday - new Date(year, month, 1).getDay()) % 7);
  const lastDay = new Date(year, month + 1, 0).getDate();
  const weeks = Math.min(n - 1, Math.floor((lastDay - first) / 7));
  return new Date(year, month, first + 7 * weeks);
}
