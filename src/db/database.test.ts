import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Database from 'better-sqlite3';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getConfigLocal, setConfigLocal } from '../controllers/sync/config-local.ts';
import { closeDatabase, getDatabasePath, getDb, setDatabaseFolder } from './database.ts';
import { columnExists, ensureColumn, tableExists } from './table-structure.ts';

let folder: string;

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-db-'));
  setDatabaseFolder(folder);
});

afterEach(() => {
  closeDatabase();
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

test('a new machine gets all fixed tables, and a restart changes nothing', () => {
  const schema = () => getDb().prepare('SELECT type, name, sql FROM sqlite_master ORDER BY name').all();
  const versions = () => getDb().prepare('SELECT * FROM schema_version').all();

  expect(tablesOf(getDb())).toEqual([
    'colaboradores',
    'config_local',
    'schema_version',
    'sincronizador_dados_offline',
    'sync_integridade',
    'usuarios',
  ]);
  expect(indexesOf(getDb())).toEqual(currentIndexes);
  const before = { schema: schema(), versions: versions() };
  expect(before.versions).toEqual([{ version: 16, aplicado_em: expect.stringMatching(/Z$/) }]);

  closeDatabase();
  expect({ schema: schema(), versions: versions() }).toEqual(before);
});

test('a file of version 15 is upgraded with its rows', () => {
  writeVersion15File().close();

  const db = getDb();
  expect(indexesOf(db)).toEqual(currentIndexes);
  expect(tableExists(db, 'sync_queue')).toBe(false);
  expect(db.prepare('SELECT id, status, usuario_id, empresa_id FROM sincronizador_dados_offline').all()).toEqual([
    { id: 'venda-1', status: 'erro', usuario_id: null, empresa_id: null },
  ]);
  expect(db.prepare('SELECT nome, email, ativo, pagamento_periodicidade, auth_mac FROM colaboradores').all()).toEqual([
    { nome: 'Ana', email: null, ativo: 1, pagamento_periodicidade: 'mensal', auth_mac: null },
  ]);
  expect(db.prepare('SELECT version FROM schema_version').pluck().all()).toEqual([15, 16]);
});

test('a failed upgrade leaves the file as it was, and the next call tries again', () => {
  const file = writeVersion15File();
  file.exec("INSERT INTO usuarios VALUES ('2', 'DONO', 'loja@exemplo.com', '', '')");
  const before = tablesOf(file);

  expect(() => getDb()).toThrow(/UNIQUE/);
  expect(() => getDb()).toThrow(/UNIQUE/);
  expect(tablesOf(file)).toEqual(before);

  file.exec("DELETE FROM usuarios WHERE id = '2'");
  file.close();
  expect(columnExists(getDb(), 'usuarios', 'auth_mac')).toBe(true);
});

test('of a damaged file all that can be read is taken over, and the file is kept', () => {
  const db = getDb();
  const queue = db.prepare(
    "INSERT INTO sincronizador_dados_offline VALUES (?, 'venda_criar', 'vendas', ?, '{}', 'u', 'e', 'u', 'pendente', 0, NULL, '', '')",
  );
  for (let i = 0; i < 50; i++) queue.run(`item-${i}`, `venda-${i}`);
  setConfigLocal({ chave: 'sync_id:venda-1', valor: '7' });
  setConfigLocal({ chave: 'cache_sync_dia:e', valor: '2026-01-01' });
  db.exec('CREATE TABLE produtos (id TEXT PRIMARY KEY, nome TEXT)');
  const product = db.prepare('INSERT INTO produtos VALUES (?, ?)');
  for (let i = 0; i < 2000; i++) product.run(`${i}`, 'x'.repeat(100));
  closeDatabase();
  const leaf = pageWith('x'.repeat(100), 20);
  overwrite(leaf);

  const rows = (table: string) => getDb().prepare(`SELECT count(*) FROM ${table}`).pluck().get();
  expect(rows('produtos')).toBeGreaterThan(1900);
  expect(rows('produtos')).toBeLessThan(2000);
  expect(rows('sincronizador_dados_offline')).toBe(50);
  expect(getConfigLocal({ chave: 'sync_id:venda-1' })).toBe('7');
  expect(getConfigLocal({ chave: 'cache_sync_dia:e' })).toBeNull();
  expect(getConfigLocal({ chave: 'banco_recuperado' })).toContain('foi recuperado');
  expect(readdirSync(join(folder, 'offline'))).toContainEqual(expect.stringContaining('-danificado-'));
});

test('the queue is taken over also where the list of the tables is damaged', () => {
  const db = getDb();
  db.exec(
    "INSERT INTO sincronizador_dados_offline VALUES ('1', 'venda_criar', '', '', '{}', '', '', '', 'pendente', 0, '', '', '')",
  );
  for (let i = 0; i < 50; i++) db.exec(`CREATE TABLE tabela_${i} (${'x'.repeat(300)} TEXT)`);
  closeDatabase();
  overwrite(pageWith('tabela_40', 0));

  expect(getDb().prepare('SELECT id FROM sincronizador_dados_offline').pluck().all()).toEqual(['1']);
  expect(getConfigLocal({ chave: 'banco_recuperado' })).toContain('foi recuperado');
});

test('a file that is no database at all is kept too, and the user is told', () => {
  writeFileSync(getDatabasePath(), 'this is no database, but it is long enough to be read as one'.repeat(20));
  expect(getConfigLocal({ chave: 'banco_recuperado' })).toContain('fale com o suporte');
  const [aside = ''] = readdirSync(join(folder, 'offline')).filter((name) => name.includes('-danificado-'));
  expect(readFileSync(join(folder, 'offline', aside), 'utf8')).toContain('this is no database');
});

test.each([
  ['COM3', 'COM3'],
  [0, '0'],
  [true, 'true'],
  ['', ''],
  [null, null],
  [undefined, null],
])('the setting %j is kept as %j', (valor, stored) => {
  expect(getConfigLocal({ chave: 'balanca_porta_serial' })).toBeNull();
  setConfigLocal({ chave: 'balanca_porta_serial', valor: 'COM1' });
  expect(setConfigLocal({ chave: 'balanca_porta_serial', valor })).toEqual({ ok: true });
  closeDatabase();
  expect(getConfigLocal({ chave: 'balanca_porta_serial' })).toBe(stored);
});

test('names from the server can not change what a statement does', () => {
  const db = getDb();
  db.exec('CREATE TABLE "a""b" (id TEXT)');
  ensureColumn(db, 'a"b', 'x" TEXT; DROP TABLE usuarios; --', 'TEXT');
  ensureColumn(db, 'a"b', 'x" TEXT; DROP TABLE usuarios; --', 'TEXT');
  expect(columnExists(db, 'a"b', 'x" TEXT; DROP TABLE usuarios; --')).toBe(true);
  expect(columnExists(db, 'missing', 'id')).toBe(false);
});

const currentIndexes = [
  'idx_colaboradores_email',
  'idx_colaboradores_usuario',
  'idx_sincronizador_dados_offline_status_criado_em',
  'idx_sincronizador_dados_offline_user_empresa',
  'idx_usuarios_email',
  'idx_usuarios_nome_usuario',
  'idx_usuarios_ultima_empresa_login',
];

function writeVersion15File(): Database.Database {
  mkdirSync(join(folder, 'offline'));
  const file = new Database(join(folder, 'offline', 'tolvarin-offline.sqlite'));
  file.exec(`
    CREATE TABLE schema_version (version INTEGER PRIMARY KEY, aplicado_em TEXT NOT NULL);
    INSERT INTO schema_version VALUES (15, '2024-01-01T00:00:00.000Z');
    CREATE TABLE usuarios (
      id TEXT PRIMARY KEY, nome_usuario TEXT NOT NULL, email TEXT, criado_em TEXT NOT NULL, atualizado_em TEXT NOT NULL);
    INSERT INTO usuarios VALUES ('1', 'dono', 'loja@exemplo.com', '', '');
    CREATE TABLE colaboradores (id TEXT PRIMARY KEY, nome TEXT);
    INSERT INTO colaboradores VALUES ('c1', 'Ana');
    CREATE TABLE sync_queue (
      id TEXT PRIMARY KEY, tipo TEXT NOT NULL, referencia_tabela TEXT NOT NULL, referencia_id TEXT NOT NULL,
      payload_json TEXT NOT NULL, status TEXT NOT NULL DEFAULT 'pendente', tentativas INTEGER NOT NULL DEFAULT 0,
      ultimo_erro TEXT, criado_em TEXT NOT NULL, atualizado_em TEXT NOT NULL);
    CREATE INDEX idx_sync_queue_status_criado_em ON sync_queue (status, criado_em);
    INSERT INTO sync_queue VALUES ('venda-1', 'venda_criar', 'vendas', 'v1', '{}', 'erro', 2, 'x', '', '');
  `);
  return file;
}

/** The offset of the nth page that holds this text. */
function pageWith(text: string, nth: number): number {
  const file = readFileSync(getDatabasePath());
  const pages = Array.from({ length: file.length / PAGE }, (_, page) => page * PAGE);
  return pages.filter((start) => file.subarray(start, start + PAGE).includes(text))[nth] ?? 0;
}

function overwrite(offset: number): void {
  const file = readFileSync(getDatabasePath());
  writeFileSync(getDatabasePath(), file.fill(0xab, offset, offset + PAGE));
}

const PAGE = 4096;

function tablesOf(db: Database.Database): unknown[] {
  return db.prepare("SELECT name FROM sqlite_master WHERE type = 'table' ORDER BY name").pluck().all();
}

function indexesOf(db: Database.Database): unknown[] {
  return db
    .prepare("SELECT name FROM sqlite_master WHERE type = 'index' AND sql IS NOT NULL ORDER BY name")
    .pluck()
    .all();
}
