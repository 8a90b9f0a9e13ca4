import type { Database } from 'better-sqlite3';
import { type ColumnType, collectColumns, type PayloadRow, type RowColumns, storedValue } from './dynamic-columns.ts';
import { inPieces, type Pause } from './in-pieces.ts';
import { quoteIdentifier } from './table-structure.ts';

/** Rows in a temporary table, from which one short statement takes them into their own. */
export interface StagedRows {
  /** Name of the temporary table, ready for SQL. */
  table: string;
  columns: RowColumns;
}

/** Converting the rows is most of a write's work, and the part that can be done in pieces. */
export async function stageRows(db: Database, rows: readonly PayloadRow[], pause: Pause): Promise<StagedRows> {
  const columns = new Map<string, ColumnType>();
  for await (const piece of inPieces(rows, pause)) collectColumns(piece, columns);

  const names = [...columns.keys()];
  const staged = { table: `temp.staged_rows_${++stagedTables}`, columns };
  db.exec(`CREATE TABLE ${staged.table} (${names.map(quoteIdentifier).join(', ')})`);
  try {
    const insert = db.prepare(`INSERT INTO ${staged.table} VALUES (${names.map(() => '?')})`);
    const insertPiece = db.transaction((piece: readonly PayloadRow[]) => {
      for (const row of piece) insert.run(names.map((name) => storedValue(row[name])));
    });
    for await (const piece of inPieces(rows, pause)) insertPiece(piece);
    return staged;
  } catch (error) {
    dropStagedRows(db, staged);
    throw error;
  }
}

export function dropStagedRows(db: Database, { table }: StagedRows): void {
  db.exec(`DROP TABLE ${table}`);
}

let stagedTables = 0;
