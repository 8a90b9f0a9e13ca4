import { getConfigLocal } from '../controllers/sync/config-local.ts';
import type { DeviceAnswer } from '../ipc/empresa-bridge.ts';
import type { DesktopShell } from '../main/shell/desktop-shell.ts';
import type { HandleBridge } from './bridge-handler.ts';
import { notAvailableYet } from './not-available-yet.ts';

export function registerEmpresaRoutes(handle: HandleBridge, shell: DesktopShell): void {
  handle('imprimirSilencioso', notAvailableYet);
  handle('listarImpressoras', notAvailableYet);
  handle('listarPortasDispositivo', notAvailableYet);
  handle('salvarPdfDeHtml', notAvailableYet);
  handle('salvarPdfDeBuffer', notAvailableYet);
  handle('abrirArquivo', (path) => abrirArquivo(shell, String(path ?? '')));
  handle('abrirGaveta', notAvailableYet);
  handle('listarPortasSerial', notAvailableYet);
  handle('conectarBalanca', conectarBalanca);
  handle('desconectarBalanca', notAvailableYet);
  handle('lerPesoBalanca', notAvailableYet);
  handle('statusBalanca', notAvailableYet);
  handle('limparLogBalanca', notAvailableYet);
  _autoConectarBalanca();
}

/** The interface opens the PDFs it has just saved. Any other file could be a program. */
async function abrirArquivo(shell: DesktopShell, path: string): Promise<DeviceAnswer> {
  if (!path.toLowerCase().endsWith('.pdf')) return { ok: false, error: 'Só é possível abrir arquivos PDF.' };
  const error = await shell.openPath(path);
  return { ok: error === '', error: error || null };
}

const conectarBalanca: (portPath: string | null) => Promise<{ ok: boolean; error?: string }> = notAvailableYet;

/** Reading the port is the first use of the local database, which opens it at start-up. */
async function _autoConectarBalanca(): Promise<void> {
  try {
    const portPath = getConfigLocal({ chave: 'balanca_porta_serial' });
    if (portPath) await conectarBalanca(portPath);
  } catch {
    // The program starts without a scale.
  }
}
