/** A barcode scanner types like a keyboard, with less than this between two keys: faster than any hand. In milliseconds. */
export const SCANNER_PACE = 100;

/** Of the time stamps of two keys in a row. */
export function isScannerPace(earlier: number, later: number): boolean {
  return later - earlier < SCANNER_PACE;
}
