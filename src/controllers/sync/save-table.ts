import type { Database } from 'better-sqlite3';
import { collectColumns, mergeColumns, type PayloadRow } from '../../db/dynamic-columns.ts';
import { ensureDynamicTable, replaceRowsFromPayload } from '../../db/dynamic-tables.ts';
import { inPieces, type Pause } from '../../db/in-pieces.ts';
import { dropStagedRows, type StagedRows, stageRows } from '../../db/staged-rows.ts';
import { columnExists, quoteIdentifier } from '../../db/table-structure.ts';
import { refreshSensitiveTableIntegrity } from '../autenticacao/permission-signatures.ts';
import { normalizeVendaRowForOfflineCache } from '../vendas/normalize-venda-row.ts';
import { inferConflictColumns } from './conflict-columns.ts';
import { TABLE_OF_DEVICES, withSealedDevicePassword } from './device-password.ts';
import { clearForFullRefresh, inferScopeColumn } from './full-refresh.ts';
import { rowsByFields } from './rows-by-fields.ts';

export interface TableSave {
  table: string;
  rows: readonly PayloadRow[];
  companyId: string | null;
  replaceAll: boolean;
  replaceSaleRows: boolean;
}

export interface PreparedTable {
  /** Inside the caller's transaction. Answers the number of rows. */
  write(): number;
  discard(): void;
}

/** Makes one table's rows ready to be written. Other calls are answered while a long list is prepared. */
export async function prepareTable(db: Database, request: TableSave, pause: Pause): Promise<PreparedTable> {
  const save = { ...request, rows: await completeRows(db, request, pause) };
  const scopeColumn = save.replaceAll ? inferScopeColumn(db, save) : null;
  const lists: RowList[] = (scopeColumn ? [save.rows] : rowsByFields(save.rows)).map((rows) => ({ rows }));
  const discard = () => {
    for (const { staged } of lists) if (staged) dropStagedRows(db, staged);
  };
  try {
    for (const list of lists) {
      if (list.rows.length > LONGEST_DIRECT_WRITE) list.staged = await stageRows(db, list.rows, pause);
    }
  } catch (error) {
    discard();
    throw error;
  }

  function write() {
    writeLists(db, { ...save, scopeColumn }, lists);
    return save.rows.length;
  }
  return { write, discard };
}

/** Writes a few rows, inside the caller's transaction. */
export function saveTableAtOnce(db: Database, request: TableSave): number {
  const save = { ...request, rows: request.rows.map(rowCompleter(db, request)) };
  const scopeColumn = save.replaceAll ? inferScopeColumn(db, save) : null;
  const lists = (scopeColumn ? [save.rows] : rowsByFields(save.rows)).map((rows) => ({ rows }));
  writeLists(db, { ...save, scopeColumn }, lists);
  return save.rows.length;
}

interface RowList {
  rows: readonly PayloadRow[];
  staged?: StagedRows;
}

async function completeRows(db: Database, request: TableSave, pause: Pause): Promise<PayloadRow[]> {
  const complete = rowCompleter(db, request);
  const completed: PayloadRow[] = [];
  for await (const piece of inPieces(request.rows, pause)) completed.push(...piece.map(complete));
  return completed;
}

/** Some senders leave out the company, which is part of most keys. */
function rowCompleter(db: Database, { table, rows, companyId }: TableSave): (given: PayloadRow) => PayloadRow {
  const needsCompany =
    companyId !== null &&
    (columnExists(db, table, 'empresa_id') || rows.some((row) => Object.hasOwn(row, 'empresa_id')));
  return (given) => {
    const row = rowAsStored(table, given);
    return needsCompany && !row.empresa_id ? { ...row, empresa_id: companyId } : row;
  };
}

function rowAsStored(table: string, given: PayloadRow): PayloadRow {
  if (table === 'vendas') return normalizeVendaRowForOfflineCache(given);
  return table === TABLE_OF_DEVICES ? withSealedDevicePassword(given) : given;
}

function writeLists(
  db: Database,
  { table, rows, companyId, scopeColumn, replaceAll, replaceSaleRows }: TableSave & { scopeColumn: string | null },
  lists: readonly RowList[],
): void {
  // Rows could change who logged in last; `setConfigLocal` guards that.
  if (table.toLowerCase() === 'config_local') throw new Error('As configurações locais não são gravadas como tabela.');
  // A forged queue item could have any kept password deciphered.
  if (table.toLowerCase() === 'sincronizador_dados_offline') throw new Error('A fila não é gravada como tabela.');
  const columns = mergeColumns(lists.map((list) => list.staged?.columns ?? collectColumns(list.rows)));
  const keyFor = ([firstRow]: readonly PayloadRow[]) => (firstRow ? inferConflictColumns(db, table, firstRow) : []);

  if (replaceAll) {
    const incoming = [...columns.keys(), ...keyFor(rows)];
    clearForFullRefresh(db, { table, rows, columns: incoming, companyId, scopeColumn });
  }
  if (replaceSaleRows) deleteRowsOfSales(db, table, rows);
  // One list's numbers can be another's missing values, so the column types come from all of them.
  if (rows.length > 0) ensureDynamicTable(db, table, columns, keyFor(rows));
  for (const list of lists) {
    replaceRowsFromPayload(db, { tableName: table, conflictColumns: keyFor(list.rows), ...list });
  }
  refreshSensitiveTableIntegrity(db, table);
}

/** The server knows the items and payments of a sale made here under other ids, so a sale's new rows replace all its old ones. */
function deleteRowsOfSales(db: Database, table: string, rows: readonly PayloadRow[]): void {
  if (table !== 'itens_venda' && table !== 'usuario_pagamentos_venda') return;
  if (!columnExists(db, table, 'venda_id')) return;
  const sales = [...new Set(rows.map(({ venda_id }) => venda_id))];
  const ofSales = `DELETE FROM ${quoteIdentifier(table)} WHERE venda_id IN (SELECT value FROM json_each(?))`;
  db.prepare(ofSales).run(JSON.stringify(sales));
}

const LONGEST_DIRECT_WRITE = 500;
