import { todaySaoPaulo } from './days.ts';

/** What is wrong with the day, yyyy-mm-dd, on which a debt made `now` falls due: a past one would charge a fine at once. */
export function dueDayFault(day: string, now?: Date): string | null {
  return day && day.slice(0, 'yyyy-mm-dd'.length) < todaySaoPaulo(now)
    ? 'O vencimento não pode estar no passado.'
    : null;
}
