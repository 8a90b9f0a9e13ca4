import { mkdirSync, rmSync } from 'node:fs';
import { createConnection, createServer } from 'node:net';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import Database, { SqliteError } from 'better-sqlite3';

export interface FolderLock {
  release(): void;
}

/**
 * Lets one host at a time use a folder. Null when another one holds the lock; that host is told of the second start.
 * The lock is the one SQLite takes on an open file: the system drops it with the process, however that ends.
 */
export async function takeFolderLock(folder: string, onSecondStart: () => void): Promise<FolderLock | null> {
  mkdirSync(folder, { recursive: true });
  const file = new Database(join(folder, 'host.lock'), { timeout: 0 });
  const bell = process.platform === 'win32' ? `\\\\.\\pipe\\${folder.replace(/\W/g, '-')}` : join(folder, 'host.sock');
  try {
    file.exec('BEGIN EXCLUSIVE');
  } catch (error) {
    file.close();
    if (!(error instanceof SqliteError && error.code === 'SQLITE_BUSY')) throw error;
    await ring(bell);
    return null;
  }

  rmSync(bell, { force: true });
  const server = createServer((caller) => {
    caller.end();
    onSecondStart();
  });
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(bell, resolve));
  return {
    release: () => {
      server.close();
      file.close();
    },
  };
}

/** The holder may still be starting, with its bell not hung yet. */
async function ring(bell: string): Promise<void> {
  for (let attempt = 0; attempt < 20; attempt++) {
    const answered = await new Promise<boolean>((resolve) => {
      const call = createConnection(bell, () => call.end());
      call.once('error', () => resolve(false)).once('close', (failed) => resolve(!failed));
    });
    if (answered) return;
    await wait(100);
  }
}
