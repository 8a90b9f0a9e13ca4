import type { InstalledPrinter } from '../../ipc/empresa-bridge.ts';
import type { DesktopShell } from '../../main/shell/desktop-shell.ts';

export async function listDesktopPrinters(shell: DesktopShell): Promise<InstalledPrinter[]> {
  const [names, defaultName] = await Promise.all([shell.listPrinters(), shell.defaultPrinter()]);
  return names.map((name) => ({ name, isDefault: name === defaultName }));
}
