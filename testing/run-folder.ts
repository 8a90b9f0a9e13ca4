import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** Before a run: a folder for what its tests make once and share. Answers the step that removes it. */
export default function openRunFolder(): () => void {
  const folder = mkdtempSync(join(tmpdir(), 'tolvarin-run-'));
  process.env.TOLVARIN_RUN_FOLDER = folder;
  return () => rmSync(folder, { recursive: true, force: true });
}
