import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import { tableExists } from '../../db/table-structure.ts';
import type { BridgeRequest } from '../../ipc/bridge.ts';
import type { NewSyncQueueItem, SyncQueueItem, UnsentChanges } from '../../ipc/sync-bridge.ts';
import { removeReplacedRow } from './sync-queue-cleanup.ts';
import { QUEUED_PASSWORDS, readQueuedPayload, writeQueuedPayload } from './sync-queue-payload.ts';

/** Keeps a change made without the server, until the interface has sent it there. */
export function queueOfflineSync(item: NewSyncQueueItem): void {
  const now = new Date().toISOString();
  getDb()
    .prepare(
      `INSERT INTO sincronizador_dados_offline
         (id, tipo, referencia_tabela, referencia_id, payload_json, usuario_id, empresa_id, criado_por, criado_em, atualizado_em)
       VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
    )
    .run(
      randomUUID(),
      item.tipo,
      item.referenciaTabela,
      item.referenciaId,
      writeQueuedPayload(item.payload),
      item.usuario_id ?? null,
      item.empresa_id ?? null,
      item.criado_por ?? null,
      now,
      now,
    );
}

/** The open items of a user and company in the order in which they were queued, which no wrong clock changes. */
export function listPendingSyncQueue({
  tipos,
  userId = null,
  companyId = null,
  limit = 100,
  isSetAside = false,
}: Partial<BridgeRequest<'listPendingSyncQueue'>> = {}): SyncQueueItem[] {
  if (!Array.isArray(tipos) || tipos.length === 0) return [];
  const items = getDb()
    .prepare(
      `SELECT id, tipo, referencia_tabela, referencia_id, payload_json, criado_em, criado_por, ultimo_erro,
         atualizado_em
       FROM sincronizador_dados_offline
       WHERE status IN (${isSetAside ? "'recusado'" : "'pendente', 'erro'"})
         AND tipo IN (SELECT value FROM json_each(?))
         AND (usuario_id = ? OR usuario_id IS NULL)
         AND (empresa_id = ? OR empresa_id IS NULL)
       ORDER BY rowid
       LIMIT ?`,
    )
    .all(JSON.stringify(tipos), userId, companyId, Number(limit)) as Omit<SyncQueueItem, 'payload'>[];
  return items.map((item) => ({ ...item, payload: readQueuedPayload(item.payload_json) }));
}

/** What waits of any user, by company: another login may be the one that can send it. */
export function countUnsentByCompany({
  tipos = [],
}: Partial<BridgeRequest<'countUnsentByCompany'>> = {}): UnsentChanges[] {
  const db = getDb();
  const unsent = db
    .prepare(
      `SELECT empresa_id AS companyId, count(*) AS count FROM sincronizador_dados_offline
       WHERE status IN ('pendente', 'erro') AND empresa_id <> '' AND tipo IN (SELECT value FROM json_each(?))
       GROUP BY empresa_id ORDER BY min(rowid)`,
    )
    .all(JSON.stringify(tipos)) as Omit<UnsentChanges, 'companyName'>[];
  const names = tableExists(db, 'empresa') ? db.prepare('SELECT nome FROM empresa WHERE id = ?').pluck() : undefined;
  return unsent.map((company) => ({ ...company, companyName: String(names?.get(company.companyId) ?? '') }));
}

/** The server has taken the change. Its passwords go: a page that opened the item again could read them. */
export function markOfflineSyncSuccess({ queueId, cleanup }: Partial<BridgeRequest<'markOfflineSyncSuccess'>> = {}): {
  ok: true;
} {
  if (!queueId) throw new Error(invalidItem);
  const db = getDb();
  db.transaction(() => {
    if (cleanup?.table && cleanup.id) removeReplacedRow(db, String(cleanup.table), String(cleanup.id));
    db.prepare(
      `UPDATE sincronizador_dados_offline
       SET status = 'sincronizado', ultimo_erro = NULL, atualizado_em = ?,
           payload_json = json_remove(payload_json, ${QUEUED_PASSWORDS.map((field) => `'$.${field}'`)})
       WHERE id = ?`,
    ).run(new Date().toISOString(), queueId);
  })();
  return { ok: true };
}

/** The item stays open: the next replay sends it again, unless it is set aside. */
export function markOfflineSyncError({
  queueId,
  errorMessage,
  isSetAside = false,
}: Partial<BridgeRequest<'markOfflineSyncError'>> = {}): { ok: true } {
  if (!queueId) throw new Error(invalidItem);
  getDb()
    .prepare(
      `UPDATE sincronizador_dados_offline
       SET status = ?, tentativas = tentativas + 1, ultimo_erro = ?, atualizado_em = ? WHERE id = ?`,
    )
    .run(
      isSetAside ? 'recusado' : 'erro',
      errorMessage || 'Erro desconhecido ao sincronizar item offline.',
      new Date().toISOString(),
      queueId,
    );
  return { ok: true };
}

export function settleOfflineSyncItem({
  queueId,
  isDropped = false,
}: Partial<BridgeRequest<'settleOfflineSyncItem'>> = {}): { ok: true } {
  if (!queueId) throw new Error(invalidItem);
  getDb()
    .prepare(
      "UPDATE sincronizador_dados_offline SET status = ?, atualizado_em = ? WHERE id = ? AND status = 'recusado'",
    )
    .run(isDropped ? 'descartado' : 'pendente', new Date().toISOString(), queueId);
  return { ok: true };
}

/** Whether any change, of any user and company, still waits for the server. */
export function hasPendingSyncItems(db: Database): boolean {
  if (!tableExists(db, 'sincronizador_dados_offline')) return false;
  return (
    db.prepare("SELECT 1 FROM sincronizador_dados_offline WHERE status IN ('pendente', 'erro') LIMIT 1").get() !==
    undefined
  );
}

const invalidItem = 'Fila de sincronizacao invalida.';
