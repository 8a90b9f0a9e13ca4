/** A barcode with and without the 0 in front, which some scanners and shops leave out: all of them find the same product. */
export function barcodeSpellings(code: string): string[] {
  const digits = code.trim();
  const bare = digits.replace(/^0/, '');
  return /^\d{1,12}$/.test(bare) ? [bare, `0${bare}`] : [digits];
}

/** The other way to write a barcode; null for a code that has none. */
export function respelledBarcode(code: string): string | null {
  return barcodeSpellings(code).find((spelling) => spelling !== code.trim()) ?? null;
}

/** Whether a code that was read finds the product with this barcode. */
export function isBarcode(code: string, barcode: string | null | undefined): boolean {
  const known = barcode?.trim();
  return Boolean(known) && barcodeSpellings(code).includes(known ?? '');
}
