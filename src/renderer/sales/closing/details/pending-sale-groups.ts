import { addDays, saoPauloDay, todaySaoPaulo } from '../../../data/days.ts';
import { groupById } from '../../../data/group-by-id.ts';
import { finiteNumber } from '../../../data/numbers.ts';
import type { PeriodoCaixa } from '../../caixa-record.ts';
import type { VendaBusca } from '../../venda-record.ts';
import { type Span, spanOf, summaryDay, sumReais } from '../shift-summary.ts';

export interface Shift {
  /** The summary's day. */
  data?: string;
  periodo?: PeriodoCaixa;
  caixaAberto: boolean;
}

export interface CustomerGroup {
  name: string;
  sales: VendaBusca[];
  /** Reais. */
  total: number;
  items: number;
  /** HH:mm of the newest sale; empty when no date can be read. */
  lastTime: string;
}

/** The days in which the sales of a shift are searched. */
export function shiftDays({ data, periodo, caixaAberto }: Shift, today = todaySaoPaulo()) {
  const span = spanOf(periodo);
  if (span) return { startDate: saoPauloDay(span[0]), endDate: saoPauloDay(span[1]) };
  const day = caixaAberto ? summaryDay(data) : addDays(today, -1);
  return { startDate: day, endDate: day };
}

/** Of the sales found, those that still owe something and were made within the span, both ends included. */
export function pendingSalesWithin(sales: readonly VendaBusca[], span: Span | undefined): VendaBusca[] {
  const pending = sales.filter(({ statusPagamento }) => ['pendente', 'aprovado parcial'].includes(statusPagamento));
  if (!span) return pending;
  const [start, end] = [saoPauloClock.format(span[0]), saoPauloClock.format(span[1])];
  return pending.filter((sale) => clockOf(sale) >= start && clockOf(sale) <= end);
}

/** In the order of each customer's first sale. */
export function groupByCustomer(sales: readonly VendaBusca[]): CustomerGroup[] {
  const byName = groupById(sales, ({ cliente }) => cliente || 'Cliente não identificado');
  return Array.from(byName, ([name, ofCustomer]) => ({
    name,
    sales: ofCustomer,
    total: sumReais(ofCustomer.map(({ valorTotal }) => valorTotal)),
    items: ofCustomer.reduce((sum, { quantidadeItens }) => sum + finiteNumber(quantidadeItens), 0),
    lastTime: saleTime(ofCustomer.reduce((newest, sale) => (clockOf(sale) > clockOf(newest) ? sale : newest))),
  }));
}

/** HH:mm; empty when the date can't be read. */
export function saleTime(sale: VendaBusca): string {
  return clockOf(sale).slice('yyyy-mm-dd '.length, -':ss'.length);
}

/** The server writes a sale's time by São Paulo's clock, whatever this device's shows. As yyyy-mm-dd hh:mm:ss it sorts. */
function clockOf({ dataCriacao }: VendaBusca): string {
  const [, day, month, year, time] = /^(\d\d)\/(\d\d)\/(\d{4}),? (\d\d:\d\d:\d\d)$/.exec(dataCriacao) ?? [];
  return time ? `${year}-${month}-${day} ${time}` : '';
}

// Sweden writes its times the ISO way.
const saoPauloClock = new Intl.DateTimeFormat('sv-SE', {
  dateStyle: 'short',
  timeStyle: 'medium',
  timeZone: 'America/Sao_Paulo',
});
