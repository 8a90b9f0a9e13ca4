import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'better-sqlite3';
import { Records } from './records.ts';
import { Tables } from './tables.ts';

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
  constructor(dataFolder: string | null, { startAfresh = false } = {}) {
    this.#database = openDatabase(dataFolder);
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

  close(): void {
    this.#database.close();
  }
}

function openDatabase(dataFolder: string | null): Database.Database {
  if (dataFolder) mkdirSync(dataFolder, { recursive: true });
  const database = new Database(dataFolder ? join(dataFolder, 'tolvarin-servidor.sqlite') : ':memory:', {
    timeout: 500,
  });
  // One server per data folder: the lock is taken here and kept until the end.
  database.pragma('locking_mode = EXCLUSIVE');
  database.pragma('journal_mode = WAL');
  database.pragma('synchronous = NORMAL');
  database.exec('BEGIN EXCLUSIVE; COMMIT');
  return database;
}
