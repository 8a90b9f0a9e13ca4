import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { isPrinterSet } from '../../company/impressao-record.ts';
import { idText, sameId } from '../local-rows.ts';
import { type OfflineChange, queueItems } from '../save-offline-change.ts';
import { trimmedText } from './printers-config.ts';

/** A printer belongs to one station, or is a network printer that every station without one of its own uses. */
interface PrinterRow {
  tipo?: unknown;
  device_id?: unknown;
  modo_conexao?: unknown;
}

export function readPrinters(bridge: TolvarinBridge, companyId: string): Promise<OfflineRow[]> {
  return bridge.readOfflineTables({ table: 'empresa_impressora', companyId });
}

/** The printers that a station uses, by destination. */
export function printersOfStation(stored: readonly OfflineRow[], station: string): Map<string, OfflineRow> {
  const own = stored.filter((row) => sameId(stationOf(row), station));
  const usable = [...stored.filter(isShared), ...own];
  const inRank = [...usable.filter((row) => !isPrinterSet(row)), ...usable.filter(isPrinterSet)];
  return new Map(inRank.map((row) => [idText(row.tipo), row]));
}

/** The stored printer whose record a new one takes over. */
export function predecessorOf(printer: PrinterRow, stored: readonly OfflineRow[]): OfflineRow | undefined {
  return stored.find(
    (row) =>
      sameId(row.tipo, printer.tipo) &&
      (isShared(printer) ? isShared(row) : sameId(stationOf(row), stationOf(printer))),
  );
}

interface PrinterChange {
  station: string;
  /** All printers of the company. */
  stored: readonly OfflineRow[];
  /** What the station uses from now on. */
  printers: readonly PrinterRow[];
}

export async function replacePrinters(
  bridge: TolvarinBridge,
  companyId: string,
  { station, stored, printers }: PrinterChange,
  changes: readonly OfflineChange[] = [],
): Promise<void> {
  const printerFor = new Map(printers.map((printer) => [idText(printer.tipo), printer]));
  const kept = stored.filter((row) => staysBeside(printerFor.get(idText(row.tipo)), row, station));
  const tables = { empresa_impressora: [...kept, ...printers] };
  await bridge.saveOfflineTables({ companyId, tables, replaceAll: true, queue: queueItems(companyId, changes) });
}

/** Other stations keep their printers, and the shared one unless another shared one comes. */
function staysBeside(printer: PrinterRow | undefined, row: OfflineRow, station: string): boolean {
  if (!printer) return true;
  if (stationOf(row)) return stationOf(row) !== station;
  return isShared(row) && printer.modo_conexao !== 'rede';
}

function isShared(printer: PrinterRow): boolean {
  return stationOf(printer) === '' && printer.modo_conexao === 'rede';
}

function stationOf({ device_id }: PrinterRow): string {
  return trimmedText(device_id);
}
