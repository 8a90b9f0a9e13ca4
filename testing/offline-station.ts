import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test as base, vi } from 'vitest';
import type { TolvarinBridge } from '../src/ipc/bridge.ts';
import type { OfflineRow } from '../src/ipc/sync-bridge.ts';
import type { StoredUser } from '../src/renderer/data/session/session.ts';
import { imagePrecacheEnded } from '../src/services/imagens/precache-imagens.ts';
import { openWindowlessHost } from './windowless-host.ts';

/**
 * For logic tests of the interface's offline layer: a station without a connection. The owner "dono" is logged in, the company is
 * "loja", and the bridge leads to the host's real operations on a database of its own, so rows come back as they are stored.
 * It stands outside the interface, which must not import host code.
 */
export interface OfflineStation {
  bridge: TolvarinBridge;
  companyId: string;
  /** Puts rows into local tables, as the server would send them. */
  save(tables: Record<string, readonly object[]>): Promise<void>;
  /** A whole table, as it is stored. */
  rows(table: string): Promise<OfflineRow[]>;
  /** The changes that wait for the server, in the order in which they were made. */
  queued(): Promise<QueuedChange[]>;
  logIn(user: StoredUser): void;
}

interface QueuedChange {
  tipo: string;
  referencia_tabela: string;
  referencia_id: string;
  payload: Record<string, unknown>;
  usuario_id: string | null;
  empresa_id: string | null;
}

export const test = base.extend<{ station: OfflineStation }>({
  // biome-ignore lint/correctness/noEmptyPattern: Vitest reads the fixtures a function needs from its pattern.
  station: async ({}, use) => {
    const log = vi.spyOn(console, 'log').mockReturnValue();
    const folder = mkdtempSync(join(tmpdir(), 'tolvarin-station-'));
    const { bridge, close } = openWindowlessHost(folder);
    vi.stubGlobal('tolvarinDesktop', bridge);
    vi.stubGlobal('navigator', { onLine: false });
    vi.stubGlobal('localStorage', browserStorage());
    localStorage.setItem('companyId', companyId);
    logIn({ id: 'dono', nome: 'Dona Rita', papel: 'proprietario' });

    await use({
      bridge,
      companyId,
      save: async (tables) => void (await bridge.saveOfflineTables({ companyId, tables })),
      rows: (table) => bridge.readOfflineTables({ table }),
      queued: async () => (await bridge.readOfflineTables({ table: 'sincronizador_dados_offline' })).map(queuedChange),
      logIn,
    });

    await imagePrecacheEnded();
    vi.unstubAllGlobals();
    close();
    rmSync(folder, { recursive: true });
    log.mockRestore();
  },
});

const companyId = 'loja';

function logIn(user: StoredUser): void {
  localStorage.setItem('user', JSON.stringify(user));
}

function queuedChange({ payload_json, ...item }: OfflineRow): QueuedChange {
  const { tipo, referencia_tabela, referencia_id, usuario_id, empresa_id } = item as unknown as QueuedChange;
  return { tipo, referencia_tabela, referencia_id, payload: JSON.parse(String(payload_json)), usuario_id, empresa_id };
}

function browserStorage(): Partial<Storage> {
  const values = new Map<string, string>();
  return {
    getItem: (key) => values.get(key) ?? null,
    setItem: (key, value) => values.set(key, String(value)),
    removeItem: (key) => values.delete(key),
  };
}
