import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatDateTimeSecondsBr } from '../../data/dates.ts';
import { formatCurrency } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { html } from '../../printing/html.ts';
import { printablePage } from '../../printing/printable-page.ts';
import type { ProductReportRow } from './report-rows.ts';

export function buildProductReportA4Html(
  rows: readonly ProductReportRow[],
  company: Partial<Empresa>,
  destino: 'pdf' | 'print',
  now = new Date(),
): string {
  const title = destino === 'pdf' ? 'Relatório de Produtos' : 'Lista de Produtos';
  return printablePage({
    title,
    styles,
    body: html`
      <header>
        <div class="company">${company.nome_fantasia || company.nome || 'Tolvarin'}</div>
        <h1>${title}</h1>
        <p>${rows.length} ${rows.length === 1 ? 'produto' : 'produtos'} - ${formatDateTimeSecondsBr(now)}</p>
      </header>
      <table>
        <thead>
          <tr>
            <th>Produto</th>
            <th class="number">Preço de venda</th>
            <th class="number">Qtd atual</th>
            <th class="status">Status do estoque</th>
          </tr>
        </thead>
        <tbody>${rows.map(tableRow)}</tbody>
      </table>`,
  });
}

const tableRow = ({ nome, preco, estoque, unidade, status }: ProductReportRow) => html`<tr>
  <td>${nome}</td>
  <td class="number">${formatCurrency(preco)}</td>
  <td class="number">${formatNumberBR(estoque)} ${unidade}</td>
  <td class="status">${status}</td>
</tr>`;

// Printers of the desktop edition leave no margins, so the text keeps its own, on each sheet again.
const styles = `
  @page { size: A4; margin: 0; }
  body { box-sizing: border-box; width: 210mm; margin: 0; padding: 12mm; box-decoration-break: clone; color: #111;
    background: #fff; font: 12px/1.35 Arial, Helvetica, sans-serif; }
  header { margin-bottom: 14px; }
  .company { font-size: 10px; font-weight: bold; letter-spacing: 0.06em; text-transform: uppercase; }
  h1 { margin: 2px 0; font-size: 20px; }
  p { margin: 0; color: #555; }
  table { width: 100%; border-collapse: collapse; }
  tr { break-inside: avoid; }
  th, td { padding: 5px 8px; border-bottom: 1px solid #ccc; text-align: left; vertical-align: top; }
  th { border-bottom-color: #111; }
  th:first-child, td:first-child { width: 100%; padding-left: 0; overflow-wrap: anywhere; }
  .number { text-align: right; white-space: nowrap; }
  .status { padding: 5px 0 5px 20px; white-space: nowrap; }
`;
