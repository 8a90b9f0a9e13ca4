import { formatDateBR } from '../data/dates.ts';
import { formatCentavos } from '../data/money.ts';

/** 05/03/2024 */
export const formatDateBRStaff: (date: Date) => string = formatDateBR;

export function formatCentavosBRLStaff(centavos: number | null | undefined): string {
  return formatCentavos(centavos ?? 0);
}

export function formatCentavosOrDash(centavos: number | null | undefined): string {
  return centavos ? formatCentavos(centavos) : '-';
}
