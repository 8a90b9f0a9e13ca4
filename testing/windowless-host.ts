import { openHostKeys } from '../src/controllers/autenticacao/host-keys.ts';
import { closeDatabase, setDatabaseFolder } from '../src/db/database.ts';
import type { TolvarinBridge } from '../src/ipc/bridge.ts';
import { buildBridge } from '../src/ipc/expose-bridge.ts';
import type { ChannelHandler, DesktopShell } from '../src/main/shell/desktop-shell.ts';
import { bridgeHandler } from '../src/routes/bridge-handler.ts';
import { registerDesktopRoutes } from '../src/routes/desktop-routes.ts';

/** The host's operations without a window, on the local database of a folder: for tests and measurements. */
export function openWindowlessHost(userData: string): { bridge: TolvarinBridge; close(): void } {
  const channels = new Map<string, ChannelHandler>();
  const shell = {
    folders: { userData, temp: userData, app: userData, resources: userData },
    handle: (channel, handler) => channels.set(channel, handler),
    protect: () => null,
  } as Partial<DesktopShell> as DesktopShell;

  openHostKeys(shell);
  setDatabaseFolder(userData);
  registerDesktopRoutes(shell, {
    handle: bridgeHandler(shell, () => true),
    getAppInfo: () => ({ isDesktop: true, version: '0.0.0', platform: process.platform }),
  });
  const page = { isMainWindow: true, isTopFrame: true, address: '' };
  return {
    // Requests and answers cross to another process as copies.
    bridge: buildBridge(async (channel, argument) =>
      structuredClone(await channels.get(channel)?.(page, structuredClone(argument))),
    ),
    close() {
      // A write that was put off must not reach the database of the next host.
      channels.clear();
      closeDatabase();
    },
  };
}
