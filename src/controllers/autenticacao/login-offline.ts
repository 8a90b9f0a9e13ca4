/*
 * Logs a user in against the logins stored on this machine, without asking the server. `findLogin`
 * picks the row, then its seal and the password are checked, and nothing is written before all of
 * that has passed. After it come the credentials for reconnecting, the time of the login, the last
 * user and the last company. The answer carries the user's companies and the one to open, which
 * `companyToOpen` chooses.
 */
import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import type { OfflineCompany, OfflineLoginAnswer } from '../../ipc/auth-bridge.ts';
import { getConfigLocal, setConfigLocal } from '../sync/config-local.ts';
import { userIdByIdentifier } from './accepted-identifiers.ts';
import { rememberUser } from './last-login.ts';
import { verifyAuthRecord } from './login-seal.ts';
import { normalizeIdentifier } from './normalize-identifier.ts';
import { listCompaniesForOfflineIdentity } from './offline-companies.ts';
import { hashPassword } from './password-hash.ts';
import { keepReconnectionCredentials } from './reconnection-credentials.ts';
import type { LoginTable, StoredLogin } from './stored-login.ts';
import { getUserMenus } from './user-menus.ts';

export function loginOffline(request: { identifier: string; password: string }): OfflineLoginAnswer {
  const db = getDb();
  const identifier = normalizeIdentifier(request.identifier);
  const found = findLogin(db, identifier);
  if (!found) return refusal('Usuario offline nao encontrado nesta maquina.');
  const { table, login } = found;
  // The seal covers the salt and the hash, so it has to hold before a password is compared with
  // them.
  if (!verifyAuthRecord(table, login)) {
    return refusal('Login offline indisponivel. Dados locais de autenticacao foram alterados.');
  }
  if (hashPassword(request.password, login.senha_salt) !== login.senha_hash) {
    return refusal('Senha incorreta para login offline.');
  }

  // Only a password that has just matched gets here, so a mistyped one can't replace the one kept.
  keepReconnectionCredentials(login.id, identifier, request.password);
  console.log('[loginOffline] credenciais de reconexao salvas para userId:', login.id);

  const isStaff = table === 'colaboradores';
  const companies = listCompaniesForOfflineIdentity(db, isStaff ? { colaboradorId: login.id } : { ownerId: login.id });
  const lastCompanyId = companyToOpen(login, companies);
  const now = new Date().toISOString();
  // Neither column is part of the seal, which therefore still holds after this update.
  db.prepare(`UPDATE ${table} SET ultimo_login_em = ?, atualizado_em = ? WHERE id = ?`).run(now, now, login.id);
  rememberUser(login.id);
  if (lastCompanyId) setConfigLocal({ chave: 'ultima_empresa_id', valor: lastCompanyId });

  return {
    ok: true,
    user: {
      id: login.id,
      usuario_id: isStaff ? (login.usuario_id ?? '') : login.id,
      colaborador_id: isStaff ? login.id : null,
      nome_usuario: login.nome_usuario || login.email,
      email: login.email,
      nome: login.nome,
      sobrenome: login.sobrenome || login.nome,
      papel: isStaff ? 'colaborador' : (login.papel ?? '').toLowerCase(),
    },
    companies,
    lastCompanyId,
    deviceId: login.device_id || 'offline-desktop-device',
  };
}

function refusal(message: string): OfflineLoginAnswer {
  return { ok: false, message };
}

/** Whom the server accepted under this identifier; else an owner, before a staff member with the same e-mail. */
function findLogin(db: Database, identifier: string): { table: LoginTable; login: StoredLogin } | null {
  // Null when no login is remembered under this identifier. In SQL `id = NULL` matches no row, so
  // the first two candidates then fall through to the search by name and e-mail.
  const id = userIdByIdentifier(identifier);
  const candidates: [LoginTable, condition: string][] = [
    ['usuarios', 'id = @id'],
    ['colaboradores', 'id = @id'],
    ['usuarios', '(lower(nome_usuario) = @identifier OR lower(email) = @identifier)'],
    ['colaboradores', 'lower(email) = @identifier'],
  ];
  // Rows without a password hash are passed over, so somebody known only by name can't hide a real
  // login further down the list.
  for (const [table, condition] of candidates) {
    const login = db
      .prepare(`SELECT * FROM ${table} WHERE senha_hash <> '' AND ${mayLogIn[table]} AND ${condition}`)
      .get({ id, identifier });
    if (login) return { table, login: login as StoredLogin };
  }
  return null;
}

const mayLogIn: Record<LoginTable, string> = {
  usuarios: 'ativo = 1',
  colaboradores: 'coalesce(ativo, 1) = 1 AND coalesce(bloqueado, 0) = 0 AND coalesce(excluido, 0) = 0',
};

/** The user's last company, else the machine's, else any; before them all, one whose data was loaded here. */
function companyToOpen(login: StoredLogin, companies: OfflineCompany[]): string | null {
  const last = [login.ultima_empresa_login_id, getConfigLocal({ chave: 'ultima_empresa_id' })];
  const ids = companies.map(({ id }) => id);
  // Companies may stand here twice, which does no harm since the first match wins. With e2 as the
  // user's last, e1 as the machine's and both allowed, the order is e2, e1, e1, e2; if only e1 was
  // loaded, e1 opens.
  const inOrder = [...last.filter((id) => id != null && ids.includes(id)), ...ids];
  const withRights = inOrder.filter(
    (id) => id && getUserMenus({ userId: login.id, companyId: id }).permissoes.length > 0,
  );
  const isLoaded = (id: string | null | undefined) => getConfigLocal({ chave: `cache_sync_ultimo:${id}` }) !== null;
  // A user without permissions in any company still gets the first in order, and null only when
  // there is no company.
  return withRights.find(isLoaded) ?? withRights[0] ?? inOrder[0] ?? null;
}
