import { formatDateBR, parseDateValue } from '../data/dates.ts';

/** The calendar day that a text begins with, whatever time and zone follow: 2026-03-10T23:30Z is 10/03/2026. */
export function formatReferenceDateBr(text: string | null | undefined): string {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)/.exec(text ?? '') ?? [];
  return day ? `${day}/${month}/${year}` : formatMomentDay(text);
}

/** The day on which a time falls on this device. What can't be read stays as it was received. */
export function formatMomentDay(text: string | null | undefined): string {
  if (!text) return '-';
  return parseDateValue(text) ? formatDateBR(text) : text;
}
