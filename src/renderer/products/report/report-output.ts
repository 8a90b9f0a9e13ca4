import type { Empresa } from '../../data/company/empresa-record.ts';
import { buscarConfigImpressao } from '../../data/company/impressao.ts';
import type { PrinterConfigMap } from '../../data/company/impressao-record.ts';
import { todaySaoPaulo } from '../../data/days.ts';
import { downloadWorkbook } from '../../data/workbook.ts';
import { printContextFor, receiptCompany } from '../../printing/print-context.ts';
import { printDocument } from '../../printing/print-document.ts';
import { printInWindow } from '../../printing/print-in-browser.ts';
import type { PrintResult } from '../../printing/print-result.ts';
import { namesPrinter } from '../../printing/printer-config.ts';
import { saveHtmlAsPdf } from '../../printing/save-html-as-pdf.ts';
import { hasSilentPrinting } from '../../printing/silent-printing.ts';
import type { Produto } from '../produto-record.ts';
import { buildProductReportA4Html } from './report-a4.ts';
import { type ProductReportRow, toProductReportRows } from './report-rows.ts';
import { productReportSheet } from './report-sheet.ts';
import { buildProductReportThermalHtml } from './report-thermal.ts';

/** All that a report needs is read beforehand: a browser blocks a print window that is opened after a wait. */
export interface ProductReport {
  rows: ProductReportRow[];
  company: Partial<Empresa>;
  printers: Partial<PrinterConfigMap>;
}

export type ReportLayout = 'a4' | 'termica';

/** A company or printers that can't be read don't stop it. */
export async function prepareProductReport(loadingProducts: Promise<Produto[]>): Promise<ProductReport> {
  const [products, company, printers] = await Promise.all([
    loadingProducts,
    receiptCompany().catch(() => ({})),
    buscarConfigImpressao().catch(() => ({})),
  ]);
  return { rows: toProductReportRows(products), company, printers };
}

export function saveProductReportPdf({ rows, company }: ProductReport): Promise<PrintResult> {
  return saveHtmlAsPdf(buildProductReportA4Html(rows, company, 'pdf'), `Relatorio de Produtos ${todaySaoPaulo()}.pdf`);
}

export function downloadProductSheet({ rows }: ProductReport, incluirTamanho: boolean): Promise<void> {
  return downloadWorkbook(`produtos-estoque-${todaySaoPaulo()}.xlsx`, productReportSheet(rows, incluirTamanho));
}

export async function printProductReport(
  { rows, company, printers }: ProductReport,
  layout: ReportLayout,
): Promise<PrintResult> {
  if (layout === 'termica') {
    const paper = printContextFor(company, printers.balcao);
    return printDocument({ html: buildProductReportThermalHtml(rows, paper), tipo: 'balcao' });
  }

  const html = buildProductReportA4Html(rows, company, 'print');
  if (printers.documentos && namesPrinter(printers.documentos)) {
    return printDocument({ html, tipo: 'documentos', pageSizeMm: { width: 210, height: 297 } });
  }
  if (hasSilentPrinting()) {
    return failure('desktop-silent', 'A impressora Documentos A4 nao esta configurada nesta maquina.');
  }
  const page = window.open('', '_blank', 'width=960,height=720');
  return page ? printInWindow(page, html) : failure('browser-window', 'Não foi possível abrir a janela de impressão.');
}

function failure(source: PrintResult['source'], error: string): PrintResult {
  return { ok: false, source, error, printerName: null };
}
