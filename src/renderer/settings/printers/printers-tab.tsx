/*
 * Shows the printer settings where a desktop bridge exists, and a notice in their place otherwise.
 */
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { PrinterDesktopOnlyNotice } from './printer-desktop-only-notice.tsx';
import { PrinterSettingsTab } from './printer-settings-tab.tsx';

export function PrintersTab() {
  return getDesktopBridge() ? <PrinterSettingsTab /> : <PrinterDesktopOnlyNotice />;
}
