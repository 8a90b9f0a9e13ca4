/*
 * Builds the installer's addresses in both feed folders, takes the first that answers, and streams
 * its body to disk while reporting the percentage. The addresses are tried in list order, the main
 * folder first.
 */
import { createWriteStream } from 'node:fs';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import type { UpdateFeeds } from './update-feeds.ts';
import type { LogUpdater } from './updater-log.ts';

/** The first address that answers with the installer. */
export async function baixarComReserva(addresses: string[], log: LogUpdater): Promise<Response> {
  let failure = new Error('Nao ha endereco para baixar o instalador.');
  for (const address of addresses) {
    log('[reinstall] baixando instalador da versao atual:', address);
    try {
      const response = await fetch(address);
      // An HTTP failure is thrown into the catch below, so it is logged and followed by the next
      // address just like a network failure.
      if (response.ok && response.body) return response;
      throw new Error(`Nao foi possivel baixar o instalador desta versao (HTTP ${response.status}).`);
    } catch (error) {
      failure = error as Error;
      log('[reinstall] falhou em', `${address}: ${failure.message}`);
    }
  }
  // The last address's failure is the one reported; an empty list leaves the initial message.
  throw failure;
}

export function getForceReinstallInstallerUrls({ principal, reserva }: UpdateFeeds, version: string): string[] {
  return [principal, reserva].map((folder) => folder + installerName(version));
}

/** As the packaging names it. */
export function installerName(version: string): string {
  // Every architecture but ia32 gets the x64 name, so version 1.3.0 on arm64 gives
  // Tolvarin-Setup-1.3.0-x64.exe.
  return `Tolvarin-Setup-${version}-${process.arch === 'ia32' ? 'ia32' : 'x64'}.exe`;
}

/** Tells the progress only when the server told the size. */
export async function saveDownload(
  response: Response,
  path: string,
  onProgress: (percent: number) => void,
): Promise<void> {
  // A missing header becomes 0, which the test below skips. With 200 bytes expected, 50 received
  // report 25.
  const expected = Number(response.headers.get('content-length'));
  let received = 0;
  await pipeline(
    Readable.from(response.body ?? []),
    async function* (pieces: AsyncIterable<Uint8Array>) {
      for await (const piece of pieces) {
        yield piece;
        received += piece.length;
        if (expected > 0) onProgress(Math.round((received / expected) * 100));
      }
    },
    createWriteStream(path),
  );
}
