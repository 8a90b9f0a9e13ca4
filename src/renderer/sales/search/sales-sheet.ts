/*
 * Lays sales out as one sheet, with a title, a width and a cell function for each column. Nothing
 * is read from a sale until a cell function is called with it.
 */
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import type { Sheet } from '../../data/workbook.ts';
import { paymentLabel } from '../payment-label.ts';
import type { VendaBusca } from '../venda-record.ts';
import { originLabel } from './sale-labels.ts';

/** The sales as the accountant gets them. */
export function salesSheet(rows: readonly VendaBusca[], formas: readonly FormaPagamento[]): Sheet<VendaBusca> {
  // Names fall through with ||, so an empty clienteNome gives way to the next field. The total
  // uses ??, so a valorExibido of 0 stands even when valorTotal is 10.
  return {
    name: 'Vendas',
    rows,
    columns: [
      { title: 'Data', width: 18, cell: (sale) => sale.dataCriacao },
      { title: 'Consumidor', width: 28, cell: (sale) => sale.clienteNome || sale.cliente || sale.nomeConsumidor || '' },
      { title: 'Origem', width: 18, cell: originLabel },
      { title: 'Responsável', width: 22, cell: (sale) => sale.responsavelVenda ?? '' },
      { title: 'Valor total', width: 14, cell: (sale) => Number(sale.valorExibido ?? sale.valorTotal ?? 0) },
      { title: 'Pagamento', width: 22, cell: (sale) => paymentLabel(sale.formaPagamento, formas) },
      { title: 'Status', width: 16, cell: (sale) => capitalised(sale.statusPagamento ?? '') },
    ],
  };
}

/**
 * Touches the first letter alone: 'aprovado parcial' becomes 'Aprovado parcial'. Empty text stays
 * empty.
 */
function capitalised(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}
