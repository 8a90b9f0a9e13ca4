import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { closeDatabase, setDatabaseFolder } from '../db/database.ts';
import { bridgeChannels } from '../ipc/bridge.ts';
import { buildBridge } from '../ipc/expose-bridge.ts';
import type { ChannelHandler, ChannelSender, DesktopShell } from '../main/shell/desktop-shell.ts';
import { bridgeHandler } from './bridge-handler.ts';
import { registerDesktopRoutes } from './desktop-routes.ts';

const startPage = 'file:///app/renderer/index.html';
const thePage: ChannelSender = { isMainWindow: true, isTopFrame: true, address: startPage };

let folder: string;
let channels: Map<string, ChannelHandler>;
let openPath: ReturnType<typeof vi.fn<DesktopShell['openPath']>>;

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue();
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-routes-'));
  setDatabaseFolder(folder);
  channels = new Map();
  openPath = vi.fn(async () => '');
  const shell = {
    handle: (channel, handler) => channels.set(channel, handler),
    openPath,
    // The dialog lets the user give the file another ending.
    chooseSavePath: async ({ defaultName }) => join(folder, defaultName.replace('.exe.pdf', '.exe')),
  } as Partial<DesktopShell> as DesktopShell;
  registerDesktopRoutes(shell, {
    handle: bridgeHandler(shell, (address) => address === startPage),
    getAppInfo: () => ({ isDesktop: true, version: '1.2.3', platform: 'win32' }),
  });
});

afterEach(() => {
  closeDatabase();
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

test('the channels are registered in their order, all but those of the updates', () => {
  const inBridgeOrder = Object.values(bridgeChannels);
  expect(inBridgeOrder).toHaveLength(41);
  expect([...channels.keys()].toSorted()).toEqual([...inBridgeOrder.slice(0, 2), ...inBridgeOrder.slice(7)].toSorted());
  expect([...channels.keys()].slice(10, 17)).toEqual([
    'desktop:print-silent',
    'desktop:get-printers',
    'desktop:get-device-ports',
    'desktop:save-pdf-from-html',
    'desktop:save-pdf-from-buffer',
    'desktop:open-file',
    'desktop:open-cash-drawer',
  ]);
});

test('the page asks through its bridge and gets answers or the reason of a refusal', async () => {
  const bridge = bridgeFor(thePage);
  expect(await bridge.getAppInfo()).toEqual({ isDesktop: true, version: '1.2.3', platform: 'win32' });
  expect(await bridge.getLocalDbInfo()).toEqual({ path: join(folder, 'offline', 'tolvarin-offline.sqlite') });
  await bridge.setConfigLocal({ chave: 'zoom_level', valor: 1.5 });
  expect(await bridge.getConfigLocal({ chave: 'zoom_level' })).toBe('1.5');
  const nobody = { identifier: '', password: 'x', user: { id: '' } };
  await expect(bridge.seedOfflineLogin(nobody)).rejects.toThrow('Usuario offline invalido.');
});

test.each<[string, Partial<ChannelSender>]>([
  ['a frame inside the page', { isTopFrame: false }],
  ['a hidden page', { isMainWindow: false }],
  ['another page in the window', { address: 'file://server/share/x.html' }],
])('%s gets nothing from the host', async (_who, difference) => {
  const bridge = bridgeFor({ ...thePage, ...difference });
  await expect(bridge.getConfigLocal({ chave: 'zoom_level' })).rejects.toThrow(/recusada/);
  await expect(bridge.abrirArquivo('C:\\nota.pdf')).rejects.toThrow(/recusada/);
  expect(openPath).not.toHaveBeenCalled();
});

test('only PDFs that the host has saved are opened', async () => {
  const bridge = bridgeFor(thePage);
  const save = async (defaultFileName: string) =>
    (await bridge.salvarPdfDeBuffer({ base64: 'JVBERg==', defaultFileName })).filePath ?? '';
  const nota = await save('Nota.PDF');
  const others = ['ms-msdt:/id x.pdf', 'https://a.example/x.pdf', '\\\\outro\\x.pdf', join(folder, 'alheio.pdf'), ''];
  for (const path of [...others, await save('nota.exe')]) {
    expect(await bridge.abrirArquivo(path)).toMatchObject({ ok: false, error: expect.stringContaining('PDF') });
  }
  expect(openPath).not.toHaveBeenCalled();

  expect(await bridge.abrirArquivo(nota)).toEqual({ ok: true, error: null });
  openPath.mockResolvedValue('Arquivo não encontrado');
  expect(await bridge.abrirArquivo(nota)).toEqual({ ok: false, error: 'Arquivo não encontrado' });
});

function bridgeFor(sender: ChannelSender) {
  return buildBridge(async (channel, argument) => channels.get(channel)?.(sender, argument));
}
