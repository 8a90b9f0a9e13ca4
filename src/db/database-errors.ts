import Database from 'better-sqlite3';

/** The file can't be read, or not all of it. */
export function isDamage(error: unknown): boolean {
  return hasCode(error, /^SQLITE_(CORRUPT|NOTADB)/);
}

export function isDiskFull(error: unknown): boolean {
  return hasCode(error, /^SQLITE_FULL/);
}

/** What a cashier can do about a failure of the local database. Other errors keep their own words. */
export function forUser(error: unknown): unknown {
  if (isDiskFull(error)) return new Error('O disco deste computador está cheio. Libere espaço e tente de novo.');
  if (isDamage(error)) {
    return new Error('Os dados deste computador estão danificados. Feche o programa e abra de novo para recuperá-los.');
  }
  return error;
}

function hasCode(error: unknown, code: RegExp): boolean {
  return error instanceof Database.SqliteError && code.test(error.code);
}
