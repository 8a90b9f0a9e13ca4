import { randomUUID } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** What an earlier test of this run has kept under a name. */
export function keptInRun(name: string): Buffer | undefined {
  const folder = process.env.TOLVARIN_RUN_FOLDER;
  return folder && existsSync(join(folder, name)) ? readFileSync(join(folder, name)) : undefined;
}

/** Other workers find the file whole or not at all. Outside a run nothing is kept. */
export function keepInRun(name: string, content: Buffer): Buffer {
  const folder = process.env.TOLVARIN_RUN_FOLDER;
  if (!folder) return content;
  const unfinished = join(folder, randomUUID());
  writeFileSync(unfinished, content);
  try {
    renameSync(unfinished, join(folder, name));
  } catch (error) {
    // Another worker was faster, and Windows replaces no file that is being read.
    if (!existsSync(join(folder, name))) throw error;
  }
  return content;
}
