import type Database from 'better-sqlite3';
import type { RecordKind, StoredRecord } from './record-kind.ts';

/** The tables behind the record kinds. Records are kept as JSON, so a new field needs no migration. */
export class Tables {
  readonly database: Database.Database;
  readonly #present = new Set<string>();
  readonly #statements = new Map<string, Database.Statement>();

  constructor(database: Database.Database) {
    this.database = database;
    database.function('plain_text', { deterministic: true }, plainText);
  }

  /** The kind's table, quoted; it is made with its indexes when it is first used. */
  of<T extends StoredRecord>(kind: RecordKind<T>): string {
    const table = quoted(kind.name);
    if (this.#present.has(kind.name)) return table;

    const indexed = new Set(kind.indexes.map((field) => columnOf(field)));
    // With the search text in the index, a search in this order reads only the records that it finds.
    if (kind.search[0]) indexed.add(`${sortColumn(kind, kind.search[0])}, ordem, busca`);
    this.database.exec(
      `CREATE TABLE IF NOT EXISTS ${table}
        (ordem INTEGER PRIMARY KEY, id TEXT NOT NULL UNIQUE, empresa_id TEXT, busca TEXT NOT NULL, dados TEXT NOT NULL);
      CREATE INDEX IF NOT EXISTS ${quoted(`${kind.name} empresa`)} ON ${table} (empresa_id);`,
    );
    for (const column of indexed) {
      const index = quoted(`${kind.name} ${column}`);
      this.database.exec(`CREATE INDEX IF NOT EXISTS ${index} ON ${table} (empresa_id, ${column})`);
    }
    this.#present.add(kind.name);
    return table;
  }

  /** Statements are used again and again; reading one anew takes longer than running it. */
  prepare(sql: string): Database.Statement {
    const known = this.#statements.get(sql);
    if (known) return known;
    const statement = this.database.prepare(sql);
    this.#statements.set(sql, statement);
    return statement;
  }

  /** After a rollback, which may have taken new tables along. */
  forget(): void {
    this.#present.clear();
  }

  dropAll(): void {
    const names = this.database
      .prepare("SELECT name FROM sqlite_master WHERE type = 'table'")
      .pluck()
      .all() as string[];
    for (const name of names) this.database.exec(`DROP TABLE ${quoted(name)}`);
    this.forget();
  }
}

export function columnOf(field: string): string {
  if (field === 'id') return 'id';
  if (!/^\w+$/.test(field)) throw new Error(`No field can be named ${field}`);
  return `(dados ->> '$.${field}')`;
}

export function sortColumn<T extends StoredRecord>({ search, indexes }: RecordKind<T>, field: string): string {
  const isText = search.some((name) => name === field) && !indexes.some((name) => name === field);
  return isText ? `plain_text(${columnOf(field)})` : columnOf(field);
}

/** As people search and sort: without case, accents and the punctuation of documents. */
export function plainText(value: unknown): string {
  return String(value ?? '')
    .normalize('NFD')
    .replace(/[\p{M}\p{P}]/gu, '')
    .toLowerCase();
}

function quoted(name: string): string {
  return `"${name.replaceAll('"', '""')}"`;
}
