import { getDesktopBridge } from '../desktop-bridge.ts';

// What this machine remembers of earlier runs, in the host's local settings.

/** A resource that was loaded at least once. */
const seedKey = (resourceKey: string, companyId: string) => `cache_seed_${resourceKey}:${companyId}`;

/** The day on which everything was loaded. */
export const fullWarmUpDayKey = (companyId: string) => `cache_sync_dia:${companyId}`;

export const lastWarmUpKey = (companyId: string) => `cache_sync_ultimo:${companyId}`;

export const loginSyncDayKey = (companyId: string) => `cache_sync_login:${companyId}`;

/** When the last change was sent, if the server's copies have not all been loaded since. */
export const lastSentChangeKey = (companyId: string) => `cache_sync_envio:${companyId}`;

/** An owner's sales of comandas that somebody has yet to check, of every company, as a JSON list. */
export const uncheckedSalesKey = (usuarioId: string) => `comandas_a_conferir:${usuarioId}`;

/** The same of the comandas that took late orders. */
export const lateOrdersKey = (usuarioId: string) => `pedidos_a_conferir:${usuarioId}`;

/** The `offline_id`s of writes whose answers have not been kept yet, as a JSON list. */
export const writesUnderWayKey = (companyId: string) => `cache_sync_gravando:${companyId}`;

export async function readConfigLocal(key: string): Promise<string | null> {
  return (await getDesktopBridge()?.getConfigLocal({ chave: key })) ?? null;
}

export async function writeConfigLocal(key: string, value: string): Promise<void> {
  await getDesktopBridge()?.setConfigLocal({ chave: key, valor: value });
}

export async function areResourcesSeeded(companyId: string, resourceKeys: readonly string[]): Promise<boolean> {
  const seeded = await Promise.all(resourceKeys.map((resourceKey) => isResourceSeeded(companyId, resourceKey)));
  return companyId !== '' && seeded.every(Boolean);
}

export async function isResourceSeeded(companyId: string, resourceKey: string): Promise<boolean> {
  return companyId !== '' && (await readConfigLocal(seedKey(resourceKey, companyId))) === '1';
}

export async function markResourceSeeded(companyId: string, resourceKey: string): Promise<void> {
  if (companyId) await writeConfigLocal(seedKey(resourceKey, companyId), '1');
}

/** The markers count days in UTC: yyyy-mm-dd. */
export function currentUtcDay(): string {
  return new Date().toISOString().slice(0, 10);
}
