import { type Html, html, trustedHtml } from '../html.ts';
import { getComandaPrintContext, type PrintContext } from '../print-context.ts';
import { printDocument } from '../print-document.ts';
import type { PrintResult } from '../print-result.ts';
import { receiptPage } from '../receipt-page.ts';

interface TableQrCard {
  /** What the code says: printers that get text alone draw it themselves. */
  conteudo: string;
  /** Guests see the menu, but no comanda. */
  somenteCardapio?: boolean;
}

interface TableQrCardOptions extends TableQrCard {
  /** The print destination. */
  tipo?: string;
  printerName?: string | null;
}

/** Prints the code that guests scan at their table. `svg` is the code as Tolvarin drew it. */
export async function printTableQrCard(
  numero: string | number,
  svg: string,
  { tipo = 'comanda', printerName, ...card }: TableQrCardOptions,
): Promise<PrintResult> {
  const paper = await getComandaPrintContext(tipo);
  return printDocument({
    html: buildTableQrCardHtml(numero, svg, paper, card),
    tipo,
    printerName,
    copies: paper.copies,
  });
}

export function buildTableQrCardHtml(
  numero: string | number,
  svg: string,
  paper: PrintContext,
  { conteudo, somenteCardapio = false }: TableQrCard,
): string {
  const width = codeWidths[paper.paperWidth] ?? 48;
  const purpose = somenteCardapio ? 'ver o cardápio' : 'ver os itens da comanda em tempo real';
  const card: Html = html`<main class="receipt-root">
    <div class="center title">MESA ${numero}</div>
    <div data-qr="${conteudo}" style="width: ${width}mm">${trustedHtml(svg)}</div>
    <div class="center hint">Aponte a câmera do celular para o código acima para ${purpose}.</div>
  </main>`;
  return receiptPage({ title: `QR Code Mesa ${numero}`, paper, fontSize: 12, styles, body: card });
}

/** In millimetres, by the paper's. */
const codeWidths: Record<string, number> = { 48: 34, 58: 40, 110: 55 };

const styles = `
  .receipt-root { padding-top: 2mm; }
  .title { font-size: 12px; }
  .hint { font-size: 9px; }
`;
