import type { TolvarinBridge } from '../../ipc/bridge.ts';

/** The host's calls; undefined in a browser. */
export function getDesktopBridge(): TolvarinBridge | undefined {
  return globalThis.tolvarinDesktop;
}
