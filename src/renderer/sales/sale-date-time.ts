import { formatDateTimeBR, parseDateBr } from '../data/dates.ts';

/** 21/12/2026 14:05, from the server's display text or from an instant. What can't be read stays as it came. */
export function formatSaleDateTime(value: string | number | null | undefined, absent = '—'): string {
  if (!value) return absent;
  const text = String(value);
  if (text.includes('/')) return text.replace(/^(\S+ [^:]*:[^:]*):.*/, '$1');

  const date = /^\d+$/.test(text) ? new Date(Number(text)) : parseDateBr(text);
  return Number.isNaN(date.getTime()) ? text : formatDateTimeBR(date).replace(',', '');
}
