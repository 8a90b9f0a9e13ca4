import type { Database } from 'better-sqlite3';
import { type PayloadRow, type StoredValue, storedValue } from '../../db/dynamic-columns.ts';
import { replaceRowsFromPayload } from '../../db/dynamic-tables.ts';
import { valueWhenMissing } from '../../db/missing-value.ts';
import { readTableColumns } from '../../db/table-columns.ts';
import { sealStoredLogin, verifyAuthRecord } from '../autenticacao/login-seal.ts';
import { findStoredLogin, type LoginTable } from '../autenticacao/stored-login.ts';

export function isLoginTable(table: string): table is LoginTable {
  return table === 'usuarios' || table === 'colaboradores';
}

/** The server's people join those who can log in here without a connection. What the login needs stays as it is. */
export function mergeLoginRows(db: Database, table: LoginTable, rows: readonly PayloadRow[]): number {
  const people = rows.filter(({ id }) => storedValue(id) !== null);
  for (const person of people) {
    const id = storedValue(person.id);
    const login = findStoredLogin(db, table, String(id));
    const isSealed = login !== undefined && verifyAuthRecord(table, login);
    const stored = db.prepare(`SELECT * FROM ${table} WHERE id = ?`).get(id) as PayloadRow | undefined;
    const merged = { ...(stored ?? newLoginRow(db, table, id)), ...newsAbout(db, table, person) };
    replaceRowsFromPayload(db, { tableName: table, rows: [merged], conflictColumns: ['id'] });
    // The seal covers names and blocks, which the server may have changed; a forged login stays one.
    // Nothing but the broken seal keeps a deleted owner out.
    const isDeletedOwner = table === 'usuarios' && Number(merged.excluido) === 1;
    if (isSealed && !isDeletedOwner) sealStoredLogin(db, table, String(id));
  }
  return people.length;
}

/** The columns that need a value and would get none. A login name must be unique. */
function newLoginRow(db: Database, table: LoginTable, id: StoredValue): PayloadRow {
  const required = readTableColumns(db, table).filter((column) => column.required && valueWhenMissing(column) === null);
  return Object.fromEntries(required.map(({ name }) => [name, name === 'nome_usuario' ? id : '']));
}

function newsAbout(db: Database, table: LoginTable, person: PayloadRow): PayloadRow {
  const news = Object.entries(person).filter(
    ([column, value]) =>
      storedValue(value) !== null &&
      !ownedByLogin.includes(column) &&
      !(table === 'usuarios' && uniqueOfUsers.includes(column) && isTaken(db, column, value, person.id)),
  );
  return Object.fromEntries(news);
}

/** An account that was opened anew brings an e-mail that its former row still holds. The clash would fail the whole save. */
function isTaken(db: Database, column: string, value: unknown, id: unknown): boolean {
  const other = db.prepare(`SELECT 1 FROM usuarios WHERE ${column} = ? AND id <> ?`);
  return other.get(storedValue(value), storedValue(id)) !== undefined;
}

const ownedByLogin = ['senha_hash', 'senha_salt', 'device_id', 'auth_mac'];
const uniqueOfUsers = ['email', 'nome_usuario'];
