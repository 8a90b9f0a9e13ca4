import Database from 'better-sqlite3';
import { DISK_FULL } from '../ipc/host-bridge.ts';

/** The file can't be read, or not all of it. */
export function isDamage(error: unknown): boolean {
  return hasCode(error, /^SQLITE_(CORRUPT|NOTADB)/);
}

export function isDiskFull(error: unknown): boolean {
  return hasCode(error, /^SQLITE_FULL/);
}

/** What a cashier can do about a failure of the local database. Other errors keep their own words. */
export function forUser(error: unknown): unknown {
  if (isDiskFull(error)) return new Error(DISK_FULL);
  if (isDamage(error)) {
    return new Error('Os dados deste computador estão danificados. Feche o programa e abra de novo para recuperá-los.');
  }
  return error;
}

function hasCode(error: unknown, code: RegExp): boolean {
  return error instanceof Database.SqliteError && code.test(error.code);
}
