import type { Database } from 'better-sqlite3';

export interface TableColumn {
  name: string;
  required: boolean;
  /** The default as the table declares it. */
  defaultText: string | null;
  /** Place in the primary key, from 1; 0 outside it. */
  keyPosition: number;
}

/** None when the table does not exist. */
export function readTableColumns(db: Database, table: string): TableColumn[] {
  const columns = db.prepare('SELECT name, "notnull", dflt_value, pk FROM pragma_table_info(?)').raw().all(table);
  return (columns as [string, number, string | null, number][]).map(([name, notNull, defaultText, keyPosition]) => ({
    name,
    required: notNull === 1,
    defaultText,
    keyPosition,
  }));
}

export function primaryKeyOf(columns: readonly TableColumn[]): string[] {
  return columns
    .filter(({ keyPosition }) => keyPosition > 0)
    .toSorted((one, other) => one.keyPosition - other.keyPosition)
    .map(({ name }) => name);
}

/** Whether the table's primary key or one of its unique indexes has exactly these columns, in any order. */
export function hasConflictTarget(db: Database, table: string, key: readonly string[]): boolean {
  if (key.length === 0) return false;
  const wanted = setOf(key);
  if (setOf(primaryKeyOf(readTableColumns(db, table))) === wanted) return true;
  const uniqueIndexes = db.prepare('SELECT name FROM pragma_index_list(?) WHERE "unique" = 1 AND partial = 0');
  const indexColumns = db.prepare('SELECT name FROM pragma_index_info(?)').pluck();
  return uniqueIndexes
    .pluck()
    .all(table)
    .some((index) => setOf(indexColumns.all(index) as string[]) === wanted);
}

function setOf(columns: readonly string[]): string {
  return columns.toSorted().join('|');
}
