/*
 * Sends a shift's summary to the counter's roll or to an A4 sheet, or saves that sheet as a PDF.
 * The A4 print and the PDF both take their HTML from `sheetOf`, so a change to the layout reaches
 * both. Printing and saving run inside `withFailureToast`, whose outcome is reduced to a boolean
 * for the caller.
 */
import { getStoredUser } from '../../../data/session/session.ts';
import { getCounterPrintContext, receiptCompany } from '../../../printing/print-context.ts';
import { printDocument } from '../../../printing/print-document.ts';
import { withFailureToast } from '../../../printing/print-failure-toast.ts';
import type { PrintResult } from '../../../printing/print-result.ts';
import { formatReceiptDateTime } from '../../../printing/receipt-dates.ts';
import { saveHtmlAsPdf } from '../../../printing/save-html-as-pdf.ts';
import type { PaperModel } from '../../details/reprint-model-chooser.tsx';
import { buildCashSummaryA4Html } from './cash-summary-a4.ts';
import type { Issue, ResumoCaixaImpressao } from './cash-summary-record.ts';
import { thermalCashSummary } from './cash-summary-thermal.ts';

/** True when it was printed; a failure has been shown to the user by then. */
export async function printCashSummary(summary: ResumoCaixaImpressao, model: PaperModel = 'termica'): Promise<boolean> {
  const print = model === 'a4' ? printCashSummaryA4 : printCashSummaryThermal;
  return (await withFailureToast('Erro ao imprimir', () => print(summary))).ok;
}

/** False when the user gave it up, too. */
export async function saveCashSummaryPdf(summary: ResumoCaixaImpressao): Promise<boolean> {
  // An undefined `isOpen` counts as not closed here, and gets the name of a mere summary.
  const fileName = summary.isOpen === false ? 'Fechamento de Caixa.pdf' : 'Resumo de Caixa.pdf';
  // The sheet is built inside the callback, which makes fetching the company's data part of the
  // guarded work.
  const save = async () => saveHtmlAsPdf(await sheetOf(summary), fileName);
  const { ok, canceled } = await withFailureToast('Erro ao salvar PDF', save, describePdfFailure);
  return ok && !canceled;
}

async function printCashSummaryThermal(summary: ResumoCaixaImpressao): Promise<PrintResult> {
  return printDocument({ html: thermalCashSummary(summary, await getCounterPrintContext(), issuedNow()) });
}

async function printCashSummaryA4(summary: ResumoCaixaImpressao): Promise<PrintResult> {
  return printDocument({ html: await sheetOf(summary), tipo: 'documentos', pageSizeMm: { width: 210, height: 297 } });
}

async function sheetOf(summary: ResumoCaixaImpressao): Promise<string> {
  return buildCashSummaryA4Html(summary, await receiptCompany(), issuedNow());
}

/**
 * Called for each document, so a reprint bears its own time. `||` also replaces an empty name with
 * the dashes.
 */
function issuedNow(): Issue {
  return { operator: getStoredUser()?.nome || '---', time: formatReceiptDateTime(new Date()) };
}

function describePdfFailure({ source, error }: PrintResult): string {
  if (!error) return 'Não foi possível salvar o PDF nesta máquina.';
  // The final period is cut before one is added: "Disk full." gives "Detalhe: Disk full." and not
  // two periods. Errors of other sources are shown unchanged.
  return source === 'desktop-pdf' ? `Detalhe: ${error.replace(/\.$/, '')}.` : error;
}
