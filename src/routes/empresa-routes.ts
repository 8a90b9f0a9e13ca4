import { getConfigLocal } from '../controllers/sync/config-local.ts';
import type { DeviceAnswer, PdfAnswer } from '../ipc/empresa-bridge.ts';
import type { DesktopShell } from '../main/shell/desktop-shell.ts';
import { openCashDrawer } from '../services/printing/cash-drawer.ts';
import { listDevicePorts } from '../services/printing/device-ports.ts';
import { listDesktopPrinters } from '../services/printing/installed-printers.ts';
import { printSilently } from '../services/printing/print-silently.ts';
import { savePdfFromBuffer, savePdfFromHtml } from '../services/printing/save-pdf.ts';
import { Scale } from '../services/scale/scale.ts';
import type { HandleBridge } from './bridge-handler.ts';

export function registerEmpresaRoutes(handle: HandleBridge, shell: DesktopShell): void {
  const scale = new Scale();
  const savedFiles = new Set<string>();
  const noteSaved = (answer: PdfAnswer) => {
    if (answer.filePath) savedFiles.add(answer.filePath);
    return answer;
  };
  handle('imprimirSilencioso', (request) => printSilently(shell, request));
  handle('listarImpressoras', () => listDesktopPrinters(shell));
  handle('listarPortasDispositivo', () => listDevicePorts());
  handle('salvarPdfDeHtml', (request) => savePdfFromHtml(shell, request).then(noteSaved));
  handle('salvarPdfDeBuffer', (request) => savePdfFromBuffer(shell, request).then(noteSaved));
  handle('abrirArquivo', (path) => abrirArquivo(shell, savedFiles, String(path ?? '')));
  handle('abrirGaveta', openCashDrawer);
  handle('listarPortasSerial', () => scale.listarPortasSerial());
  handle('conectarBalanca', (portPath) => scale.conectarBalanca(portPath));
  handle('desconectarBalanca', () => scale.desconectarBalanca());
  handle('lerPesoBalanca', () => scale.lerPesoAtual());
  handle('statusBalanca', () => scale.statusBalanca());
  handle('limparLogBalanca', () => scale.limparLogBalanca());
  void _autoConectarBalanca(scale);
}

/** The interface opens the PDFs it has just saved. Anything else could be a program, or an address that starts one. */
async function abrirArquivo(shell: DesktopShell, savedFiles: ReadonlySet<string>, path: string): Promise<DeviceAnswer> {
  if (!path.toLowerCase().endsWith('.pdf')) return { ok: false, error: 'Só é possível abrir arquivos PDF.' };
  if (!savedFiles.has(path)) return { ok: false, error: 'Só é possível abrir um PDF salvo pelo Tolvarin.' };
  const error = await shell.openPath(path);
  return { ok: error === '', error: error || null };
}

/** Reading the port is the first use of the local database, which opens it at start-up. */
async function _autoConectarBalanca(scale: Scale): Promise<void> {
  try {
    const portPath = getConfigLocal({ chave: 'balanca_porta_serial' });
    if (portPath) await scale.conectarBalanca(portPath);
  } catch {
    // The program starts without a scale.
  }
}
