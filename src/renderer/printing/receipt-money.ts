import { formatCentavos } from '../data/money.ts';
import { finiteNumber } from '../data/numbers.ts';

export function formatCentavosBRLComanda(centavos: unknown): string {
  return formatCentavos(finiteNumber(centavos));
}

/** 12,50% */
export function formatServiceFeePercent(percent: number | null | undefined): string {
  return `${(percent || 0).toFixed(2).replace('.', ',')}%`;
}
