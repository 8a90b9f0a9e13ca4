/*
 * Writes rows of unknown shape into a SQLite table and shapes the table to fit them.
 * `replaceRowsFromPayload` works out the key and the column types, has `ensureDynamicTable` create
 * or widen the table, then clears the scope and writes the rows in one transaction. The table must
 * be widened before `writeRows` reads its columns, since the statements are built from what the
 * table then has. How rows are written depends on whether the key is backed by a primary key or
 * unique index, and on whether they were staged.
 */
import type { Database } from 'better-sqlite3';
import { collectColumns, type PayloadRow, payloadRows, type RowColumns, storedValue } from './dynamic-columns.ts';
import { valueWhenMissing } from './missing-value.ts';
import type { StagedRows } from './staged-rows.ts';
import { hasConflictTarget, readTableColumns, type TableColumn } from './table-columns.ts';
import { columnExists, ensureColumn, quoteIdentifier, tableExists } from './table-structure.ts';

export interface RowsPayload {
  tableName: string;
  /**
   * Entries that are no records or have no fields are dropped and not counted in `total`. If none
   * remain, the scope is still deleted, but no table is created.
   */
  rows?: readonly object[];
  /** The key when there are no `conflictColumns`. */
  primaryKey?: string | readonly string[];
  conflictColumns?: readonly string[];
  /** With `scopeValue`: the stored rows that hold this value go first. */
  scopeColumn?: string | null;
  scopeValue?: string | null;
  /** Row ids of the scope that stay. */
  spared?: readonly number[];
  /** The same rows, converted ahead. They are written much faster where the table's key allows it. */
  staged?: StagedRows | null;
}

/** Writes rows into their table, which is created or gets new columns as the rows ask for it. */
export function replaceRowsFromPayload(db: Database, payload: RowsPayload): { ok: true; total: number } {
  const { tableName, conflictColumns = [], primaryKey = 'id', staged } = payload;
  const rows = payloadRows(payload.rows);
  const key = conflictColumns.length > 0 ? conflictColumns : [primaryKey].flat();
  const rowColumns = staged?.columns ?? collectColumns(rows);
  // This comes before the transaction, so a new table or column stays even if a row is refused
  // later, unless the caller has a transaction of its own open.
  if (rows.length > 0) ensureDynamicTable(db, tableName, rowColumns, key);

  db.transaction(() => {
    deleteScope(db, payload);
    if (rows.length > 0) writeRows(db, { tableName, rows, rowColumns, key, staged });
  })();
  return { ok: true, total: rows.length };
}

/** Existing columns keep their types, and the key of an existing table never changes. */
export function ensureDynamicTable(db: Database, table: string, columns: RowColumns, key: readonly string[]): void {
  // Key columns are added to a copy, because `writeRows` takes `rowColumns` as exactly what the
  // rows name.
  const wanted = new Map(columns);
  for (const column of key) if (!wanted.has(column)) wanted.set(column, 'TEXT');

  if (tableExists(db, table)) {
    const stored = new Set(readTableColumns(db, table).map(({ name }) => name));
    for (const [column, type] of wanted) if (!stored.has(column)) ensureColumn(db, table, column, type);
    return;
  }
  const declarations = [...wanted].map(([column, type]) => `${quoteIdentifier(column)} ${type}`);
  db.exec(`CREATE TABLE ${quoteIdentifier(table)} (${declarations.join(', ')}, PRIMARY KEY (${listOf(key)}))`);
}

function deleteScope(db: Database, { tableName, scopeColumn, scopeValue, spared = [] }: RowsPayload): void {
  if (!scopeColumn || scopeValue === null || scopeValue === undefined) return;
  if (!columnExists(db, tableName, scopeColumn)) return;
  // The spared ids travel as one JSON parameter, such as [4,9], so their number doesn't change the
  // statement. With [] the whole scope goes.
  db.prepare(
    `DELETE FROM ${quoteIdentifier(tableName)}
     WHERE ${quoteIdentifier(scopeColumn)} = ? AND rowid NOT IN (SELECT value FROM json_each(?))`,
  ).run(scopeValue, JSON.stringify(spared));
}

interface RowsToWrite {
  tableName: string;
  rows: readonly PayloadRow[];
  rowColumns: RowColumns;
  key: readonly string[];
  staged: StagedRows | null | undefined;
}

function writeRows(db: Database, { tableName, rows, rowColumns, key, staged }: RowsToWrite): void {
  const table = quoteIdentifier(tableName);
  const columns = resolveColumnsForInsert(readTableColumns(db, tableName), rowColumns);
  const names = columns.map(({ name }) => name);
  const insert = `INSERT INTO ${table} (${listOf(names)})`;

  // SQLite rejects ON CONFLICT for columns that no primary key or unique index covers, so such a
  // key needs a delete and an insert per row.
  if (!hasConflictTarget(db, tableName, key)) {
    const remove = db.prepare(
      `DELETE FROM ${table} WHERE ${key.map((column) => `${quoteIdentifier(column)} = ?`).join(' AND ')}`,
    );
    const add = db.prepare(`${insert} VALUES (${names.map(() => '?')})`);
    for (const row of rows) {
      // A key column that the row lacks is bound as null, and `= NULL` matches nothing: the row is
      // then added without replacing any.
      remove.run(key.map((column) => storedValue(row[column])));
      add.run(valuesOf(row, columns));
    }
  } else if (staged && names.every((name) => rowColumns.has(name))) {
    // The staged table has just the columns that the rows name; if another one must be written,
    // the branch below fills it in through `valuesOf`. `WHERE true` keeps SQLite from reading the
    // ON of ON CONFLICT as a join condition.
    db.prepare(`${insert} SELECT ${listOf(names)} FROM ${staged.table} WHERE true ${onConflict(key, names)}`).run();
  } else {
    const upsert = db.prepare(`${insert} VALUES (${names.map(() => '?')}) ${onConflict(key, names)}`);
    for (const row of rows) upsert.run(valuesOf(row, columns));
  }
}

/** Beside the rows' own columns, those that may not stay as they are when a row leaves them out. */
function resolveColumnsForInsert(table: readonly TableColumn[], rowColumns: RowColumns): TableColumn[] {
  // A column that meets none of these conditions stays out of the statement, so an update keeps
  // its stored value and an insert leaves it null.
  return table.filter(
    ({ name, required, defaultText, keyPosition }) =>
      rowColumns.has(name) || required || defaultText !== null || keyPosition > 0,
  );
}

function onConflict(key: readonly string[], names: readonly string[]): string {
  // Key `numero` with names `id` and `numero` gives DO UPDATE SET "id" = excluded."id". If all
  // names belong to the key, SET would be empty and invalid, hence NOTHING.
  const changes = names
    .filter((name) => !key.includes(name))
    .map((name) => `${quoteIdentifier(name)} = excluded.${quoteIdentifier(name)}`);
  return `ON CONFLICT (${listOf(key)}) DO ${changes.length > 0 ? `UPDATE SET ${changes.join(', ')}` : 'NOTHING'}`;
}

function valuesOf(row: PayloadRow, columns: readonly TableColumn[]) {
  // `??` replaces null alone, so a false, stored as 0n, is kept. A missing value in a column that
  // allows null is written as null, even if the column declares a default.
  return columns.map((column) => storedValue(row[column.name]) ?? (column.required ? valueWhenMissing(column) : null));
}

function listOf(columns: readonly string[]): string {
  return columns.map(quoteIdentifier).join(', ');
}
