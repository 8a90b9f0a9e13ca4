import { createHash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { pipeline } from 'node:stream/promises';
import type { UpdateInfo } from 'electron-updater';
import type { FileSignature } from './file-signature.ts';
import { installerName } from './installer-download.ts';

export interface InstallerProofs {
  runningVersion: string;
  readSignature(path: string): Promise<FileSignature>;
  /** The newest version, as the update feed describes it. */
  readLatest(): Promise<UpdateInfo | undefined>;
}

export interface CheckedInstaller {
  version: string;
  /** Decides whether the downloaded file may run. */
  isGenuine(path: string): Promise<boolean>;
}

/**
 * The installer that can be checked. A signed Tolvarin takes its own version, from its own publisher alone. An unsigned build goes
 * by the published checksum, and the feed has that of the newest version alone.
 */
export async function findCheckedInstaller({
  runningVersion,
  readSignature,
  readLatest,
}: InstallerProofs): Promise<CheckedInstaller> {
  const program = await readSignature(process.execPath);
  if (program.status === 'NotSigned') {
    const { version = runningVersion, files = [] } = (await readLatest()) ?? {};
    const published = files.find(({ url }) => url === installerName(version));
    return { version, isGenuine: async (path) => (await sha512(path)) === published?.sha512 };
  }
  return {
    version: runningVersion,
    async isGenuine(path) {
      const { status, publisher } = await readSignature(path);
      return status === 'Valid' && publisher === program.publisher;
    },
  };
}

async function sha512(path: string): Promise<string> {
  const hash = createHash('sha512');
  await pipeline(createReadStream(path), hash);
  return hash.digest('base64');
}
