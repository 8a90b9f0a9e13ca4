import type { DaySales } from './sales-groups.ts';

/** Where the user stands in a day's sales. */
export interface SalesView {
  mode: 'item' | 'pagamento';
  /** The list that is open; null for the summary. */
  list: keyof DaySales | null;
  /** The group of the list that is open. */
  nome: string | null;
}

export const SUMMARY: SalesView = { mode: 'item', list: null, nome: null };

/** " em terça-feira, 10 de março de 2026", or nothing for all days. */
export function onDayText(day: string): string {
  return day && ` em ${longDay.format(new Date(`${day}T12:00`))}`;
}

const longDay = new Intl.DateTimeFormat('pt-BR', { dateStyle: 'full' });
