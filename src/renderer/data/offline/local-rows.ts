import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../ipc/sync-bridge.ts';

// Local rows come back as they are stored: flags as 1 and 0, objects and lists as JSON text, ids and numbers at times as text.
// These readers take every form. Numbers: `finiteNumber`; times: `instantOf`, `isWithinPeriod`, `oldestFirst`.

/** A table's rows; none when they can't be read. Without a company, those of all companies. */
export async function readTableSafe(
  bridge: TolvarinBridge,
  table: string,
  companyId?: string | null,
  where?: Record<string, readonly unknown[]>,
  columns?: readonly string[],
): Promise<OfflineRow[]> {
  try {
    return await bridge.readOfflineTables({ table, companyId, where, columns });
  } catch {
    return [];
  }
}

/** True for true, 1 and "1". */
export function isSet(flag: unknown): boolean {
  return flag === true || idText(flag) === '1';
}

/** True for false, 0 and "0", not for a missing flag. */
export function isOff(flag: unknown): boolean {
  return flag === false || idText(flag) === '0';
}

export function isDeleted({ excluido }: OfflineRow): boolean {
  return isSet(excluido);
}

/** An id to compare or to look up by; empty for none. */
export function idText(id: unknown): string {
  return String(id ?? '');
}

/** False for two missing ids. */
export function sameId(a: unknown, b: unknown): boolean {
  return idText(a) !== '' && idText(a) === idText(b);
}

export function findById<Row extends { id?: unknown }>(rows: readonly Row[], id: unknown): Row | undefined {
  return rows.find((row) => sameId(row.id, id));
}

/** For many look-ups in one table. */
export function rowsById<Row extends { id?: unknown }>(rows: readonly Row[]): Map<string, Row> {
  return new Map(rows.map((row) => [idText(row.id), row]));
}

/** An object or list from its JSON text; other text stays, and a missing value is null. */
export function parseStoredJson(value: unknown): unknown {
  if (typeof value !== 'string') return value ?? null;
  try {
    return JSON.parse(value);
  } catch {
    return value;
  }
}
