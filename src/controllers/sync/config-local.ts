import { getDb } from '../../db/database.ts';
import type { ConfigValue } from '../../ipc/auth-bridge.ts';

/** A setting of this machine, or null when it was never set. */
export function getConfigLocal({ chave }: { chave?: string } = {}): string | null {
  if (!chave) return null;
  const valor = getDb().prepare('SELECT valor FROM config_local WHERE chave = ?').pluck().get(chave);
  return (valor as string | null | undefined) ?? null;
}

export function setConfigLocal({ chave, valor }: { chave?: string; valor?: ConfigValue } = {}): { ok: boolean } {
  if (!chave) return { ok: false };
  getDb()
    .prepare('INSERT OR REPLACE INTO config_local (chave, valor) VALUES (?, ?)')
    .run(chave, valor === null || valor === undefined ? null : String(valor));
  return { ok: true };
}
