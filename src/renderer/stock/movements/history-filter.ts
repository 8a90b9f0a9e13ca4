import { parseDateBr } from '../../data/dates.ts';
import { addDays, todaySaoPaulo } from '../../data/days.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { searchKey } from '../../data/search-text.ts';
import { classifyMovimentoOrigem, formatMovimentoMotivo, type MovimentoEstoque } from './movimentos-estoque-record.ts';

export const STOCK_HISTORY_PERIODS = [
  { value: 'tudo', label: 'Todo o período' },
  { value: 'hoje', label: 'Hoje' },
  { value: '7', label: 'Últimos 7 dias' },
  { value: '30', label: 'Últimos 30 dias' },
  { value: 'mes', label: 'Este mês' },
  { value: 'personalizado', label: 'Escolher datas' },
] as const;

export const STOCK_HISTORY_ORIGINS = [
  { value: 'todas', label: 'Todas as origens' },
  { value: 'vendas', label: 'Vendas' },
  { value: 'compras', label: 'Compras' },
  { value: 'cancelamentos', label: 'Cancelamentos e trocas' },
  { value: 'ajustes', label: 'Ajustes e perdas' },
  { value: 'contratos', label: 'Locação' },
] as const;

export interface HistoryFilter {
  periodo: (typeof STOCK_HISTORY_PERIODS)[number]['value'];
  /** The days of "personalizado"; either may be empty. */
  de: string;
  ate: string;
  origem: (typeof STOCK_HISTORY_ORIGINS)[number]['value'];
  busca: string;
}

export const noHistoryFilter: HistoryFilter = { periodo: 'tudo', de: '', ate: '', origem: 'todas', busca: '' };

export function isFilterActive({ periodo, origem, busca }: HistoryFilter): boolean {
  return periodo !== 'tudo' || origem !== 'todas' || busca.trim() !== '';
}

export function filterMovimentosEstoque<Movimento extends MovimentoEstoque>(
  movimentos: readonly Movimento[],
  { periodo, de, ate, origem, busca }: HistoryFilter,
  today = todaySaoPaulo(),
): Movimento[] {
  const range = stockHistoryPeriodRange(periodo, de, ate, today);
  const sought = searchKey(busca);
  return movimentos.filter(
    (movimento) =>
      (!range || isWithin(saoPauloIsoDate(movimento.criado_em), range)) &&
      (origem === 'todas' || classifyMovimentoOrigem(movimento) === origem) &&
      (!sought || searchKey(formatMovimentoMotivo(movimento.motivo)).includes(sought)),
  );
}

type DayRange = Pick<HistoryFilter, 'de' | 'ate'>;

/** Both days count; null where the period sets no bound. */
function stockHistoryPeriodRange(
  periodo: HistoryFilter['periodo'],
  de: string,
  ate: string,
  today: string,
): DayRange | null {
  switch (periodo) {
    case 'tudo':
      return null;
    case 'hoje':
      return { de: today, ate: today };
    case 'mes':
      return { de: today.replace(/\d\d$/, '01'), ate: today };
    case 'personalizado':
      return de || ate ? { de: de || '0000-01-01', ate: ate || '9999-12-31' } : null;
    default:
      return { de: addDays(today, 1 - Number(periodo)), ate: today };
  }
}

/** Empty for a time that can't be read, which lies within no period. */
function saoPauloIsoDate(time: string): string {
  const date = parseDateBr(time);
  return Number.isNaN(date.getTime()) ? '' : todaySaoPaulo(date);
}

function isWithin(day: string, { de, ate }: DayRange): boolean {
  return day >= de && day <= ate;
}

export function totalQuantity(movimentos: readonly MovimentoEstoque[]): number {
  return movimentos.reduce((total, { quantidade }) => total + finiteNumber(quantidade), 0);
}
