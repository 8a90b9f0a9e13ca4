import type { DesktopShell } from './shell/desktop-shell.ts';

const OUTSIDE_SCHEMES = ['http:', 'https:', 'mailto:', 'tel:'];

/** Hands an address to the system's own programs. Other schemes could start any program, so they go nowhere. */
export function openOutside(shell: DesktopShell, address: string): void {
  if (!URL.canParse(address) || !OUTSIDE_SCHEMES.includes(new URL(address).protocol)) return;
  shell.openExternal(address).catch(() => {});
}
