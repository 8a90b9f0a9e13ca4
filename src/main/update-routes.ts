import type { HandleBridge } from '../routes/bridge-handler.ts';
import type { Updates } from '../services/atualizacao/updates.ts';

export function registerUpdateRoutes(handle: HandleBridge, updates: Updates): void {
  handle('getUpdateStatus', updates.getDesktopUpdateState);
  handle('checkForUpdates', updates.checkForDesktopUpdates);
  handle('installUpdate', updates.installDesktopUpdate);
  handle('getForceReinstallStatus', updates.getDesktopForceReinstallState);
  handle('forceReinstall', updates.forcarReinstalacaoVersaoAtual);
}
