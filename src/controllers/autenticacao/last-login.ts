import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import type { OfflineIdentity } from '../../ipc/auth-bridge.ts';
import { getConfigLocal, setConfigLocal } from '../sync/config-local.ts';

/** Remembers the company that the user has changed to. */
export function salvarUltimaEmpresa({ userId, companyId }: Partial<OfflineIdentity> = {}): { ok: boolean } {
  if (!userId || !companyId) return { ok: false };
  const db = getDb();
  db.transaction(() => rememberCompany(db, userId, companyId)).immediate();
  return { ok: true };
}

/** Only for a login, which also replaces that user's kept password: it is the one that the page may ask for. */
export function rememberUser(userId: string | null): void {
  setConfigLocal({ chave: 'ultimo_usuario_id', valor: userId });
}

export function lastUserId(): string | null {
  return getConfigLocal({ chave: 'ultimo_usuario_id' });
}

/** Kept for the machine and, unless the user is a staff member, for the user. */
export function rememberCompany(db: Database, userId: string, companyId: string): void {
  setConfigLocal({ chave: 'ultima_empresa_id', valor: companyId });
  db.prepare('UPDATE usuarios SET ultima_empresa_login_id = ?, atualizado_em = ? WHERE id = ?').run(
    companyId,
    new Date().toISOString(),
    userId,
  );
}
