import type { Database } from 'better-sqlite3';
import { ensureColumn, quoteIdentifier } from '../table-structure.ts';

/** Tables whose columns are part of the stored format. */
export interface FixedSchema {
  /** Column types with their constraints, by table and column. */
  tables: Record<string, Record<string, string>>;
  /** Statements that bring the indexes up to date. They need every column. */
  indexes: string;
}

export function createMissingTables(db: Database, schema: FixedSchema): void {
  for (const [table, columns] of Object.entries(schema.tables)) {
    const declarations = Object.entries(columns).map(([column, type]) => `${quoteIdentifier(column)} ${type}`);
    db.exec(`CREATE TABLE IF NOT EXISTS ${quoteIdentifier(table)} (${declarations.join(', ')})`);
  }
}

/** Adds to existing tables the columns that files of older versions lack. */
export function ensureColumns(db: Database, schema: FixedSchema): void {
  for (const [table, columns] of Object.entries(schema.tables)) {
    for (const [column, type] of Object.entries(columns)) {
      if (!type.includes('PRIMARY KEY')) ensureColumn(db, table, column, typeForExistingRows(type));
    }
  }
}

/** Existing rows have no value for a new column, so only a default allows NOT NULL. */
function typeForExistingRows(type: string): string {
  return type.includes('DEFAULT') ? type : type.replace(' NOT NULL', '');
}
