import { addDays } from '../data/days.ts';
import { addMonths, monthOf } from '../shell/ui/fields/calendar-days.ts';

/** The first and the last day of the month in which a day lies, as the list of appointments asks for them. */
export function monthRange(day: string): { data_inicio: string; data_fim: string } {
  const data_inicio = monthOf(day);
  return { data_inicio, data_fim: addDays(addMonths(data_inicio, 1), -1) };
}
