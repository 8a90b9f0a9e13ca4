import { access, mkdir, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { cachedImageName, imageCacheFolder, resolverUrlAbsoluta } from './cached-image.ts';

/** Keeps the pictures of products and combos. */
export function precacheImagensDeReadModels(readModels: Record<string, unknown>): Promise<void> {
  // What belongs to the product list is kept under keys like "GET /produtos (alterações)".
  const keys = Object.keys(readModels).filter((key) => /^GET \/produtos(\/combos| \(.+\))?$/.test(key));
  const items = keys.flatMap((key) => itemsOf(readModels[key]));
  return precache(items.map((item) => item?.url_imagem));
}

/** Keeps the companies' logos. */
export function precacheImagensDeTables(tables: Record<string, unknown>): Promise<void> {
  return precache(itemsOf(tables.empresa).map((company) => company?.url_logo));
}

type Item = Record<string, unknown> | null | undefined;

function itemsOf(model: unknown): Item[] {
  const { data, rows } = (model ?? {}) as { data?: unknown; rows?: unknown };
  return ([model, data, rows].find((list) => Array.isArray(list)) as Item[] | undefined) ?? [];
}

const underWay = new Set<Promise<void>>();

/** For whoever takes the cache's folder away. */
export async function imagePrecacheEnded(): Promise<void> {
  await Promise.allSettled(underWay);
}

function precache(addresses: readonly unknown[]): Promise<void> {
  const downloads = downloadMissing(addresses).finally(() => underWay.delete(downloads));
  underWay.add(downloads);
  return downloads;
}

async function downloadMissing(addresses: readonly unknown[]): Promise<void> {
  const wanted = new Set(addresses.map(resolverUrlAbsoluta).filter((address) => address !== null));
  if (wanted.size === 0) return;
  const folder = imageCacheFolder();
  await mkdir(folder, { recursive: true });

  const waiting = wanted.values();
  const workers = Math.min(PARALLEL_DOWNLOADS, wanted.size);
  await Promise.all(Array.from({ length: workers }, () => downloadAll(waiting, folder)));
}

/** Several of these share one row of waiting addresses. */
async function downloadAll(waiting: Iterable<string>, folder: string): Promise<void> {
  for (const address of waiting) {
    const path = join(folder, cachedImageName(address));
    if (await exists(path)) continue;
    try {
      await download(address, path);
    } catch (error) {
      console.warn('[imagensCacheService] falha ao cachear', `${address}:`, (error as Error).message);
    }
  }
}

/** A reader finds either no file or a whole one. */
async function download(address: string, path: string): Promise<void> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`HTTP ${answer.status} ao baixar ${address}`);
  const temporary = `${path}.tmp-${process.pid}-${Date.now()}`;
  await writeFile(temporary, Buffer.from(await answer.arrayBuffer()));
  await rename(temporary, path);
}

function exists(path: string): Promise<boolean> {
  return access(path).then(
    () => true,
    () => false,
  );
}

const PARALLEL_DOWNLOADS = 5;
