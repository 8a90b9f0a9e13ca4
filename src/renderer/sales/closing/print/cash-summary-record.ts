import { formatDateTimeSecondsBr } from '../../../data/dates.ts';
import type { ResumoCaixa } from '../../caixa-record.ts';
import { cashClosingBalance, debtsReceived } from '../shift-summary.ts';

/** A shift as it is printed. Amounts in reais. */
export interface ResumoCaixaImpressao extends Partial<ResumoCaixa> {
  saldoEmCaixa: number;
  /** What the document states of the register. Absent: open. */
  isOpen?: boolean;
}

/** How the closing screen stands when a summary is printed. */
export interface ShownShift {
  /** Of the register now. */
  isOpen: boolean;
  /** The chosen day; empty for the current shift. */
  day: string;
  /** The day of the register's latest opening or closing. */
  openedOn: string | undefined;
  /** Typed for the current shift's closing. */
  note: string;
}

export function cashSummaryToPrint(
  summary: ResumoCaixa,
  { isOpen, day, openedOn, note }: ShownShift,
  withProducts: boolean,
): ResumoCaixaImpressao {
  return {
    ...summary,
    produtosVendidos: withProducts ? summary.produtosVendidos : undefined,
    observacao: summary.observacao || (day ? '' : note) || undefined,
    saldoEmCaixa: cashClosingBalance(summary),
    isOpen: isOpen && (!day || (openedOn !== undefined && day >= openedOn)),
  };
}

/** What the roll and the sheet both say, before each puts it into its own words. */
export function cashSummaryContent(summary: ResumoCaixaImpressao) {
  const isOpen = summary.isOpen !== false;
  const { inicio, fim, inicioFormatado, fimFormatado } = summary.periodo ?? {};
  const period =
    inicioFormatado && fimFormatado
      ? [inicioFormatado, fimFormatado]
      : inicio && fim && [formatDateTimeSecondsBr(inicio), formatDateTimeSecondsBr(fim)];
  return {
    isOpen,
    title: isOpen ? 'RESUMO DE CAIXA' : 'FECHAMENTO DE CAIXA',
    period: period || undefined,
    figures: figuresOf(summary),
    methods: (summary.vendasPorFormaPagamento ?? []).filter(({ total }) => total !== 0),
    products: (summary.produtosVendidos ?? []).filter(({ total }) => total > 0),
  };
}

export interface Figure {
  label: string;
  reais: number;
  /** Of cash put in or taken out. */
  sign?: '+' | '-';
}

function figuresOf(summary: ResumoCaixaImpressao): Figure[] {
  const fees = summary.totalTaxas ?? 0;
  const whenAny: Figure[] = [
    { label: counted('Recebido de Dívidas', summary.quantidadeDeRecebimentos), reais: debtsReceived(summary) },
    { label: 'Cargas de Crédito', reais: summary.cargasCredito ?? 0 },
    { label: 'Entradas de Caixa', reais: summary.totalEntradas ?? 0, sign: '+' },
    { label: 'Saídas de Caixa', reais: summary.totalSaidas ?? 0, sign: '-' },
    // Below zero: those of an earlier shift's payments that were given back.
    { label: 'Taxas', reais: Math.abs(fees), sign: fees < 0 ? '+' : '-' },
  ];
  return [
    { label: 'Fundo de Abertura', reais: summary.valorAbertura ?? 0 },
    { label: counted('Vendas Pagas', summary.quantidadeVendas), reais: summary.totalVendas ?? 0 },
    ...whenAny.filter(({ reais }) => reais !== 0),
  ];
}

function counted(label: string, count: number | undefined): string {
  return count ? `${label} (${count})` : label;
}

/** 2 or 0,750. */
export function soldQuantityText(quantity: number): string {
  return Number.isInteger(quantity) ? String(quantity) : Number(quantity).toFixed(3).replace('.', ',');
}

/** Who prints, and when. */
export interface Issue {
  operator: string;
  time: string;
}
