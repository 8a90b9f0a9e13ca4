import type { Database } from 'better-sqlite3';
import { isDiskFull } from './database-errors.ts';
import { AUTH_SCHEMA, ensureAuthColumns } from './schema/auth-schema.ts';
import { createMissingTables } from './schema/fixed-schema.ts';
import { ensureSyncColumns, SYNC_SCHEMA } from './schema/sync-schema.ts';
import { tableExists } from './table-structure.ts';

export const SCHEMA_VERSION = 16;

/** Brings a new file, or one of any older version, to the current schema. */
export function migrate(db: Database): void {
  db.exec('CREATE TABLE IF NOT EXISTS schema_version (version INTEGER PRIMARY KEY, aplicado_em TEXT NOT NULL)');
  const version = db.prepare('SELECT coalesce(max(version), 0) FROM schema_version').pluck().get() as number;

  if (version >= SCHEMA_VERSION) {
    try {
      completeSchema(db);
    } catch (error) {
      // What is stored can be read without room for more.
      if (!isDiskFull(error)) throw error;
    }
    return;
  }
  db.transaction(() => {
    completeSchema(db);
    db.prepare('INSERT INTO schema_version (version, aplicado_em) VALUES (?, ?)').run(
      SCHEMA_VERSION,
      new Date().toISOString(),
    );
  }).immediate();
}

function completeSchema(db: Database): void {
  if (tableExists(db, 'sync_queue') && !tableExists(db, 'sincronizador_dados_offline')) {
    db.exec('ALTER TABLE sync_queue RENAME TO sincronizador_dados_offline');
  }
  createMissingTables(db, AUTH_SCHEMA);
  createMissingTables(db, SYNC_SCHEMA);
  ensureAuthColumns(db);
  ensureSyncColumns(db);
  db.exec(AUTH_SCHEMA.indexes);
  db.exec(SYNC_SCHEMA.indexes);
  forgetSentPasswords(db);
}

/** Stations of earlier versions keep the unlock passwords of customers' devices in what they have sent. */
function forgetSentPasswords(db: Database): void {
  db.exec(
    `UPDATE sincronizador_dados_offline SET payload_json = json_remove(payload_json, '$.aparelho_senha')
     WHERE status = 'sincronizado' AND tipo IN ('orcamento_criar', 'orcamento_editar')
       AND json_valid(payload_json) AND payload_json LIKE '%"aparelho_senha"%'`,
  );
}
