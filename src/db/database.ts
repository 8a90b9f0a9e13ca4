import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'better-sqlite3';
import { isDamage } from './database-errors.ts';
import { migrate } from './migrate.ts';
import { demandSoundFile, recoverDatabase } from './recover-database.ts';

let userDataFolder: string | null = null;
let connection: Database.Database | null = null;

/** Says where the local database lives: in the shell's per-user folder. To be called before anything uses the database. */
export function setDatabaseFolder(folder: string): void {
  closeDatabase();
  userDataFolder = folder;
}

/** The one connection of the host. The first call opens the file and brings its schema up to date. */
export function getDb(): Database.Database {
  connection ??= openDatabase(getDatabasePath());
  return connection;
}

/** Path of the database file, whose folder exists from then on. */
export function getDatabasePath(): string {
  if (userDataFolder === null) throw new Error('A pasta do banco local não foi definida.');
  const folder = join(userDataFolder, 'offline');
  mkdirSync(folder, { recursive: true });
  return join(folder, 'tolvarin-offline.sqlite');
}

/** The next use opens the file again. */
export function closeDatabase(): void {
  connection?.close();
  connection = null;
}

/** A damaged file is replaced by a new one with what can still be read of it. */
function openDatabase(path: string): Database.Database {
  console.log('[SQLite] Criando banco em:', path);
  try {
    return openSoundFile(path);
  } catch (error) {
    console.error('[SQLite] ERRO ao abrir banco:', error instanceof Error ? error.message : error);
    if (!isDamage(error)) throw error;
  }
  recoverDatabase(path);
  return openSoundFile(path);
}

function openSoundFile(path: string): Database.Database {
  const db = new Database(path);
  try {
    db.pragma('journal_mode = WAL');
    db.pragma('foreign_keys = ON');
    demandSoundFile(db);
    migrate(db);
  } catch (error) {
    db.close();
    throw error;
  }
  console.log('[SQLite] Banco inicializado com sucesso.');
  return db;
}
