import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { getDatabasePath } from '../../db/database.ts';
import type { BridgeAnswer } from '../../ipc/bridge.ts';
import { serverOrigin } from '../../settings.ts';

/** The copy of a picture that was kept for use without a connection. */
export async function lerImagemCache(address: unknown): Promise<BridgeAnswer<'lerImagemCache'>> {
  const absolute = resolverUrlAbsoluta(address);
  if (absolute === null) return { found: false };
  try {
    const bytes = await readFile(join(imageCacheFolder(), cachedImageName(absolute)));
    return { found: true, dataUrl: `data:image/jpeg;base64,${bytes.toString('base64')}` };
  } catch {
    return { found: false };
  }
}

/** Null for what is no address, or already holds its picture. */
export function resolverUrlAbsoluta(address: unknown): string | null {
  if (typeof address !== 'string' || address === '' || /^(data|blob):/i.test(address)) return null;
  if (/^https?:\/\//i.test(address)) return address;
  return `${serverOrigin}${address.startsWith('/') ? '' : '/'}${address}`;
}

/** Always ".jpg": browsers go by the picture's bytes. */
export function cachedImageName(absoluteAddress: string): string {
  return `${createHash('md5').update(absoluteAddress).digest('hex')}.jpg`;
}

/** In the user-data folder, beside that of the database. */
export function imageCacheFolder(): string {
  return join(dirname(dirname(getDatabasePath())), 'imagens-cache', 'produtos');
}
