import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatDateTimeSecondsBr } from '../../data/dates.ts';
import { formatDecimal2 } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { companyHeader } from '../../printing/company-header.ts';
import { html } from '../../printing/html.ts';
import type { PrintContext } from '../../printing/print-context.ts';
import { receiptFontSize, receiptPage } from '../../printing/receipt-page.ts';
import type { ProductReportRow } from './report-rows.ts';

export function buildProductReportThermalHtml(
  rows: readonly ProductReportRow[],
  paper: PrintContext,
  now = new Date(),
): string {
  return receiptPage({
    title: 'Relatorio de Produtos',
    paper,
    fontSize: receiptFontSize(paper.paperWidth),
    styles,
    body: html`<main class="receipt-root">
      ${companyHeader(headerFacts(paper.company))}
      <hr>
      <div class="center bold">RELATORIO DE PRODUTOS</div>
      <hr>
      <div>EMITIDO EM: ${formatDateTimeSecondsBr(now)}</div>
      <div>TOTAL DE PRODUTOS: ${rows.length}</div>
      <hr>
      <table>
        <tr>
          <th class="idx-col">#</th>
          <th class="desc-col">PRODUTO</th>
          <th class="qty-col">QTD</th>
          <th class="value-col">VENDA</th>
        </tr>
        ${rows.map(tableRow)}
      </table>
      <hr>
      <div class="center">*** FIM DO RELATORIO ***</div>
    </main>`,
  });
}

/** A list for the shop's own use carries no phone number. */
function headerFacts({ telefone, bairro, estado, ...company }: Partial<Empresa>): Partial<Empresa> {
  return {
    ...company,
    ...((company.rua || company.endereco) && { bairro }),
    ...(company.cidade && { estado }),
    cnpj: company.cnpj || company.numero_inscricao,
  };
}

const tableRow = ({ nome, status, estoque, unidade, preco }: ProductReportRow, place: number) => html`
  <tr>
    <td class="idx-col">${place + 1}</td>
    <td class="desc-col"><strong>${nome}</strong> <div class="small">Status: ${status}</div></td>
    <td class="qty-col">${formatNumberBR(estoque)}&nbsp;${unidade}</td>
    <td class="value-col">${formatDecimal2(preco)}</td>
  </tr>
  <tr class="item-separator"><td colspan="4"></td></tr>`;

const styles = `
  .idx-col { width: 16px; padding-right: 3px; }
  .desc-col { overflow-wrap: anywhere; }
  .qty-col, .value-col { width: 48px; padding-left: 3px; text-align: right; white-space: nowrap; }
  .item-separator td { height: 8px; }
`;
