import { parseDateValue } from '../data/dates.ts';
import type { Comanda } from './comanda-record.ts';

export type MonthlyDueState = 'vencido' | 'vencendo';

const WARNING_DAYS = 5;

/** A monthly room falls due on its check-in's day of every month. Payments play no part: each month starts afresh. */
export function monthlyDueState(checkin: string | null | undefined, today = new Date()): MonthlyDueState | null {
  const date = parseDateValue(checkin);
  if (!date) return null;
  const lastDay = new Date(today.getFullYear(), today.getMonth() + 1, 0).getDate();
  const daysLeft = Math.min(date.getDate(), lastDay) - today.getDate();
  if (daysLeft < 0) return 'vencido';
  return daysLeft <= WARNING_DAYS ? 'vencendo' : null;
}

export function isMonthlyRoom({ tipo_comanda }: Pick<Comanda, 'tipo_comanda'>): boolean {
  return tipo_comanda === 'quarto_mensal';
}
