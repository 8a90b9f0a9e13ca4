/*
 * Drives the offline queue through the bridge of a windowless host, then checks what the next
 * listing answers and what the table holds. Each test gets a new folder and host, so it starts
 * with an empty queue. `queue` adds an item with defaults, `openItems` lists what the user "dono"
 * of the company "loja" may send, and `stateOf` reads an item's row whatever its status. States
 * that are awkward to reach by the bridge, such as damaged JSON, a failing write or many attempts,
 * are made with SQL on `getDb`, which reaches the same database.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openWindowlessHost } from '../../../testing/windowless-host.ts';
import { getDb } from '../../db/database.ts';
import type { NewSyncQueueItem } from '../../ipc/sync-bridge.ts';
import { encryptPassword } from '../autenticacao/reconnection-password.ts';
import { hasPendingSyncItems } from './sync-queue.ts';

let folder: string;
let host: ReturnType<typeof openWindowlessHost>;

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue();
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-queue-'));
  host = openWindowlessHost(folder);
});

// The host was opened on the folder, so it is closed before the folder is removed. Real timers
// come back here and not in the test that fakes them, because that test may fail before its end.
afterEach(() => {
  vi.useRealTimers();
  host.close();
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

test('a change waits for its user and company until the server has taken it', async () => {
  await queue({
    referenciaId: 'v1',
    payload: { total: 10 },
    usuario_id: 'dono',
    empresa_id: 'loja',
    criado_por: 'bia',
  });
  // Without a user and company both columns hold NULL, which the listing lets through for anybody.
  // So v1 and v2 are answered, while v3 belongs to another user and v4 to another company.
  await queue({ referenciaId: 'v2' });
  await queue({ referenciaId: 'v3', usuario_id: 'outro', empresa_id: 'loja' });
  await queue({ referenciaId: 'v4', usuario_id: 'dono', empresa_id: 'filial' });

  const [first, second, ...others] = await openItems();
  expect(first).toEqual({
    id: expect.stringMatching(/^[0-9a-f-]{36}$/),
    tipo: 'venda_criar',
    referencia_tabela: 'vendas',
    referencia_id: 'v1',
    payload_json: '{"total":10}',
    payload: { total: 10 },
    ultimo_erro: null,
    criado_em: expect.stringMatching(/^.{23}Z$/),
    criado_por: 'bia',
    atualizado_em: first?.criado_em,
  });
  expect(second).toMatchObject({ referencia_id: 'v2', payload: {} });
  expect(others).toEqual([]);
  // An empty list of types means no items, not items of all types.
  expect(await host.bridge.listPendingSyncQueue({ tipos: [], userId: 'dono', companyId: 'loja' })).toEqual([]);

  const queueId = first?.id ?? '';
  // An empty message gives way to the default text. The attempts go from 0 to 1 here and to 2 with
  // the next failure.
  await host.bridge.markOfflineSyncError({ queueId, errorMessage: '' });
  expect(stateOf(queueId)).toEqual(['erro', 1, 'Erro desconhecido ao sincronizar item offline.']);
  await host.bridge.markOfflineSyncError({ queueId, errorMessage: 'Sem estoque' });
  expect(stateOf(queueId)).toEqual(['erro', 2, 'Sem estoque']);
  // The status "erro" still counts as open, so the failed item is listed beside v2.
  expect(await openItems()).toHaveLength(2);
  expect(await host.bridge.markOfflineSyncSuccess({ queueId })).toEqual({ ok: true });
  // Success clears the last error but keeps the count of 2 attempts.
  expect(stateOf(queueId)).toEqual(['sincronizado', 2, null]);
  expect(await openItems()).toHaveLength(1);
});

test('items keep the order in which they were queued, however often they failed and whatever the clock says', async () => {
  vi.useFakeTimers({ now: 0 });
  for (let sale = 1; sale <= 150; sale++) {
    await queue({ referenciaId: String(sale) });
    // The clock runs backwards: it stands at -3 ms after the third sale and at -150 ms after the
    // last. An order by `criado_em` would put late sales first.
    if (sale % 3 === 0) vi.setSystemTime(-sale);
  }
  // Sales 1 to 100 get ten attempts and 101 to 150 keep none, so an order by attempts would begin
  // with 101. The listing goes by rowid.
  getDb().exec('UPDATE sincronizador_dados_offline SET tentativas = 10 WHERE CAST(referencia_id AS INTEGER) <= 100');
  const numbers = async (limit?: number) => (await openItems(limit)).map((item) => Number(item.referencia_id));
  // A listing without a limit stops at 100 of the 150 items.
  expect(await numbers()).toEqual(upTo(100));
  expect(await numbers(200)).toEqual(upTo(150));
});

test('passwords are readable only in the answer', async () => {
  await queue({ payload: { motivo: 'troca', senha_proprietario: 'segredo', aparelho_senha: 'L 1-4-7' } });
  await queue({ payload: { senha_proprietario: 'segredo' } });
  const [first, second] = await openItems();
  expect(first?.payload).toEqual({ motivo: 'troca', senha_proprietario: 'segredo', aparelho_senha: 'L 1-4-7' });
  // The enciphered form is hex digits and a colon, so the dashes of the pattern can't turn up in
  // it by chance.
  expect(first?.payload_json).not.toContain('1-4-7');
  expect(second?.payload_json).toMatch(/^\{"senha_proprietario":"[0-9a-f]{32}:[0-9a-f]{32}"\}$/);
  // The same password enciphered twice gives two different texts, so equal passwords can't be
  // recognised in the table.
  expect(first?.payload_json).not.toContain(JSON.parse(second?.payload_json ?? '').senha_proprietario);

  // The second half is a single byte, too short to decipher. The field is then dropped and the
  // rest of the payload survives; the strict comparison also rejects a key left behind as
  // undefined.
  const damaged = JSON.stringify({ a: 1, senha_proprietario: `${'0'.repeat(32)}:00` });
  getDb().prepare('UPDATE sincronizador_dados_offline SET payload_json = ?').run(damaged);
  expect((await openItems())[0]?.payload).toStrictEqual({ a: 1 });
});

test('passwords are gone once their change is sent', async () => {
  await queue({ payload: { motivo: 'troca', senha_proprietario: 'segredo', aparelho_senha: '1234' } });
  const queueId = (await openItems())[0]?.id ?? '';
  await host.bridge.markOfflineSyncSuccess({ queueId });
  // Reporting an error reopens even an item that was already sent. The passwords must therefore
  // have left the stored JSON at the success before it.
  await host.bridge.markOfflineSyncError({ queueId, errorMessage: 'de novo' });
  expect((await openItems()).map(({ payload }) => payload)).toEqual([{ motivo: 'troca' }]);
});

test('the queue deciphers nothing that a page hands it', async () => {
  const stolen = encryptPassword('segredo');
  // A String object is no string to `typeof`, yet JSON turns it into one. `writeQueuedPayload`
  // judges the parsed JSON, so the text is enciphered a second time, and reading takes off just
  // that outer layer.
  await queue({ payload: { senha_proprietario: Object(stolen) } });
  const [item] = await openItems();
  expect(item?.payload).toEqual({ senha_proprietario: stolen });

  // SQLite ignores case in table names, so the capital S would still reach the queue. `writeLists`
  // compares in lower case and refuses it.
  const forged = { id: item?.id, payload_json: JSON.stringify({ senha_proprietario: stolen }) };
  await expect(host.bridge.saveOfflineTables({ tables: { Sincronizador_dados_offline: [forged] } })).rejects.toThrow(
    'como tabela',
  );
});

test('the server copy of a sale takes the place of the local one', async () => {
  // v1 exists in two companies, and the removal goes by id alone, so both rows are expected to go.
  // `sem_id` has no id column to match.
  getDb().exec(`
    CREATE TABLE vendas (id TEXT, empresa_id TEXT);
    CREATE TABLE itens_venda (id TEXT, venda_id TEXT);
    CREATE TABLE usuario_pagamentos_venda (id TEXT, venda_id TEXT);
    CREATE TABLE pagamento_status (id TEXT, pagamento_id TEXT);
    CREATE TABLE sem_id (nome TEXT);
    INSERT INTO vendas VALUES ('v1', 'loja'), ('v1', 'filial'), ('v2', 'loja');
    INSERT INTO itens_venda VALUES ('i1', 'v1'), ('i2', 'v2');
    INSERT INTO usuario_pagamentos_venda VALUES ('p1', 'v1'), ('p2', 'v2');
    INSERT INTO pagamento_status VALUES ('s1', 'p1'), ('s2', 'p2');
    INSERT INTO sem_id VALUES ('fica');
  `);
  const rest = () =>
    ['vendas', 'itens_venda', 'usuario_pagamentos_venda', 'pagamento_status'].map((table) =>
      getDb().prepare(`SELECT id FROM ${table}`).pluck().all(),
    );
  await queue({});
  const queueId = (await openItems())[0]?.id ?? '';

  // The cleanup deletes before the queue item is updated. Making that update fail shows that both
  // share one transaction: the sales deleted a moment earlier are back.
  getDb().exec(
    "CREATE TRIGGER cheio BEFORE UPDATE ON sincronizador_dados_offline BEGIN SELECT raise(ABORT, 'cheio'); END",
  );
  await expect(accept('vendas', 'v1')).rejects.toThrow('cheio');
  expect(rest()[0]).toEqual(['v1', 'v1', 'v2']);
  getDb().exec('DROP TRIGGER cheio');

  await accept('vendas', 'v1');
  expect(rest()).toEqual([['v2'], ['i2'], ['p2'], ['s2']]);
  // No id column, no such table, and a name with a quote mark in it: the column check finds
  // nothing, so no DELETE runs and the call still succeeds.
  for (const table of ['sem_id', 'nao_existe', 'x" WHERE 1; --'])
    expect(await accept(table, 'v2')).toEqual({ ok: true });
  expect(stateOf(queueId)).toEqual(['sincronizado', 0, null]);

  function accept(table: string, id: string) {
    return host.bridge.markOfflineSyncSuccess({ queueId, cleanup: { table, id } });
  }
});

test('one failed item of anybody keeps the queue open', async () => {
  expect(hasPendingSyncItems(getDb())).toBe(false);
  await queue({ usuario_id: 'outro', empresa_id: 'outra' });
  // Neither the listing's user nor its company matches this item, but the check looks at the
  // status alone.
  getDb().exec("UPDATE sincronizador_dados_offline SET status = 'erro'");
  expect(hasPendingSyncItems(getDb())).toBe(true);
  getDb().exec("UPDATE sincronizador_dados_offline SET status = 'sincronizado'");
  expect(hasPendingSyncItems(getDb())).toBe(false);
});

test('the rows of a change and its queue items are saved together, or not at all', async () => {
  const tables = { comandas: [{ id: 'c1' }], itens_comanda: [{ id: 'i1' }] };
  const item = { tipo: 'venda_criar', referenciaTabela: 'comandas', referenciaId: 'c1' };
  const save = (...queue: NewSyncQueueItem[]) => host.bridge.saveOfflineTables({ companyId: 'loja', tables, queue });
  const stored = async () => [await host.bridge.readOfflineTables({ table: 'comandas' }), await openItems()];

  // The first item is valid and the second lacks its reference. The rows and the first item must
  // disappear together with the second.
  await expect(save(item, { ...item, referenciaId: undefined as never })).rejects.toThrow(/NOT NULL/);
  expect(await stored()).toEqual([[], []]);
  await save(item);
  expect(await stored()).toMatchObject([[{ id: 'c1' }], [{ referencia_id: 'c1' }]]);
});

test('an incomplete call changes nothing and says so', async () => {
  // With an empty id the UPDATE would match no row and still answer ok, so the id is checked
  // beforehand.
  await expect(host.bridge.markOfflineSyncSuccess({ queueId: '' })).rejects.toThrow('Fila de sincronizacao invalida.');
  await expect(host.bridge.markOfflineSyncError({ queueId: '' })).rejects.toThrow('Fila de sincronizacao invalida.');
  // The explicit undefined overrides the default "v1" in the spread and is stored as NULL, which
  // the column refuses.
  await expect(queue({ referenciaId: undefined })).rejects.toThrow(/NOT NULL/);
  expect(await openItems()).toEqual([]);
});

/**
 * Fields given in `item` win over the defaults. Left without a user and company, an item is
 * visible to `openItems`.
 */
function queue(item: Partial<NewSyncQueueItem>) {
  const sale = { tipo: 'venda_criar', referenciaTabela: 'vendas', referenciaId: 'v1' };
  return host.bridge.queueOfflineSyncItem({ ...sale, ...item } as NewSyncQueueItem);
}

function openItems(limit?: number) {
  return host.bridge.listPendingSyncQueue({ tipos: ['venda_criar'], userId: 'dono', companyId: 'loja', limit });
}

/**
 * Answers status, attempts and last error as an array, in the order of the SELECT.
 */
function stateOf(queueId: string): unknown {
  return getDb()
    .prepare('SELECT status, tentativas, ultimo_erro FROM sincronizador_dados_offline WHERE id = ?')
    .raw()
    .get(queueId);
}

function upTo(last: number): number[] {
  return Array.from({ length: last }, (_, index) => index + 1);
}
