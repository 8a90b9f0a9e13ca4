import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import { ensureAuthColumns } from '../../db/schema/auth-schema.ts';
import type { SeedOfflineLogin, ServerUser } from '../../ipc/auth-bridge.ts';
import { rememberIdentifier } from './accepted-identifiers.ts';
import { lastUserId, rememberCompany, rememberUser } from './last-login.ts';
import { sealStoredLogin } from './login-seal.ts';
import { normalizeIdentifier } from './normalize-identifier.ts';
import { hashPassword, newSalt } from './password-hash.ts';
import { keepReconnectionCredentials } from './reconnection-credentials.ts';

/** Keeps the credentials of an online login, so that the same login works here without a connection. */
export function seedOfflineLogin(request: Partial<SeedOfflineLogin> = {}): {
  ok: true;
  userId: string;
  companies: number;
} {
  const { user, password, companies, lastCompanyId, deviceId } = request;
  if (!user?.id) throw new Error('Usuario offline invalido.');
  if (!password) throw new Error('Senha obrigatoria para semear login offline.');

  const db = getDb();
  ensureAuthColumns(db);
  const identifier = normalizeIdentifier(request.identifier || user.nome_usuario || user.email);
  const senha_salt = newSalt();
  const credentials = {
    identifier,
    senha_salt,
    senha_hash: hashPassword(password, senha_salt),
    device_id: deviceId ?? null,
    now: new Date().toISOString(),
  };

  // Should the rest fail, the page of this user must not get the password of the one before.
  if (lastUserId() !== user.id) rememberUser(null);
  db.transaction(() => {
    if (user.papel?.toLowerCase() === 'colaborador') storeStaffLogin(db, user, credentials);
    else storeUserLogin(db, user, credentials);
    rememberUser(user.id);
    rememberIdentifier(identifier, user.id);
    if (lastCompanyId) rememberCompany(db, user.id, lastCompanyId);
    keepReconnectionCredentials(user.id, identifier, password);
  }).immediate();
  console.log('[seedOfflineLogin] credenciais salvas para userId:', user.id, 'identifier:', identifier);
  return { ok: true, userId: user.id, companies: companies?.length ?? 0 };
}

interface Credentials {
  identifier: string;
  senha_salt: string;
  senha_hash: string;
  device_id: string | null;
  now: string;
}

function storeStaffLogin(db: Database, user: ServerUser, credentials: Credentials): void {
  db.prepare(
    `INSERT INTO colaboradores
       (id, usuario_id, nome, email, senha_salt, senha_hash, device_id, ativo, bloqueado, excluido,
        ultimo_login_em, criado_em, atualizado_em)
     VALUES (@id, @usuario_id, @nome, @email, @senha_salt, @senha_hash, @device_id, 1, 0, 0, @now, @now, @now)
     ON CONFLICT (id) DO UPDATE SET
       usuario_id = excluded.usuario_id, nome = excluded.nome, email = excluded.email,
       senha_salt = excluded.senha_salt, senha_hash = excluded.senha_hash, device_id = excluded.device_id,
       ativo = 1, bloqueado = 0, excluido = 0,
       ultimo_login_em = excluded.ultimo_login_em, atualizado_em = excluded.atualizado_em`,
  ).run({
    ...credentials,
    id: user.id,
    usuario_id: user.usuario_id || user.owner_user_id || '',
    nome: user.nome || 'Colaborador',
    email: user.email || credentials.identifier,
  });
  sealStoredLogin(db, 'colaboradores', user.id);
}

function storeUserLogin(db: Database, user: ServerUser, credentials: Credentials): void {
  const login = {
    ...credentials,
    id: user.id,
    nome_usuario: user.nome_usuario || credentials.identifier,
    email: user.email || null,
    nome: user.nome || 'Usuario',
    sobrenome: user.sobrenome || null,
    papel: user.papel || 'proprietario',
  };
  // Names and e-mails are unique, and a person who can't log in here has no use for them.
  db.prepare(
    `UPDATE usuarios SET nome_usuario = id, email = NULL
     WHERE id <> @id AND coalesce(senha_hash, '') = '' AND (nome_usuario = @nome_usuario OR email = @email)`,
  ).run(login);
  db.prepare(
    `INSERT INTO usuarios
       (id, nome_usuario, email, nome, sobrenome, papel, senha_salt, senha_hash, device_id, ativo,
        ultimo_login_em, criado_em, atualizado_em)
     VALUES (@id, @nome_usuario, @email, @nome, @sobrenome, @papel, @senha_salt, @senha_hash, @device_id, 1,
        @now, @now, @now)
     ON CONFLICT (id) DO UPDATE SET
       nome_usuario = excluded.nome_usuario, email = excluded.email, nome = excluded.nome,
       sobrenome = excluded.sobrenome, papel = excluded.papel,
       senha_salt = excluded.senha_salt, senha_hash = excluded.senha_hash, device_id = excluded.device_id, ativo = 1,
       ultimo_login_em = excluded.ultimo_login_em, atualizado_em = excluded.atualizado_em`,
  ).run(login);
  sealStoredLogin(db, 'usuarios', user.id);
}
