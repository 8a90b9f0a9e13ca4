import { toCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { formatKg, isWeighedProduct } from '../../data/product-units.ts';
import type { DashboardOverview } from '../dashboard-record.ts';

export function averageTicket({ total, count }: DashboardOverview['salesPeriod']): number {
  return count > 0 ? finiteNumber(total) / count : 0;
}

/** In percent, with one decimal and a point. */
export function paymentShares(summary: DashboardOverview['paymentSummary']): string[] {
  const centavos = summary.map(({ total }) => toCentavos(finiteNumber(total)));
  const sum = centavos.reduce((total, amount) => total + amount, 0);
  return centavos.map((amount) => (sum > 0 ? ((amount / sum) * 100).toFixed(1) : '0'));
}

/** Mar/2026 of 3/2026. */
export function monthLabel(mes: string): string {
  const [month, year] = mes.split('/');
  return `${MONTHS[Number(month) - 1] ?? month}/${year}`;
}

export function soldQuantity(item: DashboardOverview['topProductsPeriod'][number]): string {
  return isWeighedProduct(item) ? `${formatKg(item.totalSold)} kg` : `${Math.round(item.totalSold)} un.`;
}

const MONTHS = ['Jan', 'Fev', 'Mar', 'Abr', 'Mai', 'Jun', 'Jul', 'Ago', 'Set', 'Out', 'Nov', 'Dez'];
