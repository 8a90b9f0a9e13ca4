/*
 * Lists the companies that a user may open, by name: an owner's through `empresa.usuario_id`, a
 * staff member's through the links in `colaborador_empresas`. Login knows already which of the two
 * it has, while `listOfflineCompanies` finds out from the stored logins.
 */
import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import { columnExists, tableExists } from '../../db/table-structure.ts';
import type { OfflineCompany } from '../../ipc/auth-bridge.ts';
import { findStoredLogin } from './stored-login.ts';

/** The companies that the user may open without a connection. */
export function listOfflineCompanies(userId?: string | null): OfflineCompany[] {
  if (!userId) return [];
  const db = getDb();
  // An id without a stored staff login is taken for an owner's.
  const isStaff = findStoredLogin(db, 'colaboradores', userId) !== undefined;
  return listCompaniesForOfflineIdentity(db, isStaff ? { colaboradorId: userId } : { ownerId: userId });
}

export function listCompaniesForOfflineIdentity(
  db: Database,
  identity: { colaboradorId: string } | { ownerId: string },
): OfflineCompany[] {
  // A machine that has stored no company data yet lacks the table, and the query would throw.
  if (!tableExists(db, 'empresa')) return [];
  if ('ownerId' in identity) {
    return db
      .prepare(`SELECT id, nome FROM empresa WHERE usuario_id = ? AND ${notDeleted(db, 'empresa')} ORDER BY nome`)
      .all(identity.ownerId) as OfflineCompany[];
  }
  if (!tableExists(db, 'colaborador_empresas')) return [];
  return db
    .prepare(
      `SELECT id, nome FROM empresa
       WHERE ${notDeleted(db, 'empresa')} AND id IN (
         SELECT empresa_id FROM colaborador_empresas
         WHERE colaborador_id = ? AND ${notDeleted(db, 'colaborador_empresas')})
       ORDER BY nome`,
    )
    .all(identity.colaboradorId) as OfflineCompany[];
}

/** The mark may be missing, and it is a number or a text, as the server's first rows had it. */
function notDeleted(db: Database, table: string): string {
  // Both 1 and '1' are cast to 1, and NULL counts as 0. Without the column no row is marked, so
  // all stay.
  return columnExists(db, table, 'excluido') ? `CAST(coalesce(${table}.excluido, 0) AS INTEGER) <> 1` : 'TRUE';
}
