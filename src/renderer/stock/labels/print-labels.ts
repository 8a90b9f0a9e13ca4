import { type Html, html } from '../../printing/html.ts';
import { printDocument } from '../../printing/print-document.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import { printablePage } from '../../printing/printable-page.ts';
import { type LabelSize, PIXELS_PER_INCH } from './label-sizes.ts';
import { type LabelPrintItem, templateOf } from './label-templates.ts';

export interface LabelBatch {
  /** In the order of printing; a product stands once for each of its labels. */
  produtos: readonly LabelPrintItem[];
  tamanho: LabelSize;
  /** For clothing tags alone. */
  diasTroca?: number;
  empresaNome?: string;
}

/** The whole batch is one request. */
export function printLabels(batch: LabelBatch): Promise<PrintResult> {
  const { largura, altura, larguraIn, alturaIn, colunas } = batch.tamanho;
  const rows = Math.max(1, Math.ceil(batch.produtos.length / colunas));
  return printDocument({
    html: buildLabelsDocument(batch),
    copies: 1,
    tipo: 'etiqueta',
    pageSizeMm: { width: largura * colunas, height: altura },
    iframeWidth: Math.round(larguraIn * colunas * PIXELS_PER_INCH),
    iframeHeight: Math.round(alturaIn * rows * PIXELS_PER_INCH),
  });
}

/** Each row of the roll is a page. */
export function buildLabelsDocument({ produtos, tamanho, diasTroca, empresaNome }: LabelBatch): string {
  const { build, styles } = templateOf(tamanho);
  const drawn = new Map([...new Set(produtos)].map((item) => [item, build(item, tamanho, diasTroca, empresaNome)]));
  const rows: Html[] = [];
  for (let first = 0; first < produtos.length; first += tamanho.colunas) {
    const labels = produtos.slice(first, first + tamanho.colunas).map((item) => drawn.get(item));
    rows.push(html`<div class="row">${labels}</div>`);
  }
  return printablePage({ title: 'Etiquetas', styles: rollStyles(tamanho) + styles(tamanho), body: rows });
}

/** The inches can be a hair more than the paper's millimetres, and that hair must not run over onto a label of its own. */
const rollStyles = ({ larguraIn, alturaIn, colunas, padding }: LabelSize) => `
  @page { size: ${larguraIn * colunas}in ${alturaIn}in; margin: 0; }
  * { box-sizing: border-box; }
  body { margin: 0; color: #000; background: #fff; font-family: Arial, sans-serif; }
  .row { display: grid; grid-template: 100% / repeat(${colunas}, ${larguraIn}in); height: calc(${alturaIn}in - 1px); contain: strict;
    break-inside: avoid; }
  .row:not(:last-child) { break-after: page; }
  @media screen { html { overflow: hidden; } }
  .label { padding: ${padding}px; overflow: hidden; text-align: center; overflow-wrap: anywhere; }
  .name { text-transform: uppercase; }
  .from { font-size: 9px; font-weight: 700; line-height: 1; }
  .barcode { display: flex; min-height: 0; }
  .barcode svg { width: 100%; max-height: 100%; }
`;
