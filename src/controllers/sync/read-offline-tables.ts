import type { Statement } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import { readTableColumns } from '../../db/table-columns.ts';
import { columnExists, isTextColumn, quoteIdentifier, tableExists } from '../../db/table-structure.ts';
import type { BridgeRequest } from '../../ipc/bridge.ts';
import type { OfflineRow } from '../../ipc/sync-bridge.ts';
import { isSecretColumn, PASSWORD_KEY_PREFIX } from '../autenticacao/login-secrets.ts';
import { TABLE_OF_DEVICES, withReadableDevicePassword } from './device-password.ts';

/** The rows of a company where the table knows companies, else all; in the order in which they came. */
export function readOfflineTables({
  table,
  companyId,
  where = {},
  between = {},
  containing = {},
  columns,
}: Partial<BridgeRequest<'readOfflineTables'>> = {}): OfflineRow[] {
  const db = getDb();
  if (typeof table !== 'string' || !tableExists(db, table)) return [];
  const isReadable = (column: string) => columnExists(db, table, column) && !isSecretColumn(table, column);
  const textIn = (column: string) =>
    isReadable(column) ? `COALESCE(CAST(${quoteIdentifier(column)} AS TEXT), '')` : "''";
  const conditions = [
    ...Object.entries(between).flatMap(([column, [from, to]]) => [
      { sql: `${textIn(column)} >= ?`, bound: from },
      { sql: `${textIn(column)} <= ?`, bound: to },
    ]),
    ...Object.entries(containing).map(([column, bound]) => ({
      sql: `instr(lower(${textIn(column)}), lower(?))`,
      bound,
    })),
    ...Object.entries(where).map(([column, values]) => {
      const texts = values.map(textOf);
      // Only a bare column is looked up in its index.
      const isBare = !texts.includes('') && isReadable(column) && isTextColumn(db, table, column);
      const compared = isBare ? quoteIdentifier(column) : textIn(column);
      return { sql: `${compared} IN (SELECT value FROM json_each(?))`, bound: JSON.stringify(texts) };
    }),
  ];
  // The key is company and id. Without ids it would read a long table more slowly, so a plus keeps SQLite from it.
  const ofCompany = 'id' in where ? 'empresa_id = ?' : '+empresa_id = ?';
  if (companyId && columnExists(db, table, 'empresa_id')) conditions.push({ sql: ofCompany, bound: companyId });
  if (table === 'config_local') conditions.push({ sql: 'instr(chave, ?) <> 1', bound: PASSWORD_KEY_PREFIX });

  const fields = columns?.length
    ? columns.map((column) => `${isReadable(column) ? '' : 'NULL AS '}${quoteIdentifier(column)}`)
    : readTableColumns(db, table).flatMap(({ name }) => (isSecretColumn(table, name) ? [] : quoteIdentifier(name)));
  const rows = `SELECT ${fields.join(', ')} FROM ${quoteIdentifier(table)}`;
  const filter = conditions.map(({ sql }) => sql).join(' AND ');
  const query = db.prepare(`${filter ? `${rows} WHERE ${filter}` : rows} ORDER BY rowid`);
  const found = readRows(query.bind(...conditions.map(({ bound }) => bound)));
  return table === TABLE_OF_DEVICES ? found.map(withReadableDevicePassword) : found;
}

function textOf(value: unknown): string {
  return String(value ?? '');
}

/** The driver's own records take three times as long, which counts in a table with a year of sales. */
function readRows(query: Statement): OfflineRow[] {
  const columns = query.columns().map(({ name }) => name);
  const emptyRow: OfflineRow = Object.fromEntries(columns.map((column) => [column, null]));
  const rows: OfflineRow[] = [];
  for (const values of query.raw().iterate() as IterableIterator<unknown[]>) {
    const row = { ...emptyRow };
    for (const [index, column] of columns.entries()) row[column] = values[index];
    rows.push(row);
  }
  return rows;
}
