import type { Database } from 'better-sqlite3';

/**
 * A row of `usuarios` (owners and every other role) or of `colaboradores` (staff members). Both tables also hold people
 * who never logged in here: only a row with a password hash is a login.
 */
export interface StoredLogin {
  id: string;
  /** Staff member: the owner's user id. */
  usuario_id?: string | null;
  nome_usuario?: string | null;
  email: string | null;
  nome: string | null;
  sobrenome?: string | null;
  papel?: string | null;
  senha_salt: string;
  senha_hash: string;
  device_id: string | null;
  ativo: number | null;
  bloqueado?: number | null;
  excluido: number | null;
  ultima_empresa_login_id?: string | null;
  auth_mac: string | null;
}

export type LoginTable = 'usuarios' | 'colaboradores';

export function findStoredLogin(db: Database, table: LoginTable, id: string): StoredLogin | undefined {
  return db.prepare(`SELECT * FROM ${table} WHERE id = ? AND senha_hash <> ''`).get(id) as StoredLogin | undefined;
}
