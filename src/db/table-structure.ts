import type { Database } from 'better-sqlite3';

export function tableExists(db: Database, table: string): boolean {
  return db.prepare("SELECT 1 FROM sqlite_master WHERE type = 'table' AND name = ?").get(table) !== undefined;
}

/** False also when the table does not exist. */
export function columnExists(db: Database, table: string, column: string): boolean {
  return (
    db.prepare('SELECT 1 FROM pragma_table_info(?) WHERE name = ? COLLATE NOCASE').get(table, column) !== undefined
  );
}

/** Such a column keeps numbers as text too. */
export function isTextColumn(db: Database, table: string, column: string): boolean {
  const type = db.prepare('SELECT type FROM pragma_table_info(?) WHERE name = ? COLLATE NOCASE').pluck();
  return type.get(table, column) === 'TEXT';
}

/** Adds the column when the existing table lacks it. The type may carry constraints and a default. */
export function ensureColumn(db: Database, table: string, column: string, type: string): void {
  if (columnExists(db, table, column)) return;
  db.exec(`ALTER TABLE ${quoteIdentifier(table)} ADD COLUMN ${quoteIdentifier(column)} ${type}`);
}

/** Table and column names can come from the server's data. */
export function quoteIdentifier(name: string): string {
  return `"${name.replaceAll('"', '""')}"`;
}
