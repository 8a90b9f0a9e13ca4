import { formatDateBR } from '../../data/dates.ts';

// A due date is a day on the calendar: a time that comes after it says nothing.

/** Negative when it has passed; null when there is no readable date. */
export function daysUntilDue(dueDate: string | null | undefined, today: string): number | null {
  const days = (Date.parse(`${dueDate?.slice(0, 10)}T00:00Z`) - Date.parse(`${today}T00:00Z`)) / 86_400_000;
  return Number.isNaN(days) ? null : days;
}

/** 05/01/2027 */
export function formatIsoDateBr(dueDate: string): string {
  return formatDateBR(dueDate.slice(0, 10));
}
