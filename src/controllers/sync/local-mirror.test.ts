/*
 * Drives the local database through the host's bridge, as a page would, and checks what reads give
 * back after partial saves, full refreshes, login merges and read models. Each test gets a new
 * folder and host, so no rows carry over. The short helpers wrap the bridge calls and assume the
 * company loja unless told otherwise. Where the bridge can't show or cause a state, a test goes to
 * the database directly through getDb.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWindowlessHost } from '../../../testing/windowless-host.ts';
import { getDb } from '../../db/database.ts';
import type { SaveOfflineTables } from '../../ipc/sync-bridge.ts';
import { rememberUser } from '../autenticacao/last-login.ts';
import { encryptPassword } from '../autenticacao/reconnection-password.ts';

let folder: string;
let host: ReturnType<typeof openWindowlessHost>;

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue();
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-mirror-'));
  host = openWindowlessHost(folder);
});

afterEach(() => {
  // Closed before the folder goes, since some platforms refuse to delete files that are still
  // open.
  host.close();
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

/**
 * The extra fields are spread last, so a test can put another company in place of loja.
 */
const save = (tables: SaveOfflineTables['tables'], more: Partial<SaveOfflineTables> = {}) =>
  host.bridge.saveOfflineTables({ companyId: 'loja', tables, ...more });
const refresh = (tables: SaveOfflineTables['tables'], companyId = 'loja') =>
  save(tables, { companyId, replaceAll: true });
const read = (table: string, companyId: string | null = 'loja') => host.bridge.readOfflineTables({ table, companyId });
/**
 * Leaving out the company means loja, because undefined takes the default in read. A null passes
 * through and reads the rows of all companies.
 */
const idsOf = async (table: string, companyId?: string | null) => (await read(table, companyId)).map(({ id }) => id);
const queue = (tipo: string, referenciaTabela: string, referenciaId: string) =>
  host.bridge.queueOfflineSyncItem({ tipo, referenciaTabela, referenciaId, payload: {} });

test('values come back as they are stored', async () => {
  await save({ produtos: [{ id: 'p1', ativo: true, preco: 10, componentes: ['a'], ncm: null }] });
  await save({ produtos: [{ id: 'p2', ativo: false, preco: 10.5, componentes: { b: 1 }, ncm: 5 }] });
  // Booleans become 1 and 0, lists and objects become JSON text, and the ncm 5 returns as the text
  // '5' while preco stays a number.
  expect(await read('produtos')).toEqual([
    { id: 'p1', ativo: 1, preco: 10, componentes: '["a"]', ncm: null },
    { id: 'p2', ativo: 0, preco: 10.5, componentes: '{"b":1}', ncm: '5' },
  ]);
  // No customer was ever saved here, and the answer is an empty list rather than an error.
  expect(await read('clientes')).toEqual([]);
});

test("the password of a customer's device lies enciphered, and what looks enciphered isn't deciphered", async () => {
  // Already enciphered before it is saved as a customer's password. It has to come back as this
  // same text, not as 'segredo'.
  const stolen = encryptPassword('segredo');
  const senhas = ['L 1-4-7', stolen, '', null];
  await save({ orcamentos: senhas.map((aparelho_senha, index) => ({ id: `q${index}`, aparelho_senha })) });
  expect((await read('orcamentos')).map(({ aparelho_senha }) => aparelho_senha)).toEqual(senhas);
  const stored = () => getDb().prepare('SELECT aparelho_senha FROM orcamentos').pluck().all();
  expect(JSON.stringify(stored())).not.toMatch(new RegExp(`1-4-7|${stolen}`));

  // Put in behind the bridge's back. A stored value that can't be deciphered drops the field from
  // the row, so the reader never gets the raw text.
  getDb()
    .prepare('UPDATE orcamentos SET aparelho_senha = ?')
    .run(`${'0'.repeat(32)}:00`);
  expect((await read('orcamentos'))[0]).not.toHaveProperty('aparelho_senha');
});

test('what is no record of tables is refused, and what is no row is passed over', async () => {
  for (const tables of [[], null, 'produtos']) {
    expect(await save(tables as never)).toEqual({ ok: false, totalTables: 0, totals: {} });
  }
  const tables = { produtos: [null, 5, [], {}, { id: 'p1' }], mesas: null } as never;
  // Of the five entries only p1 counts as a row. The null list of mesas still counts as a table,
  // with 0 rows, which makes two tables.
  expect(await save(tables)).toEqual({ ok: true, totalTables: 2, totals: { produtos: 1, mesas: 0 } });
  expect(await idsOf('produtos')).toEqual(['p1']);
});

test('a row with some of the fields leaves the others as they are', async () => {
  const produtos = [
    { id: 'p1', empresa_id: 'loja', nome: 'Café', preco: 10 },
    { id: 'p2', empresa_id: 'loja', nome: 'Pão', preco: 1 },
  ];
  await save({ produtos });
  // The two rows carry different fields in one save. Written with a shared column list, p1 would
  // lose its preco of 10 and p2 its excluido would come from nowhere, so each is written with its
  // own fields.
  await save({
    produtos: [
      { id: 'p1', excluido: 1 },
      { id: 'p2', preco: 2 },
    ],
  });
  expect(await read('produtos')).toEqual([
    { ...produtos[0], excluido: 1 },
    { ...produtos[1], preco: 2, excluido: null },
  ]);
});

test('a full refresh replaces the rows of its company alone', async () => {
  await refresh({
    clientes: [
      { id: 'c1', empresa_id: 'loja' },
      { id: 'c2', empresa_id: 'loja' },
    ],
  });
  // The id c1 exists in both companies: this adds a second row and leaves loja's c1 alone.
  await refresh({ clientes: [{ id: 'c1', empresa_id: 'bar' }] }, 'bar');
  await refresh({ clientes: [{ id: 'c3', empresa_id: 'loja' }] });
  expect(await idsOf('clientes')).toEqual(['c3']);
  // An empty list has no first row to show empresa_id, so the company's column has to be found in
  // the stored table. Loja's c3 goes and bar's c1 stays.
  expect((await refresh({ clientes: [] })).totals).toEqual({ clientes: 0 });
  expect(await idsOf('clientes', null)).toEqual(['c1']);
});

// The table is rebuilt only in the first case. In the second, the waiting change belongs to
// clientes, yet it keeps the columns of produtos too, because any pending item holds back the
// rebuilding.
test.each([
  ['go with a full refresh', async () => {}, ['id', 'empresa_id', 'cor']],
  ['stay while a change waits for the server', () => queue('cliente_criar', 'clientes', 'c9'), allColumns()],
  [
    'stay while another company has rows',
    () => save({ produtos: [{ id: 'p1', empresa_id: 'bar', nome: 'Suco' }] }, { companyId: 'bar' }),
    allColumns(),
  ],
])('columns that the server no longer sends %s', async (_when, before, columns) => {
  await save({ produtos: [{ id: 'p1', empresa_id: 'loja', nome: 'Café' }] });
  await before();
  await refresh({ produtos: [{ id: 'p1', empresa_id: 'loja', cor: 'azul' }] });
  expect(Object.keys((await read('produtos'))[0] ?? {})).toEqual(columns);
});

/**
 * A function declaration, because the list of cases above calls it while the module loads, when a
 * const down here would not have its value yet.
 */
function allColumns() {
  return ['id', 'empresa_id', 'nome', 'cor'];
}

test('a refresh that fails leaves the table as it was', async () => {
  await save({ produtos: [{ id: 'p1', empresa_id: 'loja', nome: 'Café' }] });
  // SQLite ignores case in column names, so cor and COR clash and the save throws.
  await expect(refresh({ produtos: [{ id: 'p1', empresa_id: 'loja', cor: 1, COR: 2 }] })).rejects.toThrow(/duplicate/);
  expect(await read('produtos')).toEqual([{ id: 'p1', empresa_id: 'loja', nome: 'Café' }]);
});

test('a full refresh spares what the server does not know yet', async () => {
  // One shape serves both tables: clientes are matched by their own id, itens_preparo by the
  // comanda_item_id that is built from it.
  const inShop = (...ids: string[]) => ids.map((id) => ({ id, empresa_id: 'loja', comanda_item_id: `item-${id}` }));
  await save({ clientes: inShop('novo', 'enviado'), itens_preparo: inShop('suco', 'velho') });
  await queue('cliente_criar', 'clientes', 'novo');
  // The queue names an item of itens_comanda, but the kitchen's row suco hangs on that item and
  // has to survive with it. Nothing is queued for velho, so it goes.
  await queue('comanda_item_adicionar', 'itens_comanda', 'item-suco');
  await refresh({ clientes: [], itens_preparo: [] });
  expect(await idsOf('clientes')).toEqual(['novo']);
  expect(await idsOf('itens_preparo')).toEqual(['suco']);
});

test('people from the server join the logins of this machine without touching them', async () => {
  const user = { id: 'u1', nome_usuario: 'dono', email: 'dono@loja.com', nome: 'Ana', papel: 'proprietario' };
  const login = { identifier: 'dono', password: 'segredo' };
  await host.bridge.seedOfflineLogin({ ...login, user, companies: [] } as never);

  // For u1 the null email and both login fields must be ignored, while the new name and avatar are
  // taken. The email of u2 already belongs to u1, so it is left out instead of breaking the unique
  // column.
  await refresh({
    usuarios: [
      {
        id: 'u1',
        nome: 'Ana Maria',
        nome_usuario: 'ana',
        email: null,
        senha_hash: 'x',
        auth_mac: 'x',
        avatar: 'a.png',
      },
      { id: 'u2', nome: 'Rui', email: 'dono@loja.com' },
    ],
    colaboradores: [{ id: 'c1', nome: 'Bia' }],
  });
  // The new login name works with the old password, which needs the seal to be renewed after the
  // merge.
  const renamed = { ...login, identifier: 'ana' };
  expect(await host.bridge.loginOffline(renamed)).toMatchObject({ ok: true, user: { nome: 'Ana Maria' } });
  expect(await read('usuarios')).toMatchObject([{ avatar: 'a.png' }, { nome_usuario: 'u2', nome: 'Rui', email: null }]);
  expect(await read('colaboradores')).toMatchObject([{ id: 'c1', nome: 'Bia', email: '', ativo: 1 }]);
  // Logins are merged, so an empty list removes nobody.
  await refresh({ usuarios: [] });
  expect(await idsOf('usuarios')).toEqual(['u1', 'u2']);

  // The order matters: the first pass marks the owner as deleted and leaves the seal broken, the
  // second restores the row and the login works again.
  for (const excluido of [true, false]) {
    await refresh({ usuarios: [{ id: 'u1', excluido }] });
    expect(await host.bridge.loginOffline(renamed)).toMatchObject({ ok: !excluido });
  }
});

test('a permission ends here when it ends on the server', async () => {
  const permission = (id: string, colaborador_id: string, empresa_id = 'loja') => ({ id, colaborador_id, empresa_id });
  await refresh({ colaborador_permissoes: [permission('1', 'ana'), permission('2', 'ana'), permission('3', 'rui')] });
  await refresh({ colaborador_permissoes: [permission('4', 'ana', 'bar')] }, 'bar');
  await refresh({ colaborador_permissoes: [permission('1', 'ana')] });
  // Ana's rows in loja were deleted and 1 was written anew, so it comes last. Row 3 stays because
  // Rui is in no list, and row 4 belongs to bar.
  expect(await idsOf('colaborador_permissoes', null)).toEqual(['3', '4', '1']);

  // The last user counts as staff even when the list is empty, so now Rui's row 3 goes as well.
  rememberUser('rui');
  await refresh({ colaborador_permissoes: [] });
  expect(await idsOf('colaborador_permissoes', null)).toEqual(['4', '1']);
});

test('a permission that was written into the file by hand is gone after a refresh', async () => {
  await refresh({ permissoes_global: [{ id: 'vender' }] });
  // Written without a signature. The table has no company column, so a refresh would otherwise
  // merge and keep this row.
  getDb().exec("INSERT INTO permissoes_global (id) VALUES ('tudo')");
  await refresh({ permissoes_global: [{ id: 'vender' }] });
  expect(await idsOf('permissoes_global')).toEqual(['vender']);
});

test("the server's items and payments take the place of a sale's", async () => {
  const rows = (...ofSales: string[][]) => ofSales.map(([id, venda_id]) => ({ id, venda_id }));
  const both = (list: object[]) => ({ itens_venda: list, usuario_pagamentos_venda: list });
  await save({
    ...both(rows(['local', 'v1'], ['outro', 'v2'], ['novo', 'v3'])),
    pagamento_status: rows(['s1', 'v1']),
  });
  await save(
    { ...both(rows(['servidor', 'v1'], ['antigo', 'v3'])), pagamento_status: rows(['s2', 'v1']) },
    { replaceSaleRows: true },
  );
  // Sales v1 and v3 come with new rows and lose their old ones. Sale v2 isn't in the second save,
  // so outro stays.
  expect(await idsOf('itens_venda')).toEqual(['outro', 'servidor', 'antigo']);
  expect(await idsOf('usuario_pagamentos_venda')).toEqual(['outro', 'servidor', 'antigo']);
  // The payment status isn't replaced by sale: s2 joins s1 although both belong to v1.
  expect(await idsOf('pagamento_status')).toEqual(['s1', 's2']);
});

// Values are compared as text, so '7' finds the number 7, and several columns must all match. A
// null finds row c, whose status is null. No row carries mesa_id, so '1' finds nothing and null
// finds everything.
test.each([
  [{ comanda_id: ['7'] }, ['a', 'b']],
  [{ comanda_id: [7, 8], status: ['ativo', null] }, ['a', 'c']],
  [{ mesa_id: ['1'] }, []],
  [{ mesa_id: [null] }, ['a', 'b', 'c']],
])('rows can be asked for by what their columns hold: %j', async (where, ids) => {
  const rows = [
    { id: 'a', comanda_id: 7, status: 'ativo' },
    { id: 'b', comanda_id: 7, status: 'cancelado' },
    { id: 'c', comanda_id: 8, status: null },
  ];
  await save({ itens_comanda: rows });
  const found = await host.bridge.readOfflineTables({ table: 'itens_comanda', companyId: 'loja', where });
  expect(found.map(({ id }) => id)).toEqual(ids);
});

test('a long list is written like a short one', async () => {
  const products = (nome: string, count: number) =>
    Array.from({ length: count }, (_, index) => ({
      id: `p${index}`,
      empresa_id: 'loja',
      nome,
      preco: index,
      ativo: true,
    }));
  await refresh({ produtos: products('antigo', 3000) });
  await save({ produtos: products('novo', 2500).map(({ id, nome }) => ({ id, nome })) });
  const rows = await read('produtos');
  expect(rows).toHaveLength(3000);
  // The last of the 2500 rows has the new name and keeps its preco and ativo. It also keeps its
  // place, since reads follow the rowid.
  expect(rows[2499]).toEqual({ id: 'p2499', empresa_id: 'loja', nome: 'novo', preco: 2499, ativo: 1 });
  expect(rows[2500]).toMatchObject({ nome: 'antigo' });
  // No temporary table may be left on the connection after the saves.
  expect(getDb().prepare('SELECT count(*) FROM sqlite_temp_master').pluck().get()).toBe(0);
});

test('a read model is answered to the company that it was kept for', async () => {
  const list = { data: [{ id: 'p1' }], total: 1 };
  const readModels = { 'GET /produtos': list, 'GET /produtos/combos': [1, 2, 3], outro: { rows: [1, 2] }, nada: null };
  expect(await host.bridge.saveOfflineReadModels({ companyId: 'loja', readModels })).toEqual({
    ok: true,
    totalReadModels: 4,
    totals: { 'GET /produtos': 1, 'GET /produtos/combos': 3, outro: 2, nada: 1 },
  });
  const key = 'GET /produtos';
  expect(await host.bridge.readOfflineReadModel({ key, companyId: 'loja' })).toEqual(list);
  expect(await host.bridge.readOfflineReadModel({ key, companyId: 'bar' })).toBeNull();
  // Without a company, only an answer kept for none would be found.
  expect(await host.bridge.readOfflineReadModel({ key })).toBeNull();
});
