import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { canOpenSerialLine, openSerialLine } from '../../testing/serial-line.ts';
import { setConfigLocal } from '../controllers/sync/config-local.ts';
import { closeDatabase, setDatabaseFolder } from '../db/database.ts';
import { bridgeChannels } from '../ipc/bridge.ts';
import type { ChannelHandler, DesktopShell } from '../main/shell/desktop-shell.ts';
import { bridgeHandler } from './bridge-handler.ts';
import { registerEmpresaRoutes } from './empresa-routes.ts';

test.runIf(canOpenSerialLine)('the scale that was connected last is there again when the program starts', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tolvarin-scale-'));
  setDatabaseFolder(folder);
  const line = await openSerialLine();
  setConfigLocal({ chave: 'balanca_porta_serial', valor: line.path });

  const channels = new Map<string, ChannelHandler>();
  const shell = {
    handle: (channel, handler) => channels.set(channel, handler),
  } as Partial<DesktopShell> as DesktopShell;
  registerEmpresaRoutes(
    bridgeHandler(shell, () => true),
    shell,
  );
  const ask = (method: 'statusBalanca' | 'desconectarBalanca') =>
    channels.get(bridgeChannels[method])?.({ isMainWindow: true, isTopFrame: true, address: '' }, undefined);
  await expect.poll(() => ask('statusBalanca')).toMatchObject({ connected: true, portName: line.path });

  await ask('desconectarBalanca');
  line.cut();
  closeDatabase();
  rmSync(folder, { recursive: true });
});
