import type { Database } from 'better-sqlite3';
import { columnExists, quoteIdentifier } from '../../db/table-structure.ts';

/** Removes a local row whose server copy takes its place. A sale goes with its items, its payments and their statuses. */
export function removeReplacedRow(db: Database, table: string, id: string): void {
  if (table === 'vendas') removePartsOfSale(db, id);
  removeRows(db, table, 'id', id);
}

function removePartsOfSale(db: Database, vendaId: string): void {
  if (columnExists(db, 'usuario_pagamentos_venda', 'venda_id')) {
    const payments = db.prepare('SELECT id FROM usuario_pagamentos_venda WHERE venda_id = ?').pluck().all(vendaId);
    for (const payment of payments) removeRows(db, 'pagamento_status', 'pagamento_id', payment);
  }
  removeRows(db, 'usuario_pagamentos_venda', 'venda_id', vendaId);
  removeRows(db, 'itens_venda', 'venda_id', vendaId);
}

function removeRows(db: Database, table: string, column: string, value: unknown): void {
  if (!columnExists(db, table, column)) return;
  db.prepare(`DELETE FROM ${quoteIdentifier(table)} WHERE ${quoteIdentifier(column)} = ?`).run(value);
}
