import { html } from '../../printing/html.ts';
import { getCounterPrintContext, type PrintContext, receiptCompany } from '../../printing/print-context.ts';
import { printDocument } from '../../printing/print-document.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import { formatReceiptDateTime } from '../../printing/receipt-dates.ts';
import { receiptFontSize, receiptPage } from '../../printing/receipt-page.ts';
import { hasSilentPrinting } from '../../printing/silent-printing.ts';
import type { TicketLine } from './ticket-sale.ts';

/**
 * One ticket for each unit, without the first `printed`. A printer gets them one by one, so that it cuts between them, and none
 * after its first failure. A browser gets them as the pages of one document: it drops what is sent while its print dialog is open.
 * `onPrinted` hears how many are out by then.
 */
export async function printEventTickets(
  lines: readonly TicketLine[],
  printed: number,
  onPrinted: (printed: number) => void,
): Promise<PrintResult> {
  const context = await getCounterPrintContext(receiptCompany().catch(() => ({})));
  const names = lines.flatMap(({ produto, quantidade }) => Array<string>(quantidade).fill(produto.nome));
  const atOnce = hasSilentPrinting() ? 1 : names.length;
  let result: PrintResult;
  let next = printed;
  do {
    const html = buildEventTicketHtml(names.slice(next, next + atOnce), context);
    result = await printDocument({ html, tipo: 'balcao', copies: 1 });
    if (!result.ok) break;
    next = Math.min(next + atOnce, names.length);
    onPrinted(next);
  } while (next < names.length);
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
