import type { Database } from 'better-sqlite3';
import { columnExists, quoteIdentifier } from '../../db/table-structure.ts';

/** Names one record of a mirror table, which may or may not hold its company. */
export interface CompanyRowKey {
  table: string;
  companyId: string;
  id: string | number;
  /** "offline_id" looks for the id that this station gave to the record. */
  idColumn?: 'id' | 'offline_id';
}

export function findCompanyRow(db: Database, key: CompanyRowKey): Record<string, unknown> | null {
  if (!columnExists(db, key.table, key.idColumn ?? 'id')) return null;
  const row = db.prepare(`SELECT * FROM ${quoteIdentifier(key.table)} WHERE ${matching(db, key)}`).get(valuesOf(key));
  return (row as Record<string, unknown> | undefined) ?? null;
}

/** Takes an amount off a number that the record holds. Nothing happens without the record or the column. */
export function subtractFromCompanyRow(db: Database, key: CompanyRowKey, column: string, amount: number): void {
  if (!columnExists(db, key.table, column)) return;
  const name = quoteIdentifier(column);
  // Weighed quantities are fractions, whose differences leave a trace in the last digits.
  const changes = [`${name} = round(coalesce(${name}, 0) - @amount, 6)`];
  if (columnExists(db, key.table, 'atualizado_em')) changes.push('atualizado_em = @now');
  db.prepare(`UPDATE ${quoteIdentifier(key.table)} SET ${changes.join(', ')} WHERE ${matching(db, key)}`).run({
    ...valuesOf(key),
    amount,
    now: new Date().toISOString(),
  });
}

function matching(db: Database, { table, idColumn = 'id' }: CompanyRowKey): string {
  return `${idColumn} = @id${columnExists(db, table, 'empresa_id') ? ' AND empresa_id = @companyId' : ''}`;
}

/** As text, because the driver would compare the number 5 with a text column as "5.0". */
function valuesOf({ companyId, id }: CompanyRowKey) {
  return { companyId, id: String(id) };
}
