/*
 * Stores whole answers as JSON text, one row for each key and company, and reads them back.
 * Writing is split in two: prepareReadModels makes the text first and returns a function that must
 * run inside a transaction, which saveOfflineReadModels opens itself and a stepwise load shares
 * with its tables. Pictures are fetched only after the writing.
 */
import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import { isPlainRecord } from '../../db/dynamic-columns.ts';
import type { BridgeAnswer, BridgeRequest } from '../../ipc/bridge.ts';
import { precacheImagensDeReadModels } from '../../services/imagens/precache-imagens.ts';

/** Keeps whole server answers, each in place of the former one. */
export function saveOfflineReadModels({
  companyId,
  readModels = {},
}: Partial<BridgeRequest<'saveOfflineReadModels'>> = {}): BridgeAnswer<'saveOfflineReadModels'> {
  if (!isPlainRecord(readModels)) return { ok: false, totalReadModels: 0, totals: {} };

  getDb().transaction(prepareReadModels(companyId, readModels))();
  keepPicturesOf(readModels);
  const totals = Object.fromEntries(Object.entries(readModels).map(([key, value]) => [key, countOf(value)]));
  return { ok: true, totalReadModels: Object.keys(readModels).length, totals };
}

/** Turns the answers into text, and answers what writes them inside the caller's transaction. */
export function prepareReadModels(
  companyId: string | null | undefined,
  readModels: Record<string, unknown>,
): () => void {
  // An undefined answer has no JSON text, and payload_json must not be null, so it is stored as
  // the JSON null.
  const texts = Object.entries(readModels).map(([key, value]) => [key, JSON.stringify(value ?? null)]);
  return () => {
    const save = openReadModels().prepare(
      'INSERT OR REPLACE INTO offline_read_models (chave, empresa_id, payload_json, atualizado_em) VALUES (?, ?, ?, ?)',
    );
    // Reads use the same fallback for a missing company. A null would not do: SQLite lets nulls
    // repeat in such a primary key, so old answers would pile up instead of being replaced.
    for (const [key, text] of texts) save.run(key, companyId || '', text, new Date().toISOString());
  };
}

/** In the background. */
export function keepPicturesOf(readModels: Record<string, unknown>): void {
  // Not awaited: a failure here is only logged and the saved answers stand.
  precacheImagensDeReadModels(readModels).catch((error: Error) =>
    console.warn('[saveOfflineReadModels] pré-cache de imagens falhou:', error.message),
  );
}

/** The answer kept for exactly this company, or for none. */
export function readOfflineReadModel({ key, companyId }: Partial<BridgeRequest<'readOfflineReadModel'>> = {}): unknown {
  if (typeof key !== 'string') return null;
  const json = openReadModels()
    .prepare('SELECT payload_json FROM offline_read_models WHERE chave = ? AND empresa_id = ?')
    .pluck()
    .get(key, companyId || '');
  try {
    return JSON.parse((json as string | undefined) || 'null');
  } catch {
    // Text that can't be parsed counts as no answer.
    return null;
  }
}

function openReadModels(): Database {
  const db = getDb();
  db.exec(`
    CREATE TABLE IF NOT EXISTS offline_read_models (
      chave TEXT NOT NULL, empresa_id TEXT NULL, payload_json TEXT NOT NULL, atualizado_em TEXT NOT NULL,
      PRIMARY KEY (chave, empresa_id))`);
  return db;
}

function countOf(value: unknown): number {
  if (Array.isArray(value)) return value.length;
  return isPlainRecord(value) && Array.isArray(value.rows) ? value.rows.length : 1;
}
