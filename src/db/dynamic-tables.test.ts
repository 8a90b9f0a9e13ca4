/*
 * Runs `replaceRowsFromPayload` against a real SQLite database in memory and reads the tables back
 * with SQL. `beforeEach` puts an empty database into the shared `db`, so no test sees another's
 * tables. The first test lets the write create its table; the others declare theirs beforehand,
 * because they depend on constraints, indexes or stored rows.
 */
import Database from 'better-sqlite3';
import { beforeEach, expect, test } from 'vitest';
import { replaceRowsFromPayload } from './dynamic-tables.ts';

let db: Database.Database;

beforeEach(() => {
  db = new Database(':memory:');
});

const all = (table: string) => db.prepare(`SELECT * FROM ${table}`).all();

test('the first value that is no text decides the type of a column', () => {
  // `valor` starts as TEXT for null and 'x', turns INTEGER at 5 and stays so at 2.5.
  const rows = [null, 'x', 5, 2.5].map((valor, id) => ({ id, valor, nome: 'a', preco: 0.5 }));
  expect(replaceRowsFromPayload(db, { tableName: 'precos', rows })).toEqual({ ok: true, total: 4 });
  expect(db.prepare("SELECT name, type, pk FROM pragma_table_info('precos')").raw().all()).toEqual([
    ['id', 'INTEGER', 1],
    ['valor', 'INTEGER', 0],
    ['nome', 'TEXT', 0],
    ['preco', 'REAL', 0],
  ]);
  expect(all('precos')).toMatchObject([{ valor: null }, { valor: 'x' }, { valor: 5 }, { valor: 2.5 }]);
});

test('columns that need a value get their default, or one that fits their name', () => {
  db.exec(`CREATE TABLE contas (
    id TEXT PRIMARY KEY, ativo INTEGER NOT NULL, papel TEXT NOT NULL DEFAULT 'dono', taxa REAL NOT NULL DEFAULT -1.5,
    dia INTEGER NOT NULL DEFAULT 3, criado_em TEXT NOT NULL, lido_em TEXT NOT NULL DEFAULT CURRENT_TIMESTAMP, nome TEXT)`);
  replaceRowsFromPayload(db, { tableName: 'contas', rows: [{ id: 'a' }] });
  // SQLite's own CURRENT_TIMESTAMP has no Z at its end, so a match shows that the value came from
  // `valueWhenMissing`.
  const time = expect.stringMatching(/^\d{4}-.*Z$/);
  expect(all('contas')).toEqual([
    { id: 'a', ativo: 1, papel: 'dono', taxa: -1.5, dia: 3, criado_em: time, lido_em: time, nome: null },
  ]);
});

test('a unique index serves as the key; without one, a record is replaced whole', () => {
  db.exec(`CREATE TABLE mesas (id TEXT PRIMARY KEY, numero INTEGER, lugares INTEGER);
    INSERT INTO mesas VALUES ('a', 1, 4), ('b', 2, 4)`);
  const write = (id: string) =>
    replaceRowsFromPayload(db, { tableName: 'mesas', rows: [{ id, numero: 1 }], conflictColumns: ['numero'] });
  // Nothing makes `numero` unique yet: 'a' is deleted and 'c' inserted, which loses the 4 in
  // `lugares`.
  write('c');
  expect(all('mesas')).toEqual([
    { id: 'b', numero: 2, lugares: 4 },
    { id: 'c', numero: 1, lugares: null },
  ]);
  db.exec("CREATE UNIQUE INDEX um_numero ON mesas (numero); UPDATE mesas SET lugares = 6 WHERE id = 'c'");
  // With the index, the stored row is updated instead: its id becomes 'd', and `lugares`, which
  // the row doesn't name, keeps its 6.
  write('d');
  expect(all('mesas')).toContainEqual({ id: 'd', numero: 1, lugares: 6 });
});

test('a refused row takes back the whole write', () => {
  db.exec(
    "CREATE TABLE itens (id TEXT PRIMARY KEY, loja TEXT, nome TEXT NOT NULL); INSERT INTO itens VALUES ('a', 'x', 'b')",
  );
  const rows = [{ id: 'b', nome: 'c' }, { id: 'c' }];
  const write = () => replaceRowsFromPayload(db, { tableName: 'itens', rows, scopeColumn: 'loja', scopeValue: 'x' });
  // By now 'a' has been deleted with its scope and 'b' inserted; the rollback undoes both.
  expect(write).toThrow(/NOT NULL/);
  expect(all('itens')).toEqual([{ id: 'a', loja: 'x', nome: 'b' }]);
});
