/*
 * Writes product or service results to a spreadsheet for download. Both exports share one column
 * layout and differ in the heading, sheet name and file name.
 */
import { formatCurrency } from '../../data/money.ts';
import { downloadWorkbook } from '../../data/workbook.ts';
import type { DayRange } from '../../shell/ui/fields/period-fields.tsx';
import type { ResultadoItem } from '../dashboard-record.ts';

/** All rows as they are searched and sorted, whatever page is open. */
export function exportarResultadoProdutos(rows: readonly ResultadoItem[], period: DayRange): Promise<void> {
  return exportResults('Produto', 'resultado-produtos', rows, period);
}

export function exportarResultadoServicos(rows: readonly ResultadoItem[], period: DayRange): Promise<void> {
  return exportResults('Serviço', 'resultado-servicos', rows, period);
}

/**
 * Both days go into the name, so exports of different periods stay apart:
 * resultado-produtos-2026-03-01-a-2026-03-31.xlsx.
 */
function exportResults(
  title: string,
  fileName: string,
  rows: readonly ResultadoItem[],
  { startDate, endDate }: DayRange,
): Promise<void> {
  // Money cells hold formatted text, while quantity and margin are passed on as they come. Rows
  // keep the order they were given in.
  return downloadWorkbook<[ResultadoItem]>(`${fileName}-${startDate}-a-${endDate}.xlsx`, {
    name: `Resultado por ${title}`,
    columns: [
      { title, width: 35, cell: ({ nome }) => nome },
      { title: 'Qtd', width: 8, cell: ({ quantidade }) => quantidade },
      { title: 'Receita', width: 16, cell: ({ receita }) => formatCurrency(receita) },
      { title: 'Custo', width: 16, cell: ({ custo }) => formatCurrency(custo) },
      { title: 'Lucro', width: 16, cell: ({ lucro }) => formatCurrency(lucro) },
      { title: 'Margem (%)', width: 12, cell: ({ margem }) => margem },
    ],
    rows,
  });
}
