/** The local mirror of the server's data, the queue of offline changes, and the picture cache. */
export interface SyncBridge {
  saveOfflineTables(request: SaveOfflineTables): Promise<{
    ok: boolean;
    totalTables: number;
    /** Rows written, by table. */
    totals: Record<string, number>;
  }>;
  saveOfflineReadModels(request: {
    companyId?: string | null;
    /** Whole server answers by their request, such as "GET /produtos". */
    readModels: Record<string, unknown>;
  }): Promise<{ ok: boolean; totalReadModels: number; totals: Record<string, number> }>;
  readOfflineTables(request: {
    table: string;
    companyId?: string | null;
    /** Only rows whose column holds one of the values, compared as text; a missing value counts as empty text. */
    where?: Record<string, readonly unknown[]>;
    /** Only rows whose column lies between two texts, both included. */
    between?: Record<string, readonly [from: string, to: string]>;
    /** Only rows whose column contains a text, whatever the case of its letters A to Z. */
    containing?: Record<string, string>;
    /** Only these fields of each row. */
    columns?: readonly string[];
  }): Promise<OfflineRow[]>;
  /** The stored answer, or null. */
  readOfflineReadModel(request: { key: string; companyId?: string | null }): Promise<unknown>;
  /** The open items of a user and company, oldest first. */
  listPendingSyncQueue(request: {
    tipos: readonly string[];
    userId: string | null;
    companyId: string | null;
    limit?: number;
    /** Instead: those that were set aside. */
    isSetAside?: boolean;
  }): Promise<SyncQueueItem[]>;
  /** The open items of all users, by company. */
  countUnsentByCompany(request: { tipos: readonly string[] }): Promise<UnsentChanges[]>;
  markOfflineSyncSuccess(request: {
    queueId: string;
    /** A local row that the server's copy replaces. */
    cleanup?: ReplacedRow | null;
  }): Promise<{ ok: true }>;
  markOfflineSyncError(request: {
    queueId: string;
    errorMessage?: string | null;
    /** No replay sends it again before the user says so, and the server's copy may replace what it changed here. */
    isSetAside?: boolean;
  }): Promise<{ ok: true }>;
  /** Sends a change that was set aside again, or gives it up. */
  settleOfflineSyncItem(request: { queueId: string; isDropped: boolean }): Promise<{ ok: true }>;
  queueOfflineSyncItem(request: NewSyncQueueItem): Promise<void>;
  lerImagemCache(address: string | null): Promise<{ found: true; dataUrl: string } | { found: false }>;
}

export const syncChannels = {
  saveOfflineTables: 'desktop:save-offline-tables',
  saveOfflineReadModels: 'desktop:save-offline-read-models',
  readOfflineTables: 'desktop:read-offline-tables',
  readOfflineReadModel: 'desktop:read-offline-read-model',
  listPendingSyncQueue: 'desktop:list-pending-sync-queue',
  countUnsentByCompany: 'desktop:count-unsent-by-company',
  markOfflineSyncSuccess: 'desktop:mark-offline-sync-success',
  markOfflineSyncError: 'desktop:mark-offline-sync-error',
  settleOfflineSyncItem: 'desktop:settle-offline-sync',
  queueOfflineSyncItem: 'desktop:queue-offline-sync',
  lerImagemCache: 'desktop:read-cached-image',
} as const satisfies Record<keyof SyncBridge, string>;

export interface SaveOfflineTables {
  companyId?: string | null;
  /** Rows by table name. */
  tables: Record<string, readonly object[]>;
  /** A full refresh: the company's rows that are not in `tables` go. */
  replaceAll?: boolean;
  /** The stored items and payments of the sales that the new rows name go first. */
  replaceSaleRows?: boolean;
  /** A row made here that goes once these are written: they hold the server's copy of it. */
  replaced?: ReplacedRow | null;
  /** The changes that these rows stand for. All rows and all items are saved, or none. */
  queue?: readonly NewSyncQueueItem[];
  /** These rows are a piece of a resource that is too large for one call. */
  load?: LoadStep;
}

export interface ReplacedRow {
  table: string;
  id: string;
}

/** A load begins, gets its pieces added, is prepared, and is saved. Only the last step changes anything. */
export interface LoadStep {
  id: string;
  step: 'begin' | 'add' | 'prepare' | 'save';
  /** Whole answers to save with the rows. */
  readModels?: Record<string, unknown>;
}

/** A local row as it is stored: booleans as 1 or 0, objects and lists as JSON text, numbers at times as text. */
export type OfflineRow = Record<string, unknown>;

export interface SyncQueueItem {
  id: string;
  tipo: string;
  referencia_tabela: string;
  referencia_id: string;
  payload_json: string;
  /** `payload_json` parsed: the request body to send. */
  payload: unknown;
  criado_em: string;
  /** The user or member of staff who made the change; null in files of older versions. */
  criado_por: string | null;
  /** Why the server has not taken it, at the last try. */
  ultimo_erro: string | null;
  atualizado_em: string;
}

export interface UnsentChanges {
  companyId: string;
  /** Empty when this machine has lost the company's data. */
  companyName: string;
  count: number;
}

export interface NewSyncQueueItem {
  tipo: string;
  referenciaTabela: string;
  referenciaId: string;
  payload?: object | null;
  /** The company's owner, whoever made the change. */
  usuario_id?: string | null;
  empresa_id?: string | null;
  criado_por?: string | null;
}
