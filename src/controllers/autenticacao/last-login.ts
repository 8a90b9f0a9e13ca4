import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import type { OfflineIdentity } from '../../ipc/auth-bridge.ts';
import { setConfigLocal } from '../sync/config-local.ts';

/** Remembers the company that the user has changed to. */
export function salvarUltimaEmpresa({ userId, companyId }: Partial<OfflineIdentity> = {}): { ok: boolean } {
  if (!userId || !companyId) return { ok: false };
  const db = getDb();
  db.transaction(() => {
    rememberUser(userId);
    rememberCompany(db, userId, companyId);
  }).immediate();
  return { ok: true };
}

export function rememberUser(userId: string): void {
  setConfigLocal({ chave: 'ultimo_usuario_id', valor: userId });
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
