import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import { tableExists } from '../../db/table-structure.ts';
import type { OfflineIdentity } from '../../ipc/auth-bridge.ts';
import { permissionsIntegrityOk } from './permission-signatures.ts';
import { findStoredLogin } from './stored-login.ts';

/** What the user may do in the company without a connection. Nothing when the permission tables were tampered with. */
export function getUserMenus({ userId, companyId }: Partial<OfflineIdentity> = {}): {
  menus: string[];
  permissoes: string[];
} {
  const permissions = userId && companyId ? listPermissions(getDb(), userId, companyId) : [];
  return {
    menus: [...new Set(permissions.flatMap(({ menu }) => menu || []))],
    permissoes: permissions.map(({ chave }) => chave),
  };
}

interface Permission {
  chave: string;
  menu: string | null;
}

function listPermissions(db: Database, userId: string, companyId: string): Permission[] {
  const role = roleOf(db, userId);
  if (role === null || !tableExists(db, 'permissoes_global')) return [];

  const { signedTables, granted } = grantsOf(role);
  if (!permissionsIntegrityOk(db, signedTables)) return [];
  return db
    .prepare(`SELECT DISTINCT chave, menu FROM permissoes_global WHERE ${granted} ORDER BY chave, menu`)
    .all({ userId, companyId }) as Permission[];
}

function roleOf(db: Database, userId: string): string | null {
  const user = findStoredLogin(db, 'usuarios', userId);
  if (user) return (user.papel ?? '').toLowerCase();
  return findStoredLogin(db, 'colaboradores', userId) ? 'colaborador' : null;
}

function grantsOf(role: string): { signedTables: string[]; granted: string } {
  if (role === 'superadmin') return { signedTables: ['permissoes_global'], granted: 'TRUE' };
  if (role === 'colaborador') {
    return {
      signedTables: ['permissoes_global', 'colaborador_permissoes', 'colaborador_empresas'],
      granted: `id IN (
        SELECT permissao_id FROM colaborador_permissoes WHERE colaborador_id = @userId AND empresa_id = @companyId)`,
    };
  }
  return {
    signedTables: ['permissoes_global', 'empresa_permissoes'],
    granted: 'id IN (SELECT permissao_id FROM empresa_permissoes WHERE empresa_id = @companyId)',
  };
}
