import { createHmac } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { getHostKeys } from './host-keys.ts';
import { normalizeIdentifier } from './normalize-identifier.ts';
import { findStoredLogin, type LoginTable, type StoredLogin } from './stored-login.ts';

/** Seals the login as it is stored, so that nobody can give it another password or unblock it by editing the file. */
export function sealStoredLogin(db: Database, table: LoginTable, id: string): void {
  const login = findStoredLogin(db, table, id);
  if (login) db.prepare(`UPDATE ${table} SET auth_mac = ? WHERE id = ?`).run(sealOf(table, login), id);
}

export function verifyAuthRecord(table: LoginTable, login: StoredLogin): boolean {
  return login.auth_mac === sealOf(table, login);
}

function sealOf(table: LoginTable, login: StoredLogin): string {
  return createHmac('sha256', getHostKeys().AUTH_MAC_KEY).update(buildAuthMacPayload(table, login)).digest('hex');
}

/** The members and their order are part of the stored format. */
function buildAuthMacPayload(table: LoginTable, login: StoredLogin): string {
  const isStaff = table === 'colaboradores';
  return JSON.stringify({
    tipo: isStaff ? 'colaborador' : 'proprietario',
    id: login.id,
    usuario_id: isStaff ? login.usuario_id : null,
    identifier: normalizeIdentifier(isStaff ? login.email : login.nome_usuario || login.email),
    senha_salt: login.senha_salt,
    senha_hash: login.senha_hash,
    device_id: login.device_id ?? null,
    ativo: Number(login.ativo ?? 1),
    bloqueado: isStaff ? Number(login.bloqueado ?? 0) : 0,
    excluido: Number(login.excluido ?? 0),
  });
}
