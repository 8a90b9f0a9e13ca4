/*
 * Declares the queue of offline changes and a table of signatures as data for the fixed-schema
 * helpers. `migrate` renames an older `sync_queue` before it creates missing tables; otherwise an
 * empty queue would take the name and the waiting changes would stay behind. Columns follow, then
 * the indexes that use them.
 */
import type { Database } from 'better-sqlite3';
import { ensureColumns, type FixedSchema } from './fixed-schema.ts';

/** The queue of changes made offline, and the signatures of the permission tables. */
export const SYNC_SCHEMA: FixedSchema = {
  tables: {
    sincronizador_dados_offline: {
      id: 'TEXT PRIMARY KEY',
      tipo: 'TEXT NOT NULL',
      referencia_tabela: 'TEXT NOT NULL',
      referencia_id: 'TEXT NOT NULL',
      payload_json: 'TEXT NOT NULL',
      usuario_id: 'TEXT',
      empresa_id: 'TEXT',
      criado_por: 'TEXT',
      status: "TEXT NOT NULL DEFAULT 'pendente'",
      tentativas: 'INTEGER NOT NULL DEFAULT 0',
      ultimo_erro: 'TEXT',
      criado_em: 'TEXT NOT NULL',
      atualizado_em: 'TEXT NOT NULL',
    },
    sync_integridade: {
      chave: 'TEXT PRIMARY KEY',
      assinatura: 'TEXT NOT NULL',
      atualizado_em: 'TEXT NOT NULL',
    },
  },
  indexes: `
    DROP INDEX IF EXISTS idx_sync_queue_status_criado_em;
    CREATE INDEX IF NOT EXISTS idx_sincronizador_dados_offline_status_criado_em
      ON sincronizador_dados_offline (status, criado_em ASC);
    CREATE INDEX IF NOT EXISTS idx_sincronizador_dados_offline_user_empresa
      ON sincronizador_dados_offline (usuario_id, empresa_id, status, criado_em ASC);
  `,
};

/**
 * A renamed queue gets its missing columns here. `tentativas`, for instance, starts at 0 in its
 * existing rows.
 */
export function ensureSyncColumns(db: Database): void {
  ensureColumns(db, SYNC_SCHEMA);
}
