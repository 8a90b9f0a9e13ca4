import { pathToFileURL } from 'node:url';
import { afterEach, expect, test, vi } from 'vitest';
import { createMainWindow } from './main-window.ts';
import type { DesktopShell, ShellWindow } from './shell/desktop-shell.ts';

vi.mock('./zoom.ts');
afterEach(() => vi.unstubAllEnvs());

const installed = { installed: true, developmentUrl: '' };
const development = { installed: false, developmentUrl: '' };
const builtInterface = { installed: false, developmentUrl: 'file:///app/renderer/index.html' };
const onWindows = { installed: false, developmentUrl: 'file:///c:/app/renderer/index.html' };

test.each([
  [installed, `${pathToFileURL('/app/renderer/index.html')}?mesa=4#/vendas`, 'stays'],
  [installed, 'file:///app/renderer/other.html', 'nothing'],
  [installed, 'file://server/app/renderer/index.html', 'nothing'],
  [installed, 'https://example.com/', 'outside'],
  [installed, 'mailto:loja@example.com', 'outside'],
  [installed, 'tel:+551140028922', 'outside'],
  [installed, 'ms-settings:network', 'nothing'],
  [installed, 'não é um endereço', 'nothing'],
  [development, 'http://localhost:3001/sistema/vendas', 'stays'],
  [development, 'http://localhost:3000/sistema/', 'outside'],
  [development, 'file:///app/renderer/index.html', 'nothing'],
  [builtInterface, 'file:///app/renderer/index.html#/vendas', 'stays'],
  [builtInterface, 'file:///etc/passwd', 'nothing'],
  [onWindows, 'file:///C:/app/renderer/index.html', 'stays'],
])('%o: %s -> %s', (run, address, outcome) => {
  const { navigate, openExternal } = openMainWindow(run);
  expect(navigate(address)).toBe(outcome === 'stays');
  expect(openExternal.mock.calls).toEqual(outcome === 'outside' ? [[address]] : []);
});

test('a new window is never opened, only handed outside when that is safe', () => {
  const { requestWindow, openExternal } = openMainWindow(installed);
  requestWindow('file:///c:/windows/system32/calc.exe');
  requestWindow('https://example.com/ajuda');
  expect(openExternal.mock.calls).toEqual([['https://example.com/ajuda']]);
});

function openMainWindow({ installed, developmentUrl }: { installed: boolean; developmentUrl: string }) {
  vi.stubEnv('TOLVARIN_DESKTOP_URL', developmentUrl);
  const openExternal = vi.fn(async () => {});
  let navigate: (address: string) => boolean = () => true;
  let requestWindow: (address: string) => void = () => {};
  const window: Partial<ShellWindow> = {
    load: async () => {},
    onReadyToShow: () => {},
    onOpenRequest: (listener) => {
      requestWindow = listener;
    },
    onNavigate: (listener) => {
      navigate = listener;
    },
  };
  createMainWindow({
    installed,
    folders: { app: '/app', resources: '/app', temp: '/tmp', userData: '/dados' },
    openWindow: () => window as ShellWindow,
    openExternal,
  } as Partial<DesktopShell> as DesktopShell);
  return { navigate, requestWindow, openExternal };
}
