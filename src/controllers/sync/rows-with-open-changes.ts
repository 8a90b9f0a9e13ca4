import type { Database } from 'better-sqlite3';
import { columnExists, quoteIdentifier } from '../../db/table-structure.ts';
import { hasPendingSyncItems } from './sync-queue.ts';

/** Row ids of what was changed here and the server does not know yet, with what hangs on it. */
export function rowsWithOpenChanges(db: Database, table: string): number[] {
  if (!hasPendingSyncItems(db)) return [];
  const conditions = [
    ['id', 'referencia_tabela = @table'],
    ['comanda_item_id', "tipo = 'comanda_item_adicionar'"],
    ['orcamento_id', "tipo = 'orcamento_criar'"],
  ]
    .filter(([column = '']) => columnExists(db, table, column))
    .map(
      ([column, concerned]) => `${column} IN (
        SELECT referencia_id FROM sincronizador_dados_offline WHERE status IN ('pendente', 'erro') AND ${concerned})`,
    );
  if (conditions.length === 0) return [];
  const rows = db.prepare(`SELECT rowid FROM ${quoteIdentifier(table)} WHERE ${conditions.join(' OR ')}`);
  return rows.pluck().all({ table }) as number[];
}
