import { queryOptions } from '@tanstack/react-query';
import type { InstalledPrinter } from '../../../ipc/empresa-bridge.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import type { ImpressoraDestino } from './printer-form.ts';

/** Windows takes seconds to list its devices: it is asked once, and the answer goes with the tab. */
const oncePerOpening = { staleTime: Infinity, gcTime: 0 };

export const installedPrintersQuery = queryOptions({
  queryKey: ['impressoras-instaladas'],
  queryFn: () => listOrNone(getDesktopBridge()?.listarImpressoras()),
  ...oncePerOpening,
});

export const devicePortsQuery = queryOptions({
  queryKey: ['portas-dispositivo'],
  queryFn: () => listOrNone(getDesktopBridge()?.listarPortasDispositivo()),
  ...oncePerOpening,
});

/** The default printer first. The counter's stays on offer when Windows no longer lists it. */
export function printerChoices(installed: readonly InstalledPrinter[], counter?: ImpressoraDestino): string[] {
  const usual = installed.find(({ isDefault }) => isDefault) ?? installed[0];
  const names = [usual?.name, counter?.modo === 'sistema' ? counter.nome : '', ...installed.map(({ name }) => name)];
  return [...new Set(names.map((name) => name?.trim() ?? ''))].filter(Boolean);
}

/** What can't be listed is typed instead. */
async function listOrNone<Device>(listing: Promise<Device[]> | undefined): Promise<Device[]> {
  const devices = await listing?.catch(() => []);
  return Array.isArray(devices) ? devices : [];
}
