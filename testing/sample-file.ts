import { readFileSync } from 'node:fs';

/** The bytes of a supplier's note or a spreadsheet in `samples`. */
export function sampleFile(name: string): Uint8Array<ArrayBuffer> {
  return new Uint8Array(readFileSync(new URL(`samples/${name}`, import.meta.url)));
}
