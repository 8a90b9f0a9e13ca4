import type { Database } from 'better-sqlite3';
import type { PayloadRow } from '../../db/dynamic-columns.ts';
import { replaceRowsFromPayload } from '../../db/dynamic-tables.ts';
import { readTableColumns } from '../../db/table-columns.ts';
import { columnExists, quoteIdentifier, tableExists } from '../../db/table-structure.ts';
import { lastUserId } from '../autenticacao/last-login.ts';
import { verifySensitiveTableIntegrity } from '../autenticacao/permission-signatures.ts';
import { isFixedTable } from './fixed-tables.ts';
import { rowsWithOpenChanges } from './rows-with-open-changes.ts';
import { hasPendingSyncItems } from './sync-queue.ts';

export interface FullRefresh {
  table: string;
  rows: readonly PayloadRow[];
  /** All fields of the rows, and their key. */
  columns: readonly string[];
  companyId: string | null;
  /** Says which stored rows are the company's, for tables whose rows all go. */
  scopeColumn: string | null;
}

/** Takes away what a company's whole new set of rows replaces. */
export function clearForFullRefresh(db: Database, refresh: FullRefresh): void {
  const { table, companyId, scopeColumn } = refresh;
  if (isFixedTable(table) || !tableExists(db, table)) return;

  // Rows that others have put into a signed table would be signed with the new ones.
  if (!verifySensitiveTableIntegrity(db, table)) db.exec(`DELETE FROM ${quoteIdentifier(table)}`);

  if (shouldRecreateTableForSchemaChange(db, refresh)) {
    db.exec(`DROP TABLE ${quoteIdentifier(table)}`);
  } else if (table === 'colaborador_permissoes') {
    deletePermissions(db, refresh);
  } else if (scopeColumn !== null) {
    replaceRowsFromPayload(db, {
      tableName: table,
      scopeColumn,
      scopeValue: companyId,
      spared: rowsWithOpenChanges(db, table),
    });
  }
}

/** Without a company's column, and for the staff's links, rows that the server no longer sends remain. */
export function inferScopeColumn(
  db: Database,
  { table, rows, companyId }: Pick<FullRefresh, 'table' | 'rows' | 'companyId'>,
): string | null {
  const merged = isFixedTable(table) || table === 'colaborador_empresas' || table === 'colaborador_permissoes';
  if (merged || companyId === null) return null;
  const [firstRow] = rows;
  const has = firstRow ? Object.hasOwn(firstRow, 'empresa_id') : columnExists(db, table, 'empresa_id');
  return has ? 'empresa_id' : null;
}

/** Columns that the server no longer sends go with the table, unless that would take offline work or another company's rows. */
function shouldRecreateTableForSchemaChange(db: Database, { table, rows, columns, companyId }: FullRefresh): boolean {
  if (rows.length === 0 || hasPendingSyncItems(db)) return false;
  const stored = readTableColumns(db, table).map(({ name }) => name);
  return setOf(stored) !== setOf(columns) && !holdsOtherCompanies(db, table, companyId);
}

function holdsOtherCompanies(db: Database, table: string, companyId: string | null): boolean {
  const companyColumn = table === 'empresa' ? 'id' : 'empresa_id';
  if (!columnExists(db, table, companyColumn)) return false;
  const others = db.prepare(`SELECT 1 FROM ${quoteIdentifier(table)} WHERE ${companyColumn} <> ? LIMIT 1`);
  return others.get(companyId ?? '') !== undefined;
}

/** A staff member's list is complete, and whoever lost every permission is in no list. */
function deletePermissions(db: Database, { table, rows, companyId }: FullRefresh): void {
  if (!columnExists(db, table, 'empresa_id') || !columnExists(db, table, 'colaborador_id')) return;
  const staff = new Set([lastUserId(), ...rows.map((row) => row.colaborador_id)]);
  db.prepare(
    `DELETE FROM colaborador_permissoes
     WHERE empresa_id = ? AND colaborador_id IN (SELECT value FROM json_each(?))`,
  ).run(companyId, JSON.stringify([...staff]));
}

function setOf(columns: readonly string[]): string {
  return [...new Set(columns)].toSorted().join('|');
}
