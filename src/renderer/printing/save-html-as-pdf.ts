import { getDesktopBridge } from '../data/desktop-bridge.ts';
import { withKeptPictures } from './kept-pictures.ts';
import { printInWindow } from './print-in-browser.ts';
import type { PrintResult } from './print-result.ts';

/** Asks where to save the page as a PDF file; browsers do that in their print dialog. */
export async function saveHtmlAsPdf(html: string, defaultFileName: string): Promise<PrintResult> {
  const bridge = getDesktopBridge();
  if (bridge?.salvarPdfDeHtml) {
    const answer = await bridge.salvarPdfDeHtml({ html: await withKeptPictures(html), defaultFileName });
    return { ...answer, source: 'desktop-pdf', printerName: null };
  }

  const page = window.open('', '_blank', 'width=800,height=900');
  if (page) return printInWindow(page, html, { forPdf: true });
  const error =
    'Não foi possível abrir a janela para salvar o PDF. Se houver bloqueio de pop-ups, permita novas janelas para este sistema.';
  return { ok: false, source: 'browser-window', error, printerName: null };
}
