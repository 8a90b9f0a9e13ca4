import { createHmac } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { quoteIdentifier, tableExists } from '../../db/table-structure.ts';
import { getHostKeys } from './host-keys.ts';
import { stableStringify } from './stable-stringify.ts';

/** The tables that say what a user may do without a connection. Each is signed after the host's own writes. */
export const SENSITIVE_TABLES: readonly string[] = [
  'permissoes_global',
  'empresa_permissoes',
  'colaborador_permissoes',
  'colaborador_empresas',
];

/** To be called after every write of a mirror table; the others than the permission tables stay unsigned. */
export function refreshSensitiveTableIntegrity(db: Database, table: string): void {
  if (!SENSITIVE_TABLES.includes(table)) return;
  db.prepare('INSERT OR REPLACE INTO sync_integridade (chave, assinatura, atualizado_em) VALUES (?, ?, ?)').run(
    signatureKey(table),
    signTable(db, table),
    new Date().toISOString(),
  );
}

/** False when anything but the host has changed the table since it was signed. */
export function verifySensitiveTableIntegrity(db: Database, table: string): boolean {
  if (!SENSITIVE_TABLES.includes(table)) return true;
  const signature = db
    .prepare('SELECT assinatura FROM sync_integridade WHERE chave = ?')
    .pluck()
    .get(signatureKey(table));
  return Boolean(signature) && signature === signTable(db, table);
}

export function permissionsIntegrityOk(db: Database, tables: readonly string[]): boolean {
  return tables.every((table) => tableExists(db, table) && verifySensitiveTableIntegrity(db, table));
}

function signatureKey(table: string): string {
  return `table:${table}`;
}

function signTable(db: Database, table: string): string {
  return createHmac('sha256', getHostKeys().INTEGRITY_MAC_KEY)
    .update(`${table}:${stableStringify(readRows(db, table))}`)
    .digest('hex');
}

function readRows(db: Database, table: string): unknown[] {
  const columns = db.prepare('SELECT name FROM pragma_table_info(?)').pluck().all(table) as string[];
  const [firstColumn] = columns;
  if (firstColumn === undefined) return [];
  // Rows can share the first column, or an id with another company's: the other columns settle their order.
  const order = [columns.includes('id') ? 'id' : firstColumn, ...columns.toSorted()].map(quoteIdentifier);
  return db.prepare(`SELECT * FROM ${quoteIdentifier(table)} ORDER BY ${order.join(', ')}`).all();
}
