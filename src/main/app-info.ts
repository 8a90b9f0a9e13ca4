import type { AppInfo } from '../ipc/host-bridge.ts';
import type { DesktopShell } from './shell/desktop-shell.ts';

export function getAppInfo(shell: DesktopShell): AppInfo {
  return { isDesktop: true, version: shell.version, platform: process.platform };
}
