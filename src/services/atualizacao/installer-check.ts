import { createHash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { pipeline } from 'node:stream/promises';
import type { FileSignature } from './file-signature.ts';

export interface InstallerProofs {
  readSignature(path: string): Promise<FileSignature>;
  /** Checksum that the update feed gives for the installer, in base64. */
  publishedSha512(): Promise<string | undefined>;
}

/** A signed Tolvarin accepts only an installer of its own publisher; an unsigned build, one with the published checksum. */
export async function isInstallerGenuine(
  installer: string,
  { readSignature, publishedSha512 }: InstallerProofs,
): Promise<boolean> {
  const program = await readSignature(process.execPath);
  if (program.status === 'NotSigned') return (await sha512(installer)) === (await publishedSha512());
  const { status, publisher } = await readSignature(installer);
  return status === 'Valid' && publisher === program.publisher;
}

async function sha512(path: string): Promise<string> {
  const hash = createHash('sha512');
  await pipeline(createReadStream(path), hash);
  return hash.digest('base64');
}
