import { parseDateBr } from '../../data/dates.ts';
import { todaySaoPaulo } from '../../data/days.ts';
import { formatCurrency, toCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import type { DinheiroGavetaDetalhe, PeriodoCaixa, ResumoCaixa } from '../caixa-record.ts';
import { formatSaleDateTime } from '../sale-date-time.ts';

// Amounts come and go in reais, as the register's records have them.

/** "Saldo em Caixa": what the closing records. */
export function cashClosingBalance(summary: ResumoCaixa): number {
  const { valorAbertura, totalVendas, cargasCredito, totalEntradas, totalSaidas, totalTaxas } = summary;
  const cameIn = sumReais([valorAbertura, totalVendas, cargasCredito, debtsReceived(summary), totalEntradas]);
  return sumReais([cameIn, -sumReais([totalSaidas, totalTaxas])]);
}

/** What lies in the drawer, to be counted at the closing. */
export const CASH_NAME = 'Dinheiro em espécie no caixa';

/** What the counted cash may hold beyond the stated one. */
export function depositsNote({ sinaisDeReservas = 0 }: Partial<ResumoCaixa>): string | null {
  if (sinaisDeReservas === 0) return null;
  return `Some os sinais de reservas pagos em dinheiro (${formatCurrency(sinaisDeReservas)} ao todo)`;
}

export function debtsReceived({ recebimentosDeDividas }: Partial<Pick<ResumoCaixa, 'recebimentosDeDividas'>>): number {
  return sumReais((recebimentosDeDividas ?? []).map(({ total }) => total));
}

export function drawerTotals(detalhes: readonly DinheiroGavetaDetalhe[]) {
  return {
    cashSales: sumReais(detalhes.map(({ valorDinheiro }) => valorDinheiro)),
    received: sumReais(detalhes.map(cashHandedOver)),
    change: sumReais(detalhes.map(({ troco }) => troco)),
    net: sumReais(detalhes.map(({ liquidoGaveta }) => liquidoGaveta)),
  };
}

/** Nothing where cash was only given back, as after an exchange for something cheaper. */
export function cashHandedOver({ recebido, valorDinheiro }: DinheiroGavetaDetalhe): number {
  return finiteNumber(recebido) || Math.max(0, finiteNumber(valorDinheiro));
}

/** Added up in centavos. What is absent or no number counts as 0. */
export function sumReais(amounts: readonly unknown[]): number {
  return amounts.reduce<number>((sum, amount) => sum + toCentavos(finiteNumber(amount)), 0) / 100;
}

/** The shift's span; without one, its day. */
export function shiftDescription({ periodo, data }: Pick<ResumoCaixa, 'periodo' | 'data'>): string {
  const day = parseDateBr(data);
  return periodText(periodo) || (Number.isNaN(day.getTime()) ? (data ?? '') : longDayFormat.format(day));
}

/** As the server words it, else in São Paulo's time. Empty when there was no shift. */
export function periodText(periodo: PeriodoCaixa | undefined): string {
  if (periodo?.inicioFormatado && periodo.fimFormatado) return `${periodo.inicioFormatado} até ${periodo.fimFormatado}`;
  const span = spanOf(periodo);
  return span ? spanText(span) : '';
}

/** yyyy-mm-dd, from a summary's day in either of its forms. A missing month or day is the first. */
export function summaryDay(data: string | undefined): string {
  if (!data || !/[/-]/.test(data)) return todaySaoPaulo();
  const [year, month = '1', day = '1'] = data.includes('/') ? data.split('/').toReversed() : data.split('-');
  return `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
}

export type Span = readonly [start: Date, end: Date];

export function spanOf(periodo: PeriodoCaixa | undefined): Span | undefined {
  const span = [parseDateBr(periodo?.inicio), parseDateBr(periodo?.fim)] as const;
  return span.some((end) => Number.isNaN(end.getTime())) ? undefined : span;
}

export function spanText(span: Span): string {
  return span.map((end) => formatSaleDateTime(end.getTime())).join(' até ');
}

const longDayFormat = new Intl.DateTimeFormat('pt-BR', { day: '2-digit', month: 'long', year: 'numeric' });
