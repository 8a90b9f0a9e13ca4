/*
 * Sends a finished page to paper by one of two roads. Without silent printing, the page goes to a
 * hidden frame in the browser. In the desktop edition the printer is resolved first, then checked
 * for a usable address, and only then are the pictures replaced and the request sent. Both the
 * check and the bridge's outcome end in the same `PrintResult`, which callers have to look at,
 * since a failed print doesn't throw.
 */
import type { PrintRequest } from '../../ipc/empresa-bridge.ts';
import { A4_PRINT_DESTINATIONS } from '../data/company/impressao-record.ts';
import { getDesktopBridge } from '../data/desktop-bridge.ts';
import { clampCopies } from './copies.ts';
import { withKeptPictures } from './kept-pictures.ts';
import { printInHiddenFrame } from './print-in-browser.ts';
import { normalizeErrorText, type PrintResult } from './print-result.ts';
import { type ResolvedPrinter, resolvePrinterForDocument } from './printer-config.ts';

export interface DocumentToPrint {
  /** The complete page. */
  html: string;
  /**
   * Without it, the configured copies count for A4 destinations, and one copy for the others. The
   * bounds are 1 and 20.
   */
  copies?: number;
  /** A Windows printer, in place of the destination's. */
  printerName?: string | null;
  /** The print destination: balcao, comanda, delivery, the code of a preparation station ... */
  tipo?: string;
  /** For sheets; without it the printer's own paper counts. */
  pageSizeMm?: { width: number; height: number };
  /** In pixels, where a browser prints. */
  iframeWidth?: number;
  iframeHeight?: number;
}

/** Prints a page on its destination's printer, or through the print dialog in a browser. Failures are answered. */
export async function printDocument(document: DocumentToPrint): Promise<PrintResult> {
  const bridge = getDesktopBridge();
  if (!bridge?.imprimirSilencioso) {
    // Copies, printer name, destination and sheet size have no effect on this road.
    return printInHiddenFrame(document.html, document.iframeWidth, document.iframeHeight);
  }

  const printer = await resolvePrinterForDocument(document.printerName, document.tipo);
  // Checked before the pictures are fetched, so an incomplete configuration costs no further work.
  const missing = missingConfiguration(printer);
  if (missing) return { ok: false, source: 'desktop-silent', ...missing };
  try {
    const html = await withKeptPictures(document.html);
    // The copy of the document carries the replaced page; the caller's object stays unchanged.
    const answer = await bridge.imprimirSilencioso(silentPrintRequest({ ...document, html }, printer));
    const error = normalizeErrorText(answer.error) ?? 'A impressora não concluiu o trabalho de impressão.';
    // The printer that the bridge reports wins over the resolved one. A name of blanks becomes
    // null, so that messages can leave the name out.
    return {
      ok: answer.ok,
      source: 'desktop-silent',
      error: answer.ok ? null : error,
      printerName: (answer.printerName || printer.printerName).trim() || null,
    };
  } catch (failure) {
    const error = normalizeErrorText(failure) ?? 'Não foi possível iniciar a impressão.';
    return { ok: false, source: 'desktop-silent', error, printerName: printer.printerName || null };
  }
}

/**
 * Answers null when printing may go on. Each mode needs something different: a host for 'rede', a
 * device port for 'porta', and a printer name for whatever else is configured.
 */
function missingConfiguration({ printerName, configItem, explicit }: ResolvedPrinter) {
  // A printer that the document names itself needs no configured destination.
  if (explicit) return null;
  if (!configItem) {
    const error = 'Nenhuma configuracao de impressora foi encontrada para este tipo de documento.';
    return { error, printerName: printerName || null };
  }
  const { modo_conexao, host, porta_dispositivo } = configItem;
  if (modo_conexao === 'rede') {
    const error = 'A impressora de rede esta sem IP configurado.';
    return host?.trim() ? null : { error, printerName: printerName || null };
  }
  if (modo_conexao === 'porta') {
    const error = 'A porta do dispositivo nao esta configurada (ex: USB001, COM1).';
    return porta_dispositivo?.trim() ? null : { error, printerName: null };
  }
  return printerName ? null : { error: 'A impressora do sistema nao esta configurada.', printerName: null };
}

/** Receipts and tickets place their copies themselves. */
function sheetCopies(configItem: ResolvedPrinter['configItem']): number | undefined {
  // Undefined turns into one copy in `clampCopies`. A receipt that already repeats itself in its
  // page would otherwise be multiplied: 3 in the page and 3 in the request make 9.
  return configItem && A4_PRINT_DESTINATIONS.includes(configItem.tipo) ? configItem.quantidade_vias_cupom : undefined;
}

/**
 * Without a `configItem`, as for a printer named by the document, the mode is 'sistema' and the
 * address fields are null. Missing values are sent as null, not left undefined.
 */
function silentPrintRequest(document: DocumentToPrint, { printerName, configItem }: ResolvedPrinter): PrintRequest {
  return {
    html: document.html,
    printerName,
    copies: clampCopies(document.copies ?? sheetCopies(configItem)),
    modoConexao: configItem ? configItem.modo_conexao : 'sistema',
    host: configItem?.host ?? null,
    porta: configItem?.porta ?? null,
    portaDispositivo: configItem?.porta_dispositivo ?? null,
    larguraPapelMm: configItem?.largura_papel_mm ?? null,
    pageSizeMm: document.pageSizeMm ?? null,
  };
}
