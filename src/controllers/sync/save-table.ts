import type { Database } from 'better-sqlite3';
import { collectColumns, mergeColumns, type PayloadRow } from '../../db/dynamic-columns.ts';
import { ensureDynamicTable, replaceRowsFromPayload } from '../../db/dynamic-tables.ts';
import { inPieces, type Pause } from '../../db/in-pieces.ts';
import { dropStagedRows, type StagedRows, stageRows } from '../../db/staged-rows.ts';
import { columnExists, quoteIdentifier } from '../../db/table-structure.ts';
import { refreshSensitiveTableIntegrity } from '../autenticacao/permission-signatures.ts';
import { normalizeVendaRowForOfflineCache } from '../vendas/normalize-venda-row.ts';
import { inferConflictColumns } from './conflict-columns.ts';
import { clearForFullRefresh, inferScopeColumn } from './full-refresh.ts';
import { rowsByFields } from './rows-by-fields.ts';

export interface TableSave {
  table: string;
  rows: readonly PayloadRow[];
  companyId: string | null;
  replaceAll: boolean;
  replaceSaleRows: boolean;
}

/** Writes one table's rows, all or none, and answers their number. Other calls are answered while a long list is prepared. */
export async function saveTable(db: Database, request: TableSave, pause: Pause): Promise<number> {
  const save = { ...request, rows: await completeRows(db, request, pause) };
  const scopeColumn = save.replaceAll ? inferScopeColumn(db, save) : null;
  const lists: RowList[] = (scopeColumn ? [save.rows] : rowsByFields(save.rows)).map((rows) => ({ rows }));
  try {
    for (const list of lists) {
      if (list.rows.length > LONGEST_DIRECT_WRITE) list.staged = await stageRows(db, list.rows, pause);
    }
    db.transaction(() => writeLists(db, { ...save, scopeColumn }, lists)).immediate();
  } finally {
    for (const { staged } of lists) if (staged) dropStagedRows(db, staged);
  }
  return save.rows.length;
}

interface RowList {
  rows: readonly PayloadRow[];
  staged?: StagedRows;
}

/** Some senders leave out the company, which is part of most keys. */
async function completeRows(db: Database, { table, rows, companyId }: TableSave, pause: Pause): Promise<PayloadRow[]> {
  const needsCompany =
    companyId !== null &&
    (columnExists(db, table, 'empresa_id') || rows.some((row) => Object.hasOwn(row, 'empresa_id')));
  const completed: PayloadRow[] = [];
  for await (const piece of inPieces(rows, pause)) {
    for (const given of piece) {
      const row = table === 'vendas' ? normalizeVendaRowForOfflineCache(given) : given;
      completed.push(needsCompany && !row.empresa_id ? { ...row, empresa_id: companyId } : row);
    }
  }
  return completed;
}

function writeLists(
  db: Database,
  { table, rows, companyId, scopeColumn, replaceAll, replaceSaleRows }: TableSave & { scopeColumn: string | null },
  lists: readonly RowList[],
): void {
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

/** The server knows the items and payments of a sale made here under other ids. What it has not heard of yet stays. */
function deleteRowsOfSales(db: Database, table: string, rows: readonly PayloadRow[]): void {
  if (table !== 'itens_venda' && table !== 'usuario_pagamentos_venda') return;
  if (!columnExists(db, table, 'venda_id')) return;
  const sales = [...new Set(rows.map(({ venda_id }) => venda_id))];
  const unsent = `SELECT referencia_id FROM sincronizador_dados_offline
    WHERE referencia_tabela = 'vendas' AND status IN ('pendente', 'erro')`;
  db.prepare(
    `DELETE FROM ${quoteIdentifier(table)}
      WHERE venda_id IN (SELECT value FROM json_each(?)) AND venda_id NOT IN (${unsent})`,
  ).run(JSON.stringify(sales));
}

const LONGEST_DIRECT_WRITE = 2000;
