import { getDatabasePath } from '../db/database.ts';
import type { AppInfo } from '../ipc/host-bridge.ts';
import type { DesktopShell } from '../main/shell/desktop-shell.ts';
import { registerAuthRoutes } from './auth-routes.ts';
import type { HandleBridge } from './bridge-handler.ts';
import { registerEmpresaRoutes } from './empresa-routes.ts';
import { registerSyncRoutes } from './sync-routes.ts';
import { registerVendasRoutes } from './vendas-routes.ts';

/** Everything but the update channels, which the start-up code registers earlier. */
export function registerDesktopRoutes(
  shell: DesktopShell,
  { handle, getAppInfo }: { handle: HandleBridge; getAppInfo: () => AppInfo },
): void {
  handle('getAppInfo', getAppInfo);
  handle('getLocalDbInfo', () => ({ path: getDatabasePath() }));
  registerAuthRoutes(handle);
  registerEmpresaRoutes(handle, shell);
  registerVendasRoutes(handle);
  registerSyncRoutes(handle);
  handle('renewConnections', () => shell.renewConnections());
}
