import { formatDateTimeSecondsBr } from '../data/dates.ts';

/** The `criado_em` of quotes, service orders and last sales on this device's clock: 10/03/2024 14:30. Empty for none. */
export function formatCriadoEm(criado_em: string | null | undefined): string {
  return formatDateTimeSecondsBr(criado_em).slice(0, '10/03/2024 14:30'.length);
}

/** The day of a validity or a deadline, yyyy-mm-dd. A time that comes with it means nothing, whatever its zone. */
export function calendarDay(date: string | null | undefined): string {
  return date?.slice(0, 'yyyy-mm-dd'.length) ?? '';
}
