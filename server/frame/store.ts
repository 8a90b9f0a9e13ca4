import { existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'better-sqlite3';
import { Records } from './records.ts';
import { Tables } from './tables.ts';

export interface StoreOptions {
  startAfresh?: boolean;
  /** The `snapshot` of another store, to begin with where there are no data yet. */
  copyOf?: Buffer;
}

/**
 * The server's data: one SQLite file with a table per kind of record. A kind is declared once, in records/:
 *
 *     export const fornecedores = recordKind<Fornecedor>('fornecedores', { search: ['nome', 'cnpj'] });
 *
 * and used through the records of one company, or through `everything` for what belongs to none (users, companies) and for
 * public pages, which know no company yet:
 *
 *     company.list(fornecedores, { where: { ativo: true }, search: 'padaria', sort: 'nome' });
 */
export class Store {
  readonly everything: Records;
  readonly #database: Database.Database;
  readonly #tables: Tables;

  /** Without a data folder everything stays in memory. */
  constructor(dataFolder: string | null, { startAfresh = false, copyOf }: StoreOptions = {}) {
    this.#database = openDatabase(dataFolder ? databaseFile(dataFolder, copyOf) : (copyOf ?? ':memory:'));
    this.#tables = new Tables(this.#database);
    if (startAfresh) this.#tables.dropAll();
    this.everything = new Records(this.#tables, null);
  }

  company(companyId: string): Records {
    return new Records(this.#tables, companyId);
  }

  /** All or nothing: when `work` throws, none of its changes stay. */
  transaction<T>(work: () => T): T {
    try {
      return this.#database.transaction(work)();
    } catch (error) {
      this.#tables.forget();
      throw error;
    }
  }

  snapshot(): Buffer {
    return this.#database.serialize();
  }

  close(): void {
    this.#database.close();
  }
}

function databaseFile(dataFolder: string, copyOf: Buffer | undefined): string {
  mkdirSync(dataFolder, { recursive: true });
  const file = join(dataFolder, 'tolvarin-servidor.sqlite');
  if (copyOf && !existsSync(file)) writeFileSync(file, copyOf);
  return file;
}

function openDatabase(source: string | Buffer): Database.Database {
  const database = new Database(source, { timeout: 500 });
  try {
    // One server per data folder: the lock is taken here and kept until the end.
    database.pragma('locking_mode = EXCLUSIVE');
    database.pragma('journal_mode = WAL');
    database.pragma('synchronous = NORMAL');
    database.exec('BEGIN EXCLUSIVE; COMMIT');
  } catch (error) {
    database.close();
    throw error;
  }
  return database;
}
