import { appendFileSync, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { DesktopShell } from '../../main/shell/desktop-shell.ts';

export type LogUpdater = (message: string, detail?: unknown) => void;

/** One event a line, on the console and, once installed, in a file that support can ask for. */
export function createUpdaterLog({ installed, folders }: Pick<DesktopShell, 'installed' | 'folders'>): LogUpdater {
  return function logUpdater(message, detail) {
    const line = [`[${new Date().toISOString()}]`, message, ...asText(detail)].join(' ');
    console.log(line);
    if (!installed) return;
    try {
      mkdirSync(folders.userData, { recursive: true });
      appendFileSync(join(folders.userData, 'updater.log'), `${line}\n`);
    } catch {
      // A full disk must not stop an update.
    }
  };
}

function asText(detail: unknown): string[] {
  if (detail === undefined || detail === null || detail === '') return [];
  return [typeof detail === 'string' ? detail : JSON.stringify(detail)];
}
