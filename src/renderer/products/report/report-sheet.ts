import type { Sheet } from '../../data/workbook.ts';
import { freeStock } from '../product-status-rules.ts';
import type { ProductReportRow } from './report-rows.ts';

/** Cost and reservations get their columns only where some product has one. */
export function productReportSheet(
  rows: readonly ProductReportRow[],
  incluirTamanho: boolean,
): Sheet<ProductReportRow> {
  const hasCost = rows.some(({ custo }) => custo !== null);
  const hasReserved = rows.some(({ estoque_reservado }) => estoque_reservado > 0);
  return {
    name: 'Produtos',
    rows,
    columns: [
      { title: 'Produto', width: 42, cell: (row) => row.nome },
      { title: 'Código de barras', width: 18, cell: (row) => row.codigo_barras },
      { title: 'Custo', width: 14, cell: (row) => row.custo, hidden: !hasCost },
      { title: 'Qtd atual', width: 12, cell: (row) => row.estoque },
      { title: 'Reservado', width: 12, cell: (row) => row.estoque_reservado, hidden: !hasReserved },
      { title: 'Disponível', width: 12, cell: freeStock, hidden: !hasReserved },
      { title: 'Unidade', width: 10, cell: (row) => row.unidade },
      { title: 'Tamanho', width: 14, cell: (row) => row.tamanho, hidden: !incluirTamanho },
      { title: 'Status do estoque', width: 22, cell: (row) => row.status },
    ],
  };
}
