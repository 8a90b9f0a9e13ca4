import { formatDateBR } from '../../data/dates.ts';
import { formatCurrency } from '../../data/money.ts';
import { formatSaleDateTime } from '../../sales/sale-date-time.ts';
import type { VendaBusca } from '../../sales/venda-record.ts';
import type { VendasFilter } from '../../sales/vendas.ts';
import type { ListagemVendas } from './listagem-vendas-record.ts';

/** As typed; with all three empty, the sales of today are meant. */
export interface SecondCopyFilter {
  numero: string;
  /** yyyy-mm-dd. */
  data: string;
  /** Reais, with a decimal point: the exact total. */
  valor: string;
}

export const noFilter: SecondCopyFilter = { numero: '', data: '', valor: '' };

export function isFiltered({ numero, data, valor }: SecondCopyFilter): boolean {
  return Boolean(numero || data || valor);
}

export function searchOf(filter: SecondCopyFilter, today: string): VendasFilter {
  const day = isFiltered(filter) ? filter.data : today;
  return { q: filter.numero, startDate: day, endDate: day, minValue: filter.valor, maxValue: filter.valor };
}

export function listingOf(sales: readonly VendaBusca[], filter: SecondCopyFilter, today: string): ListagemVendas {
  const { numero, data, valor } = filter;
  const parts = [
    numero && `Nº: ${numero}`,
    data && `Data: ${formatDateBR(data)}`,
    valor && `Valor: ${formatCurrency(valor)}`,
  ];
  return {
    filtroDescricao: parts.filter(Boolean).join(' · ') || `Vendas de hoje (${formatDateBR(today)})`,
    itens: sales.map((sale) => ({
      id: sale.id,
      numeroVenda: [sale.numero_venda, undoneText(sale) && `(${undoneText(sale).toLowerCase()})`]
        .filter(Boolean)
        .join(' '),
      dataFormatada: formatSaleDateTime(sale.dataCriacao),
      cliente: sale.cliente || null,
      valor: Number(sale.valorTotal) || 0,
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
