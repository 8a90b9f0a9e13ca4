import { addDays, todaySaoPaulo } from './days.ts';

/** When a debt made `today` falls due. A customer's 0 days are a field left empty: due at once, it would be fined the next morning. */
export function usualDueDay(days: number, today: string): string {
  return addDays(today, days || 30);
}

/** What is wrong with the day, yyyy-mm-dd, on which a debt made `now` falls due: a past one would charge a fine at once. */
export function dueDayFault(day: string, now?: Date): string | null {
  return day && day.slice(0, 'yyyy-mm-dd'.length) < todaySaoPaulo(now)
    ? 'O vencimento não pode estar no passado.'
    : null;
}
