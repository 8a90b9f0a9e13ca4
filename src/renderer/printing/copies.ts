import type { PrinterConfig } from '../data/company/impressao-record.ts';
import { type Html, html } from './html.ts';
import { hasSilentPrinting } from './silent-printing.ts';

const MOST_COPIES = 20;

/** One for what is no number. */
export function clampCopies(copies: unknown): number {
  return Math.min(Math.max(Math.trunc(Number(copies) || 1), 1), MOST_COPIES);
}

/** Copies stand either in the page or in the print request: both would multiply them. */
export function placeCopies(copies: number, isRequested: boolean): { inPage: number; inRequest: number } {
  return isRequested ? { inPage: 1, inRequest: copies } : { inPage: copies, inRequest: 1 };
}

/** Printers that get text alone know no page break, but cut after each copy that is asked of them. */
export function cutsRequestedCopies(modoConexao: PrinterConfig['modo_conexao'] | null | undefined): boolean {
  return hasSilentPrinting() && (modoConexao === 'rede' || modoConexao === 'porta');
}

/** The same receipt several times in one page, each copy on paper of its own. */
export function repeatInPage(receipt: Html, copies: number): Html {
  const others = Array.from({ length: copies - 1 }, () => html`<div class="page-break"></div>${receipt}`);
  return html`${receipt}${others}`;
}
