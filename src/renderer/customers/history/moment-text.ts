import { formatDateTimeSecondsBr } from '../../data/dates.ts';

/** 05/03/2024 às 14:07 on this device's clock. What can't be read stays as it came. */
export function momentText(moment: string | null | undefined): string {
  if (!moment) return 'Data não disponível';
  return formatDateTimeSecondsBr(moment).replace(' ', ' às ').slice(0, -':ss'.length) || moment;
}
