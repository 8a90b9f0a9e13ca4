import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { printDocument } from '../../printing/print-document.ts';
import { printInWindow } from '../../printing/print-in-browser.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import { saveHtmlAsPdf } from '../../printing/save-html-as-pdf.ts';
import type { OrcamentoDocumentData } from './document-data.ts';
import { documentPage } from './document-page.ts';

export interface OrcamentoDocument {
  html: string;
  /** Called from a click and without a wait before it, or the browser blocks its window. Failures are answered. */
  imprimir: () => Promise<PrintResult>;
  salvarPDF: () => Promise<PrintResult>;
}

export function buildOrcamentoDocument(data: OrcamentoDocumentData): OrcamentoDocument {
  const name = documentName(data.tipo);
  const html = documentPage(data, name);
  const isSilent = Boolean(getDesktopBridge()?.imprimirSilencioso);
  return {
    html,
    imprimir: async () => (data.tipo === 'orcamento' || isSilent ? printSheet(html) : printSheetInWindow(html)),
    salvarPDF: () => saveHtmlAsPdf(html, `${name} ${data.numero}.pdf`),
  };
}

function documentName(tipo: OrcamentoDocumentData['tipo']): string {
  return tipo === 'orcamento' ? 'Orçamento' : 'Ordem de Serviço';
}

function printSheet(html: string): Promise<PrintResult> {
  return printDocument({ html, tipo: 'orcamento', pageSizeMm: { width: 210, height: 297 } });
}

function printSheetInWindow(html: string): PrintResult {
  const page = window.open('', '_blank', 'width=800,height=900');
  if (page) return printInWindow(page, html);
  const error = 'Não foi possível abrir a janela de impressão do navegador.';
  return { ok: false, source: 'browser-window', error, printerName: null };
}
