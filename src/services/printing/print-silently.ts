import type { PrintAnswer, PrintRequest } from '../../ipc/empresa-bridge.ts';
import type { DesktopShell, HiddenPage } from '../../main/shell/desktop-shell.ts';
import { sendNetworkPrintJob } from './network-printer.ts';
import { sendPortPrintJob } from './port-printer.ts';
import { waitForSilentPrintReady } from './print-ready.ts';
import { takeRollPaper } from './roll-paper.ts';
import { extractThermalPrintText } from './thermal-text.ts';

/** Prints without a dialog: as text on an ESC/POS printer, else as the page itself on a Windows printer. */
export async function printSilently(shell: DesktopShell, request: PrintRequest): Promise<PrintAnswer> {
  try {
    const { modoConexao, host, portaDispositivo: portName, copies } = request;
    const isNetwork = modoConexao === 'rede' && Boolean(host?.trim());
    const isPort = modoConexao === 'porta' && Boolean(portName?.trim());
    if (!isNetwork && !isPort) {
      return await withPrintPage(shell, request.html, (page) => printOnWindows(shell, page, request));
    }
    const segments = await withPrintPage(shell, request.html, (page) =>
      extractThermalPrintText(page, request.larguraPapelMm),
    );
    return isNetwork
      ? await sendNetworkPrintJob({ segments, host, port: request.porta, copies })
      : await sendPortPrintJob({ segments, portName, copies });
  } catch (error) {
    return { ok: false, error: (error as Error).message, printerName: null };
  }
}

/** Loads a document into a page that is never shown, and closes it after its use. */
export async function withPrintPage<Answer>(
  shell: DesktopShell,
  html: string | null | undefined,
  use: (page: HiddenPage) => Promise<Answer>,
): Promise<Answer> {
  const page = await shell.openHiddenPage();
  try {
    await page.write(html ?? '');
    await waitForSilentPrintReady(page);
    return await use(page);
  } finally {
    await page.close();
  }
}

async function printOnWindows(shell: DesktopShell, page: HiddenPage, request: PrintRequest): Promise<PrintAnswer> {
  const wanted = request.printerName?.trim().toLowerCase();
  if (!wanted) {
    const error = 'Nenhuma impressora do sistema foi configurada para este tipo de documento.';
    return { ok: false, error, printerName: null };
  }
  const printerName = (await shell.listPrinters()).find((name) => name.trim().toLowerCase() === wanted);
  if (printerName === undefined) {
    const error = `A impressora "${request.printerName}" nao foi encontrada no Windows.`;
    return { ok: false, error, printerName: null };
  }
  const copies = Math.min(Math.max(Math.trunc(Number(request.copies) || 1), 1), 20);
  const roll = await takeRollPaper(page);
  const pageSize = buildPrintPageSize(request.pageSizeMm) ?? buildPrintPageSize(roll);
  const printed = await page.print({ printerName, copies, pageSize });
  return { ...printed, printerName };
}

/** In micrometres; none when the sides aren't both lengths. */
export function buildPrintPageSize(millimetres: PrintRequest['pageSizeMm']) {
  const width = Number(millimetres?.width);
  const height = Number(millimetres?.height);
  const isSize = Number.isFinite(width) && Number.isFinite(height) && width > 0 && height > 0;
  return isSize ? { width: Math.round(width * 1000), height: Math.round(height * 1000) } : undefined;
}
