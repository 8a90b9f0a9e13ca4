import { join } from 'node:path';
import { getInterfaceAddress, isInterfaceAddress } from './interface-address.ts';
import { openOutside } from './open-outside.ts';
import type { DesktopShell } from './shell/desktop-shell.ts';
import { configurarZoom } from './zoom.ts';

export function createMainWindow(shell: DesktopShell): void {
  const home = getInterfaceAddress(shell);
  const window = shell.openWindow({
    title: 'Tolvarin',
    icon: getWindowIconPath(shell),
    width: 1440,
    height: 900,
    minWidth: 1200,
    minHeight: 760,
  });
  configurarZoom(window);
  window.onOpenRequest((address) => openOutside(shell, address));
  window.onNavigate((address) => {
    const stays = isInterfaceAddress(home, address);
    if (!stays) openOutside(shell, address);
    return stays;
  });
  window.onReadyToShow(() => {
    window.maximize();
    window.show();
    // The built interface is there to be used, and the tools would take the keyboard from it.
    if (!home.startsWith('file:')) window.openDeveloperTools();
  });
  window.load(home).catch((error: Error) => console.error('A interface não abriu:', error.message));
}

export function getWindowIconPath(shell: DesktopShell): string {
  return join(shell.folders.resources, 'build', 'icon.ico');
}
