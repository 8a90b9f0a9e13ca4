import { createHash } from 'node:crypto';

/** The same id in every data folder, so that the parts of the demonstration can name each other's records. */
export function demoId(kind: string, name: string): string {
  const hash = createHash('sha256').update(`${kind} ${name}`).digest('hex');
  return [
    hash.slice(0, 8),
    hash.slice(8, 12),
    `4${hash.slice(13, 16)}`,
    `8${hash.slice(17, 20)}`,
    hash.slice(20, 32),
  ].join('-');
}
