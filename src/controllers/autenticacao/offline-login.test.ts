/*
 * Drives the offline login through the bridge of a host without a window, on a real database in a
 * temporary folder. A test typically seeds a login, as a login online does, changes something and
 * then logs in offline. `storeMirror` adds companies and permission tables and signs them, since
 * menus are given only while the signatures hold. Seals, hashes and signatures are worked out
 * again here with Node's own crypto, so a change of the stored format makes a test fail.
 */
import { createDecipheriv, createHmac, scryptSync } from 'node:crypto';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWindowlessHost } from '../../../testing/windowless-host.ts';
import { getDb } from '../../db/database.ts';
import type { SeedOfflineLogin } from '../../ipc/auth-bridge.ts';
import type { TolvarinBridge } from '../../ipc/bridge.ts';
import { setConfigLocal } from '../sync/config-local.ts';
import { getHostKeys } from './host-keys.ts';
import { refreshSensitiveTableIntegrity, SENSITIVE_TABLES } from './permission-signatures.ts';

/**
 * The blanks and the capital letter of the identifier try out its normalizing, and the accents of
 * the password its encoding.
 */
const dona: SeedOfflineLogin = {
  identifier: ' Loja ',
  password: 'çanção',
  user: {
    id: 'u1',
    papel: 'Proprietario',
    nome_usuario: 'loja',
    email: 'dona@loja.com',
    nome: 'Dora',
    sobrenome: 'Lima',
  },
  deviceId: 'd1',
};
/**
 * She has no surname, user name or device, so her answers show what stands in for them: the first
 * name, the e-mail and a fixed device id.
 */
const ana: SeedOfflineLogin = {
  identifier: 'ana@loja.com',
  password: 'senha-da-ana',
  user: { id: 'c1', papel: 'colaborador', usuario_id: 'u1', email: 'ana@loja.com', nome: 'Ana' },
};

const notFound = { ok: false, message: 'Usuario offline nao encontrado nesta maquina.' };
const tampered = {
  ok: false,
  message: 'Login offline indisponivel. Dados locais de autenticacao foram alterados.',
};
const wrongPassword = { ok: false, message: 'Senha incorreta para login offline.' };

let folder: string;
let host: ReturnType<typeof openWindowlessHost>;
let bridge: TolvarinBridge;

beforeEach(() => {
  // The spies do more than keep the output quiet: later tests look for an error in one and make
  // sure that the password isn't in the other.
  vi.spyOn(console, 'log').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-login-'));
  host = openWindowlessHost(folder);
  bridge = host.bridge;
});

afterEach(() => {
  // The host goes first, because Windows doesn't remove a database file that is still open.
  host.close();
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

test('an owner logs in again without a connection', async () => {
  expect(await login(dona)).toEqual(notFound);
  // The two empty companies are counted in this answer, but the login below has none to list.
  expect(await bridge.seedOfflineLogin({ ...dona, companies: [{}, {}] })).toEqual({
    ok: true,
    userId: 'u1',
    companies: 2,
  });
  const answer = {
    ok: true,
    user: {
      id: 'u1',
      usuario_id: 'u1',
      colaborador_id: null,
      nome_usuario: 'loja',
      email: 'dona@loja.com',
      nome: 'Dora',
      sobrenome: 'Lima',
      papel: 'proprietario',
    },
    companies: [],
    lastCompanyId: null,
    deviceId: 'd1',
  };
  expect(await login(dona)).toEqual(answer);
  expect(await login({ identifier: 'DONA@loja.com ', password: dona.password })).toEqual(answer);
  expect(await login({ identifier: 'loja', password: 'outra' })).toEqual(wrongPassword);

  // Seeding the same user again replaces the stored hash, so the former password stops working.
  await bridge.seedOfflineLogin({ ...dona, password: 'nova' });
  expect(await login(dona)).toEqual(wrongPassword);
});

test('a staff member logs in with the companies that are linked to it', async () => {
  // The mirror links her to three companies, of which one link and one company are marked as
  // deleted. Only e2 is left.
  storeMirror();
  await bridge.seedOfflineLogin(ana);
  expect(await login(ana)).toEqual({
    ok: true,
    user: {
      id: 'c1',
      usuario_id: 'u1',
      colaborador_id: 'c1',
      nome_usuario: 'ana@loja.com',
      email: 'ana@loja.com',
      nome: 'Ana',
      sobrenome: 'Ana',
      papel: 'colaborador',
    },
    companies: [{ id: 'e2', nome: 'Bar' }],
    lastCompanyId: 'e2',
    deviceId: 'offline-desktop-device',
  });
  expect(await bridge.listOfflineCompanies('c1')).toEqual([{ id: 'e2', nome: 'Bar' }]);
  expect(await bridge.listOfflineCompanies(null)).toEqual([]);
});

// Neither identifier is in her stored login, so only the remembered one leads to her. The CPF is
// remembered by its digits, whichever way it is typed.
test.each([
  ['Gerente', 'gerente'],
  ['529.982.247-25', '52998224725'],
])('whom the server accepted as %s is accepted as %s without it, while not blocked', async (online, identifier) => {
  await bridge.seedOfflineLogin({ ...ana, identifier: online });
  // An offline login by e-mail in between must not make the host forget the other identifier.
  await login(ana);
  expect(await login({ ...ana, identifier })).toMatchObject({ ok: true, user: { id: 'c1' } });
  expect(await login({ identifier, password: 'outra' })).toEqual(wrongPassword);
  await bridge.saveOfflineTables({ tables: { colaboradores: [{ id: 'c1', bloqueado: true }] } });
  // The search leaves a blocked person out before it looks at seal or password, hence not found.
  // Unblocking brings the login back without a new seeding.
  expect(await login({ ...ana, identifier })).toEqual(notFound);
  await bridge.saveOfflineTables({ tables: { colaboradores: [{ id: 'c1', bloqueado: false }] } });
  expect(await login({ ...ana, identifier })).toMatchObject({ ok: true });
});

test('the owner comes before a staff member with the same e-mail', async () => {
  await bridge.seedOfflineLogin({ ...ana, user: { ...ana.user, email: 'dona@loja.com' } });
  await bridge.seedOfflineLogin(dona);
  // Nobody was seeded under this identifier, so the order of the tables decides: the owner's row
  // is reached first, and Ana's password is compared with the owner's hash.
  expect(await login({ identifier: 'dona@loja.com', password: ana.password })).toEqual(wrongPassword);
});

test('people whom the mirror only knows by name are no logins', async () => {
  // Neither row has a password. The one in `usuarios` bears Ana's own id and e-mail, and would be
  // tried before her staff login if such rows counted.
  getDb().exec(`
    INSERT INTO usuarios (id, nome_usuario, email, criado_em, atualizado_em) VALUES ('c1', 'c1', 'ana@loja.com', '', '');
    INSERT INTO colaboradores (id, usuario_id, nome, email) VALUES ('c0', 'u1', 'Ana', 'ana@loja.com')`);
  storeMirror();
  expect(await login(ana)).toEqual(notFound);
  await bridge.seedOfflineLogin(ana);
  // The owner now takes the e-mail that a row without a password holds already, and the seeding
  // has to get past that.
  await bridge.seedOfflineLogin({ ...dona, user: { ...dona.user, email: 'ana@loja.com' } });
  expect(await login(dona)).toMatchObject({ ok: true, user: { id: 'u1' } });
  await bridge.seedOfflineLogin(dona);
  expect(await login(ana)).toMatchObject({ ok: true, user: { id: 'c1' } });
  // She gets a staff member's rights, although `usuarios` has a row with her id too.
  expect((await bridge.getUserMenus({ userId: 'c1', companyId: 'e2' })).permissoes).toEqual(['vendas:criar']);
});

// A change to a sealed column is answered as altered data, unless the search filters on that
// column and no longer finds the row. The owner's `excluido` is sealed but not filtered on, so it
// belongs to the first kind. `nome` is outside the seal, and changing it does no harm.
test.each([
  ["usuarios SET senha_hash = 'x'", dona, tampered],
  ["usuarios SET device_id = 'x'", dona, tampered],
  ["usuarios SET nome_usuario = 'x'", { ...dona, identifier: 'dona@loja.com' }, tampered],
  ['usuarios SET excluido = 1', dona, tampered],
  ['usuarios SET ativo = 0', dona, notFound],
  ["usuarios SET nome = 'x'", dona, { ok: true }],
  ["colaboradores SET usuario_id = 'x'", ana, tampered],
  ['colaboradores SET bloqueado = 1', ana, notFound],
  ['colaboradores SET excluido = 1', ana, notFound],
])('after UPDATE %s the login answers accordingly, until the next one online', async (change, who, answer) => {
  await bridge.seedOfflineLogin(dona);
  await bridge.seedOfflineLogin(ana);
  getDb().exec(`UPDATE ${change}`);
  expect(await login(who)).toMatchObject(answer);
  // Seeding writes the row and its seal anew, which also lifts the marks for blocked and deleted.
  await bridge.seedOfflineLogin(who);
  expect(await login(who)).toMatchObject({ ok: true });
});

// Logins stored earlier must still open, so this format can't change without shutting their users
// out until they are online again.
test('logins are stored in their lasting form', async () => {
  await bridge.seedOfflineLogin({ ...dona, lastCompanyId: 'e1' });
  await bridge.seedOfflineLogin(ana);
  for (const [table, payload] of [
    ['usuarios', '{"tipo":"proprietario","id":"u1","usuario_id":null,"identifier":"loja",SECRETS,"device_id":"d1",'],
    [
      'colaboradores',
      '{"tipo":"colaborador","id":"c1","usuario_id":"u1","identifier":"ana@loja.com",SECRETS,"device_id":null,',
    ],
  ]) {
    const row = getDb().prepare(`SELECT * FROM ${table}`).get() as Record<string, string>;
    const { senha_salt = '', senha_hash } = row;
    expect(senha_salt).toMatch(/^[0-9a-f]{32}$/);
    const password = table === 'usuarios' ? dona.password : ana.password;
    // The salt goes in as its 32 characters, not as the 16 bytes that they spell in hexadecimal.
    expect(senha_hash).toBe(scryptSync(password, Buffer.from(senha_salt, 'latin1'), 64).toString('hex'));
    // The payload is written out by hand, since the order of its members counts too. Only the
    // random salt and its hash have to be filled in.
    const sealed = `${payload}"ativo":1,"bloqueado":0,"excluido":0}`.replace(
      'SECRETS',
      `"senha_salt":"${senha_salt}","senha_hash":"${senha_hash}"`,
    );
    expect(row.auth_mac).toBe(hmac(getHostKeys().AUTH_MAC_KEY, sealed));
  }

  const settings = Object.fromEntries(
    getDb().prepare('SELECT chave, valor FROM config_local').raw().all() as string[][],
  );
  // Comparing the whole table also catches a setting too many. Ana was seeded last and is the last
  // user, but she brought no company, so the owner's e1 stays.
  expect(settings).toEqual({
    ultimo_usuario_id: 'c1',
    ultima_empresa_id: 'e1',
    'login_identifier:loja': 'u1',
    'login_identifier:ana@loja.com': 'c1',
    'recon_identifier:u1': 'loja',
    'recon_password:u1': expect.stringMatching(/^[0-9a-f]{32}:[0-9a-f]{32}$/),
    'recon_identifier:c1': 'ana@loja.com',
    'recon_password:c1': expect.any(String),
  });
  // The value is the vector and the ciphertext, both in hexadecimal. The password takes 9 bytes in
  // UTF-8, which padding brings to one block of 16, or 32 digits.
  const [vector = '', ciphertext = ''] = settings['recon_password:u1']?.split(':') ?? [];
  const decipher = createDecipheriv(
    'aes-256-cbc',
    Buffer.from(getHostKeys().RECON_KEY, 'hex'),
    Buffer.from(vector, 'hex'),
  );
  expect(decipher.update(ciphertext, 'hex', 'utf8') + decipher.final('utf8')).toBe('çanção');
});

test('a seeding that fails leaves no login behind, and the user before is no longer the last', async () => {
  await expect(bridge.seedOfflineLogin({ ...dona, user: { id: '' } })).rejects.toThrow('Usuario offline invalido.');
  await expect(bridge.seedOfflineLogin({ ...dona, password: '' })).rejects.toThrow(
    'Senha obrigatoria para semear login offline.',
  );
  await bridge.seedOfflineLogin(dona);
  // The new id comes with the user name and e-mail of u1, which the table doesn't take twice.
  await expect(bridge.seedOfflineLogin({ ...dona, user: { ...dona.user, id: 'u2' } })).rejects.toThrow(/UNIQUE/);
  expect(console.error).toHaveBeenCalledWith('[IPC seed-offline-login] ERRO:', expect.stringContaining('UNIQUE'));
  expect(await bridge.readOfflineTables({ table: 'usuarios' })).toMatchObject([{ id: 'u1' }]);
  // The row of u1 is still there, but the failed seeding has already ended her turn as the last
  // user, and only that one's password is given out.
  expect(await bridge.getCredenciaisReconexao({ userId: 'u1' })).toBeNull();
});

test('the company to open is the last one that the user may still open', async () => {
  storeMirror();
  await bridge.seedOfflineLogin(dona);
  // Each call is a full login, which itself stores the company it opens as the machine's last. The
  // steps below therefore build on one another.
  const opened = async () => {
    const answer = await login(dona);
    return answer.ok && answer.lastCompanyId;
  };
  // Nothing was opened before, so the order by name decides, and Bar comes before Loja.
  expect(await opened()).toBe('e2');

  // Somebody else's company, last opened on this machine.
  await bridge.salvarUltimaEmpresa({ userId: 'u9', companyId: 'e9' });
  expect(await opened()).toBe('e2');
  await bridge.salvarUltimaEmpresa({ userId: 'u9', companyId: 'e1' });
  // The user has no last company of her own yet, so the machine's counts, whoever opened it.
  expect(await opened()).toBe('e1');
  await bridge.salvarUltimaEmpresa({ userId: 'u1', companyId: 'e2' });
  await bridge.salvarUltimaEmpresa({ userId: 'u9', companyId: 'e1' });
  // Now both are set, and the user's own e2 goes before the machine's e1.
  expect(await opened()).toBe('e2');

  // The line dropped before the data of the company just chosen was here.
  await bridge.setConfigLocal({ chave: 'cache_sync_ultimo:e1', valor: 'ontem' });
  // Loaded data outweighs the last choice: e2 is still her last company, but only e1 has its data
  // here.
  expect(await opened()).toBe('e1');
  await bridge.setConfigLocal({ chave: 'cache_sync_ultimo:e2', valor: 'hoje' });
  // With both loaded, the last choice decides again.
  expect(await opened()).toBe('e2');
  // The mark is a text here, and has to count like the number 1.
  getDb().exec("UPDATE empresa SET excluido = '1' WHERE id = 'e2'");
  expect(await opened()).toBe('e1');
  expect(await bridge.salvarUltimaEmpresa({ userId: 'u1', companyId: null })).toEqual({ ok: false });
});

test('the interface gets back what it needs to log in again', async () => {
  expect(await bridge.getCredenciaisReconexao({ userId: 'u1' })).toBeNull();
  await bridge.seedOfflineLogin(dona);
  expect(await bridge.getCredenciaisReconexao({ userId: 'u1' })).toEqual({ identifier: 'loja', password: 'çanção' });
  // The credentials follow the latest login, so the e-mail takes the place of the user name, in
  // its normalized form.
  await login({ ...dona, identifier: 'Dona@loja.com' });
  expect(await bridge.getCredenciaisReconexao({ userId: 'u1' })).toMatchObject({ identifier: 'dona@loja.com' });
  expect(JSON.stringify(vi.mocked(console.log).mock.calls)).not.toContain('çanção');

  // Written past the bridge, which keeps the page from changing this setting. A value that can't
  // be deciphered gives null and no error.
  setConfigLocal({ chave: 'recon_password:u1', valor: 'não é uma senha' });
  expect(await bridge.getCredenciaisReconexao({ userId: 'u1' })).toBeNull();
});

test("no call gives the owner's password to the cashier who logged in after her, nor makes her the last user", async () => {
  await bridge.seedOfflineLogin(dona);
  await bridge.seedOfflineLogin(ana);
  // After a restart nothing is left in memory, so the answers below rest on what was stored.
  host.close();
  host = openWindowlessHost(folder);
  bridge = host.bridge;

  const asOwner = { chave: 'ultimo_usuario_id', valor: 'u1' };
  const queue = [{ tipo: 'x', referenciaTabela: 'x', referenciaId: 'x' }];
  // A call may be refused with an error or with an answer, so the outcome is checked afterwards:
  // Ana has to remain the last user. The array and the capital letters are other spellings of the
  // same key and table, which a plain comparison of texts would miss.
  await Promise.allSettled([
    login({ ...dona, password: 'palpite' }),
    bridge.salvarUltimaEmpresa({ userId: 'u1', companyId: 'e1' }),
    bridge.setConfigLocal(asOwner),
    bridge.setConfigLocal({ ...asOwner, chave: [asOwner.chave] as never }),
    bridge.saveOfflineTables({ tables: { config_local: [asOwner] } }),
    bridge.saveOfflineTables({ tables: { CONFIG_LOCAL: [asOwner] }, queue }),
  ]);
  expect(await bridge.getCredenciaisReconexao({ userId: 'u1' })).toBeNull();
  expect(await bridge.getCredenciaisReconexao({ userId: 'c1' })).toMatchObject({ password: ana.password });

  // The enciphered password would do: as the cashier's own, or in the queue, the host would decipher it.
  const read = await Promise.all([
    bridge.getConfigLocal({ chave: 'recon_password:u1' }),
    bridge.getConfigLocal({ chave: ['recon_password:u1'] as never }),
    bridge.readOfflineTables({ table: 'config_local', columns: ['valor'] }),
    bridge.readOfflineTables({ table: 'usuarios' }),
    bridge.readOfflineTables({ table: 'usuarios', columns: ['SENHA_HASH'] }),
  ]);
  // 32 hexadecimal digits and a colon would be the start of an enciphered password, and 128 digits
  // a password hash of 64 bytes.
  expect(JSON.stringify(read)).not.toMatch(/[0-9a-f]{32}:|[0-9a-f]{128}/);
  // Every hash in hexadecimal lies between '0' and 'g', so a row here would mean that the column
  // can be searched, even though its value is not shown.
  expect(await bridge.readOfflineTables({ table: 'usuarios', between: { senha_hash: ['0', 'g'] } })).toEqual([]);
  // The company saved above comes back, which proves that the table was read and its other
  // settings are still given.
  expect(read[2]).toContainEqual({ valor: 'e1' });
});

test('each role gets its menus and permissions', async () => {
  await bridge.seedOfflineLogin(dona);
  await bridge.seedOfflineLogin(ana);
  await bridge.seedOfflineLogin({ ...dona, user: { id: 'u2', papel: 'superadmin', nome_usuario: 'admin' } });
  const none = { menus: [], permissoes: [] };
  // Without the permission tables even an owner has no rights.
  expect(await bridge.getUserMenus({ userId: 'u1', companyId: 'e1' })).toEqual(none);
  storeMirror();
  expect(await bridge.getUserMenus({ userId: 'u1', companyId: 'e1' })).toEqual({
    menus: ['Caixa', 'Vendas'],
    permissoes: ['caixa:abertura', 'vendas:criar'],
  });
  expect(await bridge.getUserMenus({ userId: 'c1', companyId: 'e2' })).toEqual({
    menus: ['Vendas'],
    permissoes: ['vendas:criar'],
  });
  expect(await bridge.getUserMenus({ userId: 'c1', companyId: 'e1' })).toEqual(none);
  // This role gets all permissions, whatever the company. `vendas:criar` comes twice because p1
  // and p4 share that key, and p3 adds no menu since it has none.
  expect(await bridge.getUserMenus({ userId: 'u2', companyId: 'e1' })).toEqual({
    menus: ['Caixa', 'Pedidos', 'Vendas'],
    permissoes: ['caixa:abertura', 'vendas:criar', 'vendas:criar', 'vendas:editar'],
  });
  expect(await bridge.getUserMenus({ userId: 'u9', companyId: 'e1' })).toEqual(none);
  expect(await bridge.getUserMenus({ userId: 'u1', companyId: null })).toEqual(none);
});

// A table changed without a new signature no longer counts, and whoever draws rights from it loses
// them. Owners depend on `empresa_permissoes`, staff on the two `colaborador_` tables, and both on
// `permissoes_global`. A missing signature or table is no better than a wrong one.
test.each([
  ["INSERT INTO colaborador_permissoes VALUES ('x', 'c1', 'e2', 'p3')", { owner: true, staff: false }],
  ["UPDATE colaborador_empresas SET empresa_id = 'e1'", { owner: true, staff: false }],
  ["DELETE FROM empresa_permissoes WHERE permissao_id = 'p1'", { owner: false, staff: true }],
  ["UPDATE permissoes_global SET menu = 'Tudo' WHERE id = 'p3'", { owner: false, staff: false }],
  ["DELETE FROM sync_integridade WHERE chave = 'table:permissoes_global'", { owner: false, staff: false }],
  ['DROP TABLE colaborador_empresas', { owner: true, staff: false }],
])('after %s nobody gains a permission', async (change, keeps) => {
  await bridge.seedOfflineLogin(dona);
  await bridge.seedOfflineLogin(ana);
  storeMirror();
  getDb().exec(change);
  const hasMenus = async (userId: string, companyId: string) =>
    (await bridge.getUserMenus({ userId, companyId })).menus.length > 0;
  expect({ owner: await hasMenus('u1', 'e1'), staff: await hasMenus('c1', 'e2') }).toEqual(keeps);
});

test('a permission table is signed in its lasting form, whatever the order of its columns', () => {
  const db = getDb();
  // Columns and rows are put in out of order on purpose: the signed text has the columns by name,
  // and a before b.
  db.exec(`
    CREATE TABLE permissoes_global (menu TEXT, id TEXT, chave TEXT, nivel INTEGER);
    INSERT INTO permissoes_global VALUES ('Preço "à vista"', 'b', 'x', 1), (NULL, 'a', 'y', 2.5)`);
  refreshSensitiveTableIntegrity(db, 'permissoes_global');
  // This table isn't among the sensitive ones, so it must leave no signature, and the list below
  // has a single row.
  refreshSensitiveTableIntegrity(db, 'produtos');
  const text =
    'permissoes_global:[{"chave":"y","id":"a","menu":null,"nivel":2.5},' +
    '{"chave":"x","id":"b","menu":"Preço \\"à vista\\"","nivel":1}]';
  expect(db.prepare('SELECT chave, assinatura FROM sync_integridade').all()).toEqual([
    { chave: 'table:permissoes_global', assinatura: hmac(getHostKeys().INTEGRITY_MAC_KEY, text) },
  ]);
});

function login({ identifier, password }: { identifier: string; password: string }) {
  return bridge.loginOffline({ identifier, password });
}

function hmac(key: string, text: string): string {
  return createHmac('sha256', key).update(text).digest('hex');
}

/** What a warm-up leaves: two companies of the owner, one of them linked to the staff member, and one of somebody else. */
function storeMirror(): void {
  const db = getDb();
  // The marks for deleted rows come as NULL, as texts and as numbers, so that each form is read at
  // least once. p3 has no menu and p4 repeats the key of p1, which the test of the roles relies
  // on.
  db.exec(`
    CREATE TABLE empresa (id TEXT PRIMARY KEY, nome TEXT, usuario_id TEXT, excluido TEXT);
    INSERT INTO empresa VALUES
      ('e1', 'Loja', 'u1', NULL), ('e2', 'Bar', 'u1', '0'), ('e3', 'Antiga', 'u1', '1'), ('e9', 'Alheia', 'u9', NULL);
    CREATE TABLE permissoes_global (id TEXT PRIMARY KEY, chave TEXT, menu TEXT);
    INSERT INTO permissoes_global VALUES
      ('p1', 'vendas:criar', 'Vendas'), ('p2', 'caixa:abertura', 'Caixa'), ('p3', 'vendas:editar', NULL),
      ('p4', 'vendas:criar', 'Pedidos');
    CREATE TABLE empresa_permissoes (empresa_id TEXT, permissao_id TEXT, PRIMARY KEY (empresa_id, permissao_id));
    INSERT INTO empresa_permissoes VALUES ('e1', 'p2'), ('e1', 'p1'), ('e2', 'p3');
    CREATE TABLE colaborador_permissoes (id TEXT PRIMARY KEY, colaborador_id TEXT, empresa_id TEXT, permissao_id TEXT);
    INSERT INTO colaborador_permissoes VALUES ('1', 'c1', 'e2', 'p1'), ('2', 'c2', 'e1', 'p2');
    CREATE TABLE colaborador_empresas (colaborador_id TEXT, empresa_id TEXT, excluido INTEGER);
    INSERT INTO colaborador_empresas VALUES ('c1', 'e2', NULL), ('c1', 'e3', 0), ('c1', 'e1', 1)`);
  // Signing has to come after the rows are in, because the signature covers the content of the
  // table.
  for (const table of SENSITIVE_TABLES) refreshSensitiveTableIntegrity(db, table);
}
