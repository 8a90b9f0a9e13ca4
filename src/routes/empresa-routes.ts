import { getConfigLocal } from '../controllers/sync/config-local.ts';
import type { DeviceAnswer } from '../ipc/empresa-bridge.ts';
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
  handle('imprimirSilencioso', (request) => printSilently(shell, request));
  handle('listarImpressoras', () => listDesktopPrinters(shell));
  handle('listarPortasDispositivo', () => listDevicePorts());
  handle('salvarPdfDeHtml', (request) => savePdfFromHtml(shell, request));
  handle('salvarPdfDeBuffer', (request) => savePdfFromBuffer(shell, request));
  handle('abrirArquivo', (path) => abrirArquivo(shell, String(path ?? '')));
  handle('abrirGaveta', openCashDrawer);
  handle('listarPortasSerial', () => scale.listarPortasSerial());
  handle('conectarBalanca', (portPath) => scale.conectarBalanca(portPath));
  handle('desconectarBalanca', () => scale.desconectarBalanca());
  handle('lerPesoBalanca', () => scale.lerPesoAtual());
  handle('statusBalanca', () => scale.statusBalanca());
  handle('limparLogBalanca', () => scale.limparLogBalanca());
  _autoConectarBalanca(scale);
}

/** The interface opens the PDFs it has just saved. Any other file could be a program. */
async function abrirArquivo(shell: DesktopShell, path: string): Promise<DeviceAnswer> {
  if (!path.toLowerCase().endsWith('.pdf')) return { ok: false, error: 'Só é possível abrir arquivos PDF.' };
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
