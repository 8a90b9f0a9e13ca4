import { type Content, html, trustedHtml } from './html.ts';
import type { PrintContext } from './print-context.ts';
import { printablePage } from './printable-page.ts';

interface ReceiptPage {
  title: string;
  paper: Pick<PrintContext, 'receiptWidthMm' | 'printableWidthMm' | 'rightPaddingMm'>;
  /** In pixels. */
  fontSize: number;
  /** CSS that this document adds to that of all receipts. */
  styles?: string;
  /** Elements of the class receipt-root or ticket, which get the paper's width. */
  body: Content;
}

/**
 * A page of roll paper, as long as what stands on it. Printers of the network print its text alone and go by its marks:
 * `hr` or the class `line` is a divider, `center` centres, `bold`, `title`, `total` and `strong` are bold.
 */
export function receiptPage({ title, paper, fontSize, styles = '', body }: ReceiptPage): string {
  return printablePage({
    title,
    styles: receiptStyles(paper, fontSize) + styles,
    body: html`${body}<script>(${trustedHtml(String(fitPaper))})('${paper.receiptWidthMm}')</script>`,
  });
}

/** Letters are smaller on narrow paper. */
export function receiptFontSize(paperWidth: string): number {
  return paperWidth === '48' || paperWidth === '58' ? 10.5 : 11.5;
}

const receiptStyles = (paper: ReceiptPage['paper'], fontSize: number) => `
  * { box-sizing: border-box; }
  body { display: flow-root; width: ${paper.receiptWidthMm}; margin: 0; color: #000; background: #fff;
    font: bold ${fontSize}px/1.42 Arial, Helvetica, sans-serif; overflow-wrap: break-word; }
  .receipt-root, .ticket { display: flow-root; width: ${paper.printableWidthMm}; padding-right: ${paper.rightPaddingMm}; }
  @page { margin: 0; }
  @media print { body, .receipt-root, .ticket { max-width: 100%; } }
  .page-break { break-after: page; }
  tr, [data-qr] { break-inside: avoid; }
  .center { text-align: center; }
  .title { font-size: 1.2em; }
  .small, .item-adicional { font-size: 0.88em; }
  .item-adicional { padding-left: 2mm; }
  hr, .line { height: 0; margin: 6px 0; border: 0; border-top: 1px dashed #000; }
  table { width: 100%; border-collapse: collapse; }
  th, td { padding: 1px 0; font-weight: inherit; text-align: left; vertical-align: top; }
  .value-table, .value-table tbody { display: block; }
  .value-table tr { display: flex; justify-content: space-between; }
  .value-table td:first-child { flex: 1; min-width: 45%; overflow-wrap: anywhere; }
  .value-table td + td { max-width: 60%; padding-left: 2mm; text-align: right; }
  .value-table .total { font-size: 1.25em; }
  .items-table td:first-child { overflow-wrap: anywhere; }
  .items-table .quantity { padding-inline: 1mm; text-align: center; white-space: nowrap; }
  .items-table .value { text-align: right; white-space: nowrap; }
  .item-separator td { height: 5px; padding: 0; border-bottom: 1px dotted #000; }
  .item-separator + tr td { padding-top: 4px; }
  [data-qr] { margin: 10px auto; }
  [data-qr] svg { display: block; width: 100%; height: auto; }
`;

/**
 * Runs in the page, so it refers to nothing outside itself. Paper has no height that follows its content: it must be
 * measured. Never shorter than wide, or browsers would print the page turned.
 *
 * The size is for PDF files. On a printer's own paper a page of fixed size is shrunk and centred, so whoever prints takes
 * it out of `#roll-paper` first.
 */
function fitPaper(width: string): void {
  const breaks = [...document.querySelectorAll('.page-break'), document.body];
  const ends = breaks.map((element) => element.getBoundingClientRect().bottom);
  const heights = ends.map((end, index) => end - (ends[index - 1] ?? 0));
  const millimetres = Math.max(Math.ceil((Math.max(...heights) * 25.4) / 96) + 1, Number.parseInt(width, 10));
  const style = document.createElement('style');
  style.id = 'roll-paper';
  style.dataset.width = String(Number.parseInt(width, 10));
  style.dataset.height = String(millimetres);
  style.textContent = `@page { size: ${width} ${millimetres}mm }`;
  document.head.append(style);
}
