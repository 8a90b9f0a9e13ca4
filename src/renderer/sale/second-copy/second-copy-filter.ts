import { formatDateBR } from '../../data/dates.ts';
import { todayAfterNight, todaySaoPaulo } from '../../data/days.ts';
import { formatCentavos, parseReaisText } from '../../data/money.ts';
import { formatSaleDateTime } from '../../sales/sale-date-time.ts';
import type { VendaBusca } from '../../sales/venda-record.ts';
import type { VendasFilter } from '../../sales/vendas.ts';
import type { ListagemVendas } from './listagem-vendas-record.ts';

/** As typed; with all three empty, the latest sales are meant. */
export interface SecondCopyFilter {
  numero: string;
  /** yyyy-mm-dd. */
  data: string;
  /** Reais: the exact total. */
  valor: string;
}

export const noFilter: SecondCopyFilter = { numero: '', data: '', valor: '' };

/** Of the latest sales: today, and after midnight the evening before. */
interface LatestDays {
  first: string;
  today: string;
}

export function latestDays(now = new Date()): LatestDays {
  return { first: todayAfterNight(now), today: todaySaoPaulo(now) };
}

/** Above the list, and in place of an empty one. */
export function listTexts(filter: SecondCopyFilter, { first, today }: LatestDays): { title: string; nothing: string } {
  if (isFiltered(filter)) return { title: 'Resultados', nothing: 'Nenhuma venda encontrada' };
  return first < today
    ? { title: 'Vendas desde ontem', nothing: 'Nenhuma venda realizada desde ontem' }
    : { title: 'Vendas de hoje', nothing: 'Nenhuma venda realizada hoje' };
}

export function searchOf(filter: SecondCopyFilter, { first, today }: LatestDays): VendasFilter {
  const { numero, data, valor } = filter;
  const days = isFiltered(filter) ? { startDate: data, endDate: data } : { startDate: first, endDate: today };
  const reais = valor && String(parseReaisText(valor) / 100);
  return { q: numero, ...days, minValue: reais, maxValue: reais };
}

function isFiltered({ numero, data, valor }: SecondCopyFilter): boolean {
  return Boolean(numero || data || valor);
}

export function listingOf(sales: readonly VendaBusca[], filter: SecondCopyFilter, days: LatestDays): ListagemVendas {
  const { numero, data, valor } = filter;
  const parts = [
    numero && `Nº: ${numero}`,
    data && `Data: ${formatDateBR(data)}`,
    valor && `Valor: ${formatCentavos(parseReaisText(valor))}`,
  ];
  return {
    filtroDescricao:
      parts.filter(Boolean).join(' · ') || `${listTexts(filter, days).title} (${formatDateBR(days.first)})`,
    itens: sales.map((sale) => ({
      id: sale.id,
      numeroVenda: [sale.numero_venda, undoneText(sale) && `(${undoneText(sale).toLowerCase()})`]
        .filter(Boolean)
        .join(' '),
      dataFormatada: formatSaleDateTime(sale.dataCriacao),
      cliente: sale.cliente || null,
      valor: Number(sale.valorTotal) || 0,
      isUndone: undoneText(sale) !== '',
    })),
  };
}

/** Empty for a sale that stands. */
export function undoneText({ statusPagamento }: VendaBusca): string {
  if (statusPagamento === 'cancelado') return 'Cancelada';
  return statusPagamento === 'estornado' ? 'Estornada' : '';
}

export function salesCountText(count: number): string {
  return count === 1 ? '1 venda' : `${count} vendas`;
}
