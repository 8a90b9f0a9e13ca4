import { getDesktopBridge } from '../data/desktop-bridge.ts';

/** True where printers are reached without a dialog. */
export function hasSilentPrinting(): boolean {
  return getDesktopBridge()?.imprimirSilencioso !== undefined;
}
