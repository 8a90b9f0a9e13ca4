import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { DesktopShell } from './shell/desktop-shell.ts';

/** Where the window finds the interface: in the package's files, or at the development address. */
export function getInterfaceAddress(shell: DesktopShell): string {
  return shell.installed ? pathToFileURL(getRendererEntryPath(shell)).href : getDevelopmentAppUrl();
}

/** True for the interface itself: its start page when it comes from a file, else any page of its origin. */
export function isInterfaceAddress(home: string, address: string): boolean {
  if (!URL.canParse(address)) return false;
  const start = new URL(home);
  const page = new URL(address);
  if (start.protocol !== 'file:') return page.origin === start.origin;
  return page.protocol === 'file:' && page.host === start.host && pathOf(page) === pathOf(start);
}

/** The page reports its drive letter in capitals, however the program was started. */
function pathOf({ pathname }: URL): string {
  return pathname.replace(/^\/[a-z]:/, (drive) => drive.toUpperCase());
}

/** A development run shows the development server, or whatever page TOLVARIN_DESKTOP_URL names, a built start page included. */
export function getDevelopmentAppUrl(): string {
  return process.env.TOLVARIN_DESKTOP_URL || 'http://localhost:3001/sistema/';
}

export function getRendererEntryPath(shell: DesktopShell): string {
  return join(shell.folders.app, 'renderer', 'index.html');
}
