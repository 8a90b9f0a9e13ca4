import { existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import Database, { SqliteError } from 'better-sqlite3';

export interface FolderLock {
  release(): void;
}

/**
 * Lets one host at a time use a folder. Null when another one holds the lock; that host is told of the second start.
 * The lock is the one SQLite takes on an open file: the system drops it with the process, however that ends.
 */
export function takeFolderLock(folder: string, onSecondStart: () => void): FolderLock | null {
  mkdirSync(folder, { recursive: true });
  const file = new Database(join(folder, 'host.lock'), { timeout: 0 });
  // A file, because the path of a socket is cut off after about a hundred bytes.
  const bell = join(folder, 'host.bell');
  try {
    file.exec('BEGIN EXCLUSIVE');
  } catch (error) {
    file.close();
    if (!(error instanceof SqliteError && error.code === 'SQLITE_BUSY')) throw error;
    writeFileSync(bell, '');
    return null;
  }

  const listening = setInterval(() => {
    if (!existsSync(bell)) return;
    rmSync(bell, { force: true });
    onSecondStart();
  }, 250);
  return {
    release: () => {
      clearInterval(listening);
      file.close();
    },
  };
}
