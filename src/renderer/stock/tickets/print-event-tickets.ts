import { html } from '../../printing/html.ts';
import { getCounterPrintContext, type PrintContext, receiptCompany } from '../../printing/print-context.ts';
import { printDocument } from '../../printing/print-document.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import { formatReceiptDateTime } from '../../printing/receipt-dates.ts';
import { receiptFontSize, receiptPage } from '../../printing/receipt-page.ts';
import { hasSilentPrinting } from '../../printing/silent-printing.ts';
import type { TicketLine } from './ticket-sale.ts';

/**
 * One ticket for each unit. A printer gets them one by one, so that it cuts between them, and none after its first
 * failure. A browser gets them as the pages of one document: it drops what is sent while its print dialog is open.
 */
export async function printEventTickets(lines: readonly TicketLine[]): Promise<PrintResult> {
  const context = await getCounterPrintContext(receiptCompany().catch(() => ({})));
  const print = (names: string[]) =>
    printDocument({ html: buildEventTicketHtml(names, context), tipo: 'balcao', copies: 1 });
  const names = lines.flatMap(({ produto, quantidade }) => Array<string>(quantidade).fill(produto.nome));
  if (!hasSilentPrinting()) return print(names);

  let result = await print(names.splice(0, 1));
  while (result.ok && names.length > 0) result = await print(names.splice(0, 1));
  return result;
}

/** A page for each product name. */
function buildEventTicketHtml(names: readonly string[], paper: PrintContext): string {
  const empresaNome = paper.company.nome_fantasia || paper.company.nome;
  const printedAt = formatReceiptDateTime(new Date()).replace(',', '');
  const body = names.map(
    (nome, place) => html`<div class="receipt-root ${place < names.length - 1 && 'page-break'}">
      ${empresaNome && html`<div class="center bold">${empresaNome}</div>`}
      <hr>
      <div class="center bold worth">VALE 1</div>
      <div class="center bold product">${nome}</div>
      <hr>
      <div class="center date">${printedAt}</div>
    </div>`,
  );
  return receiptPage({ title: 'Fichas de Evento', paper, fontSize: receiptFontSize(paper.paperWidth), styles, body });
}

const styles = `
  .receipt-root { padding-block: 6px 10px; print-color-adjust: exact; }
  .worth { margin: 6px 0 4px; font-size: 2.4em; font-weight: 900; letter-spacing: 2px; }
  .product { margin-bottom: 4px; font-size: 1.3em; line-height: 1.3; }
  .date { font-size: 0.85em; }
`;
