import { resolve } from 'node:path';

/** Where the interface and the host are built to. With TOLVARIN_DIST, several builds can stand side by side in one tree. */
export function buildFolder(...inside: string[]): string {
  return resolve(process.env.TOLVARIN_DIST || 'dist', ...inside);
}
